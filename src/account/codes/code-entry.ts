import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, type Observable, of, switchMap } from 'rxjs';
import { ICaptchaService } from '../../auth/session/captcha/captcha.service';
import { CustomerAuthService } from '../../auth/session/customer-auth.service';
import { sendOnce } from '../../core/http/send-once';
import type { CustomerInfo } from '../../core/wire/customer';

export type CodeNews = 'wrong code' | 'not sent' | 'sent';

/** What customers do with a code that was sent to them: enter it, or ask for another. Make one where a view's fields begin. */
export class CodeEntry {
  private readonly session = inject(CustomerAuthService);
  private readonly captcha = inject(ICaptchaService);
  private readonly destroyRef = inject(DestroyRef);

  readonly confirming = signal(false);
  readonly requesting = signal(false);
  /** What the latest request has led to: each one clears what the last one said. */
  readonly news = signal<CodeNews | null>(null);

  /** With the right code the customer has a new record, which opens the site again, even if this page is left meanwhile. */
  confirm(sent: () => Observable<unknown>, whenRight?: (customer: CustomerInfo) => void): void {
    if (this.confirming()) return;
    this.confirming.set(true);
    this.news.set(null);
    // The code has done its work: a record that cannot be read now makes it no wrong one.
    const record = () => this.session.getMe().pipe(catchError(() => of(null)));
    sendOnce(sent().pipe(switchMap(record)))
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (customer) => customer && whenRight?.(customer),
        error: () => this.news.set('wrong code'),
      })
      .add(() => this.confirming.set(false));
  }

  request(sent: (captcha: string | null) => Observable<unknown>, whenRefused?: (failure: unknown) => void): void {
    if (this.requesting()) return;
    this.requesting.set(true);
    this.news.set(null);
    this.captcha
      .validateCaptcha()
      .pipe(switchMap(sent), takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: () => this.news.set('sent'),
        error: (failure: unknown) => {
          this.news.set('not sent');
          whenRefused?.(failure);
        },
      })
      .add(() => this.requesting.set(false));
  }
}
