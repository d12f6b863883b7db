import {
  afterNextRender,
  Component,
  computed,
  DestroyRef,
  DOCUMENT,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { fromEvent, type Subscription } from 'rxjs';
import { OperatorConfigurationToken } from '../../core/configuration/tokens';
import { UrlConfiguration } from '../../core/configuration/url-configuration';
import { I18nService } from '../../core/translations/i18n.service';

interface Language {
  code: string;
  flagUrl: string;
  /** What the language calls itself. */
  name: string;
}

/** Shows the language in use and offers the operator's others. */
@Component({
  selector: 'kq-language-selector',
  templateUrl: './language-selector.component.html',
  styleUrl: './language-selector.component.css',
  host: { '(keydown.escape)': 'close(true)', '(focusout)': 'closeSelectorOnFocusOut($event.relatedTarget)' },
})
export class LanguageSelectorComponent {
  private readonly i18n = inject(I18nService);
  private readonly operator = inject(OperatorConfigurationToken);
  private readonly flags = inject(UrlConfiguration).flagsBaseUrl;
  private readonly document = inject(DOCUMENT);
  private readonly injector = inject(Injector);
  private readonly destroyed = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly button = viewChild<ElementRef<HTMLElement>>('button');
  private readonly list = viewChild<ElementRef<HTMLElement>>('list');
  private clicksOutside?: Subscription;

  /** The language in use stands first, a chosen one before it is loaded. */
  private readonly codes = linkedSignal<string | undefined, string[]>({
    source: toSignal(this.i18n.languageChanged$),
    computation: (code, previous) => withFirst(previous?.value ?? this.operator.localization.languages, code),
  });
  protected readonly languages = computed<Language[]>(() =>
    this.codes().map((code) => ({ code, flagUrl: `${this.flags}${code}.svg`, name: ownName(code) })),
  );
  protected readonly opened = signal(false);

  toggleLanguagesSelector(): void {
    if (this.opened()) return this.close(true);
    this.opened.set(true);
    this.clicksOutside = fromEvent(this.document, 'click')
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe(({ target }) => this.closeSelectorOnFocusOut(target));
    // The list lies over the button: whoever goes by keyboard must not stay under it.
    afterNextRender(() => this.list()?.nativeElement.querySelector('button')?.focus(), { injector: this.injector });
  }

  changeLanguage({ code }: Language): void {
    this.close(true);
    this.codes.update((codes) => withFirst(codes, code));
    this.i18n.setLanguage(code).subscribe({
      // It could not be loaded: the page still speaks the language that it spoke.
      error: () => this.codes.update((codes) => withFirst(codes, this.i18n.currentLanguageCode)),
    });
  }

  /** Closes the list when a click or the focus goes somewhere else. */
  closeSelectorOnFocusOut(target: EventTarget | null): void {
    if (target && !this.host.contains(target as Node)) this.close();
  }

  protected close(keepFocus = false): void {
    if (!this.opened()) return;
    this.opened.set(false);
    this.clicksOutside?.unsubscribe();
    if (keepFocus) this.button()?.nativeElement.focus();
  }
}

function withFirst(codes: string[], first: string | undefined): string[] {
  return first ? [first, ...codes.filter((code) => code !== first)] : codes;
}

function ownName(code: string): string {
  return new Intl.DisplayNames([code], { type: 'language' }).of(code) ?? code;
}
