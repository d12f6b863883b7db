import { afterNextRender, DOCUMENT, inject, Injectable, Injector } from '@angular/core';
import { BehaviorSubject, filter, first, map, Observable, of, switchMap, tap } from 'rxjs';
import type { SecurityPolicy } from '../../../core/wire/security-policy';
import { ScriptCaptcha } from './script-captcha';

interface TurnstileLibrary {
  ready(callback: () => void): void;
  render(place: Element, options: Record<string, unknown>): string;
  reset(widget: string): void;
}

/** Draws a widget into the form, in which the visitor passes a challenge. */
@Injectable({ providedIn: 'root' })
export class TurnstileService extends ScriptCaptcha {
  private readonly document = inject(DOCUMENT);
  private readonly injector = inject(Injector);
  private widget: { id: string; place: Element } | null = null;
  /** Null: none was given. Undefined: a used one is being replaced, and the next submission waits for it. */
  private readonly token = new BehaviorSubject<string | null | undefined>(null);

  validateCaptcha(): Observable<string | null> {
    if (!this.siteKey) return of(null);
    return this.token.pipe(
      filter((token) => token !== undefined),
      first(),
      // A token serves once. The form may come back with a mistake and needs another one then.
      tap((token) => {
        if (token) this.replaceToken();
      }),
    );
  }

  getLegend(): null {
    return null;
  }

  override clearCaptcha(): void {
    super.clearCaptcha();
    this.widget = null;
    this.token.next(null);
  }

  protected siteKeyOf({ turnstile }: NonNullable<SecurityPolicy['captchaProvider']>): string | undefined {
    return turnstile?.enabled ? turnstile.siteKey : undefined;
  }

  protected arm(siteKey: string): Observable<unknown> {
    return this.load(this.outside.outside?.turnstileScript, 'explicit', { id: 'TURNSTILE', synchronous: true }).pipe(
      switchMap(() => this.whenFormStands()),
      tap(() => this.draw(siteKey)),
      switchMap(() => this.token),
      first((token) => !!token),
      map(() => null),
    );
  }

  private get library(): TurnstileLibrary {
    return (this.window as unknown as { turnstile: TurnstileLibrary }).turnstile;
  }

  private whenFormStands(): Observable<void> {
    return new Observable((subscriber) => {
      this.library.ready(() => {
        afterNextRender({ read: () => subscriber.next() }, { injector: this.injector });
      });
    });
  }

  /** Once for each place: a form that is armed again keeps its widget, one that was built anew gets another. */
  private draw(sitekey: string): void {
    const place = this.document.querySelector('.recaptcha-legend');
    if (!place || (this.widget?.place === place && place.isConnected)) return;
    const id = this.library.render(place, {
      sitekey,
      theme: 'light',
      callback: (token: string) => this.token.next(token),
      'expired-callback': () => this.token.next(undefined),
      'error-callback': () => this.token.next(null),
    });
    this.widget = { id, place };
  }

  private replaceToken(): void {
    const isShown = !!this.widget?.place.isConnected;
    this.token.next(isShown ? undefined : null);
    if (isShown) this.library.reset(this.widget!.id);
  }
}
