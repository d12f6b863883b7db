import { Clipboard } from '@angular/cdk/clipboard';
import {
  Component,
  computed,
  DestroyRef,
  DOCUMENT,
  type ElementRef,
  inject,
  input,
  type OnInit,
  output,
  signal,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Timers } from '../../../core/browser/timers';
import { KioskToken, OperatorConfigurationToken } from '../../../core/configuration/tokens';
import { UrlConfiguration } from '../../../core/configuration/url-configuration';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { type ShareCodeType, ShareUtm } from '../../../core/wire/sharing';
import { ToastComponent } from '../toast/toast.component';
import { shareButtons, type SharedCode, shareLink } from './share-links';

const TOAST_TIME = 1000;

/** A bet code or a friend's code, to read out, to scan, to copy or to send. */
@Component({
  selector: 'kq-share-code',
  imports: [I18nPipe, ToastComponent],
  templateUrl: './share-code.component.html',
  styleUrls: ['../styles/moment.css', './share-code.component.css'],
  encapsulation: ViewEncapsulation.None,
  host: { class: 'moment shared-code' },
})
export class ShareCodeComponent implements OnInit {
  readonly code = input.required<string>();
  /** Translated. */
  readonly codeName = input.required<string>();
  readonly codeType = input.required<ShareCodeType>();
  /** Translated; holds "{shareLink}". */
  readonly shareMessageTemplate = input.required<string>();
  readonly close = output();

  protected readonly isKiosk = inject(KioskToken);
  protected readonly activeToast = signal(false);
  protected readonly qrCode = signal('');
  private readonly operator = inject(OperatorConfigurationToken);
  private readonly addresses = inject(UrlConfiguration);
  private readonly clipboard = inject(Clipboard);
  private readonly timers = inject(Timers);
  private readonly destroyed = inject(DestroyRef);
  private readonly pageAddress = inject(DOCUMENT).baseURI;
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');

  private readonly shared = computed<SharedCode>(() => ({
    // A link that leaves the site needs its whole address.
    base: new URL(this.addresses.apiProxyBaseUrl, this.pageAddress).href,
    codeType: this.codeType(),
    commercialCode: this.operator.commercialCode,
    code: this.code(),
  }));
  protected readonly copyLink = computed(() => this.generateLink(ShareUtm.Social));
  protected readonly networks = computed(() =>
    shareButtons(this.shared(), this.shareMessageTemplate(), this.addresses.outside?.socialNetworks),
  );

  ngOnInit(): void {
    if (!this.isKiosk && this.operator.betCodeConfiguration?.isQrCodeEnabled) void this.drawQrCode();
  }

  generateLink(...letters: ShareUtm[]): string {
    return shareLink(this.shared(), ...letters);
  }

  /** Where the browser refuses to copy, the link stays selected for the customer to copy it. */
  protected copy(): void {
    if (!this.clipboard.copy(this.copyLink())) return this.field()?.nativeElement.select();
    if (this.activeToast()) return;
    this.activeToast.set(true);
    this.timers
      .after(TOAST_TIME)
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe(() => this.activeToast.set(false));
  }

  private async drawQrCode(): Promise<void> {
    const { default: qrCodes } = await import('qrcode');
    this.qrCode.set(await qrCodes.toDataURL(this.copyLink(), { errorCorrectionLevel: 'M', width: 192, margin: 1 }));
  }
}
