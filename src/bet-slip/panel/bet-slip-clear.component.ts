import { Component, inject, input, output } from '@angular/core';
import { DialogService } from '../../core/popins/dialog.service';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { BetSlipService } from '../bet-slip.service';

/** Asks before the whole slip is emptied. */
@Component({
  selector: 'kq-bet-slip-clear',
  imports: [I18nPipe],
  host: { class: 'plain', '[class]': 'betCategory()' },
  template: `
    <p>{{ 'POPIN.CLEAR-BETSLIP' | i18n }}</p>
    <div class="popin-actions">
      <button type="button" class="btn" (click)="close.emit()">{{ 'COMMON.CANCEL' | i18n }}</button>
      <button type="button" class="btn primary" (click)="clear()">{{ 'BETSLIP.CLEAR_SLIP' | i18n }}</button>
    </div>
  `,
})
export class BetSlipClearComponent {
  /** In lower case, for themes. */
  readonly betCategory = input('');
  readonly close = output();
  private readonly slip = inject(BetSlipService);
  private readonly dialogs = inject(DialogService);

  protected clear(): void {
    this.slip.clear();
    this.close.emit();
    this.dialogs.toggleDialog('betslip', false);
  }
}
