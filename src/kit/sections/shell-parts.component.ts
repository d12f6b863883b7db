import { Component, inject, signal } from '@angular/core';
import { BetCategoryType } from '../../core/wire/enumerations';
import { CustomerPopupService } from '../../shell/customer-popup/customer-popup.service';
import { FooterComponent } from '../../shell/footer/footer.component';
import { LanguageSelectorComponent } from '../../shell/language-selector/language-selector.component';
import { MarqueeComponent } from '../../shell/marquee/marquee.component';
import { PrivacyComponent } from '../../shell/privacy/privacy.component';
import { IfBetCategoryTypesDirective } from '../../shell/sidebar/if-bet-category-types.directive';

/** The pieces that stand around every page. */
@Component({
  selector: 'kq-kit-shell-parts',
  imports: [
    FooterComponent,
    IfBetCategoryTypesDirective,
    LanguageSelectorComponent,
    MarqueeComponent,
    PrivacyComponent,
  ],
  host: { class: 'wide' },
  template: `
    <h2>Around the page</h2>
    <div class="kit-row">
      <kq-language-selector />
      <button type="button" class="btn" (click)="asks.set(true)">Cookie banner</button>
      <button type="button" class="btn" (click)="popup.displayPopup()">Announcement</button>
      <span *kqIfBetCategoryTypes="draws">Only where draws are sold</span>
    </div>
    @for (message of messages; track message) {
      <kq-marquee [message]="message" />
    }
    <kq-footer />
    @if (asks()) {
      <kq-privacy (privacyConsent)="asks.set(false)" />
    }
  `,
})
export class ShellPartsSectionComponent {
  protected readonly popup = inject(CustomerPopupService);
  protected readonly asks = signal(false);
  protected readonly draws = [BetCategoryType.DrawGame];
  protected readonly messages = [
    'Short <b>message</b>',
    '<b>Cup &amp; league:</b> a longer message that does not fit on the screen of a phone, so that it runs through the band above the header from one end to the other.',
  ];
}
