import { Component, inject, input } from '@angular/core';
import { MessageService } from '../../../core/popins/message.service';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import { BetTypeInfosDetailsComponent } from './bet-type-infos-details.component';

/** Opens the explanation of a kind of market. */
@Component({
  selector: 'kq-bet-type-infos-icon',
  imports: [I18nPipe],
  template: `
    <button type="button" [attr.aria-label]="'FOOTER.GENERAL' | i18n" (click)="explain()">
      <i class="icon kq-infos" aria-hidden="true"></i>
    </button>
  `,
  styles: `
    @layer components {
      :host {
        display: inline-block;
      }
      button {
        display: grid;
        place-items: center;
        min-inline-size: var(--tap);
        min-block-size: var(--tap);
        color: var(--text-muted);
      }
    }
  `,
})
export class BetTypeInfosIconComponent {
  readonly betTypeId = input.required<number>();
  private readonly messages = inject(MessageService);

  protected explain(): void {
    this.messages.sendComponentMessage(BetTypeInfosDetailsComponent, { betTypeId: this.betTypeId() });
  }
}
