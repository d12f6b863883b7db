import {
  afterNextRender,
  Component,
  computed,
  DOCUMENT,
  effect,
  ElementRef,
  inject,
  Injector,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { fromEvent, merge } from 'rxjs';
import { focusLeaves, OutsideClicks } from '../../core/browser/outside-clicks';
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
  host: { '(keydown.escape)': 'close()', '(focusout)': 'closeSelectorOnFocusOut($event)' },
})
export class LanguageSelectorComponent {
  private readonly i18n = inject(I18nService);
  private readonly operator = inject(OperatorConfigurationToken);
  private readonly flags = inject(UrlConfiguration).flagsBaseUrl;
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly button = viewChild<ElementRef<HTMLElement>>('button');
  private readonly list = viewChild<ElementRef<HTMLElement>>('list');

  /** The language in use stands first, a chosen one before it is loaded. */
  private readonly codes = linkedSignal<string | undefined, string[]>({
    source: toSignal(this.i18n.languageChanged$),
    computation: (code, previous) => withFirst(previous?.value ?? this.operator.localization.languages, code),
  });
  protected readonly languages = computed<Language[]>(() =>
    this.codes().map((code) => ({ code, flagUrl: `${this.flags}${code}.svg`, name: ownName(code) })),
  );
  protected readonly opened = signal(false);

  constructor() {
    const outside = inject(OutsideClicks).of(this.host);
    // The list does not move with the page.
    const scrolls = fromEvent(inject(DOCUMENT), 'scroll');
    effect((onCleanup) => {
      if (!this.opened()) return;
      const watch = merge(outside, scrolls).subscribe(() => this.opened.set(false));
      onCleanup(() => watch.unsubscribe());
    });
  }

  toggleLanguagesSelector(): void {
    if (this.opened()) return this.close();
    this.opened.set(true);
    this.focus(() => this.list()?.nativeElement.querySelector('button'));
  }

  changeLanguage({ code }: Language): void {
    this.close();
    this.codes.update((codes) => withFirst(codes, code));
    this.i18n.setLanguage(code).subscribe({
      // It could not be loaded: the page still speaks the language that it spoke.
      error: () => this.codes.update((codes) => withFirst(codes, this.i18n.currentLanguageCode)),
    });
  }

  protected close(): void {
    if (!this.opened()) return;
    this.opened.set(false);
    this.focus(() => this.button()?.nativeElement);
  }

  /** Whoever leaves the list by keyboard has the page before him again. */
  protected closeSelectorOnFocusOut(event: FocusEvent): void {
    if (focusLeaves(this.host, event)) this.opened.set(false);
  }

  /** The list and the button take each other's place: the focus goes with them. */
  private focus(find: () => HTMLElement | null | undefined): void {
    afterNextRender(() => find()?.focus(), { injector: this.injector });
  }
}

function withFirst(codes: string[], first: string | undefined): string[] {
  return first ? [first, ...codes.filter((code) => code !== first)] : codes;
}

/** What the browser knows of names takes it a tenth of a second to load on a slow phone. It serves for the others. */
const OWN_NAMES: Readonly<Record<string, string>> = {
  de: 'Deutsch',
  en: 'English',
  es: 'español',
  fr: 'français',
  ht: 'kreyòl ayisyen',
  it: 'italiano',
  nl: 'Nederlands',
  pt: 'português',
};

/** An operator may write codes in other ways than browsers know them. */
function ownName(code: string): string {
  const known = code.replace('_', '-');
  try {
    return OWN_NAMES[code] ?? new Intl.DisplayNames([known], { type: 'language' }).of(known) ?? code;
  } catch {
    return code;
  }
}
