import { Component } from '@angular/core';
import { FooterComponent } from '../../shell/footer/footer.component';
import { LanguageSelectorComponent } from '../../shell/language-selector/language-selector.component';
import { MarqueeComponent } from '../../shell/marquee/marquee.component';

/** The pieces that stand around every page. */
@Component({
  selector: 'kq-kit-shell-parts',
  imports: [FooterComponent, LanguageSelectorComponent, MarqueeComponent],
  template: `
    <section class="card" aria-label="Marquee">
      @for (message of messages; track message) {
        <div class="row"><kq-marquee [message]="message" /></div>
      }
    </section>
    <section class="card" aria-label="Language">
      <kq-language-selector />
    </section>
    <section aria-label="Footer"><kq-footer /></section>
  `,
  styles: `
    @layer components {
      .row {
        display: flex;
        align-items: center;
        block-size: 40px;
      }
      .card {
        margin: var(--space-4);
      }
      kq-language-selector {
        inline-size: max-content;
      }
    }
  `,
})
export class ShellPartsSectionComponent {
  protected readonly messages = [
    'Short <b>message</b>',
    '<b>Cup &amp; league:</b> a longer message that does not fit on the screen of a phone, so that it runs through the band above the header from one end to the other.',
  ];
}
