import { Component, inject, signal, type Type } from '@angular/core';
import { MessageService } from '../../core/popins/message.service';
import type { PopinOptions } from '../../core/popins/popin-request';
import { ShareCodeType } from '../../core/wire/sharing';
import { BalanceNotEnoughComponent } from '../../shared/popins/balance-not-enough/balance-not-enough.component';
import { CustomerAskQuestionComponent } from '../../shared/popins/customer-ask-question/customer-ask-question.component';
import { GenericContentComponent } from '../../shared/popins/generic-content/generic-content.component';
import { PopinHostComponent } from '../../shared/popins/popin-host/popin-host.component';
import { RebetClearComponent } from '../../shared/popins/rebet-clear/rebet-clear.component';
import { ShareCodeComponent } from '../../shared/popins/share-code/share-code.component';
import { WarningDataComponent } from '../../shared/popins/warning-data/warning-data.component';

interface Example {
  name: string;
  view: Type<unknown>;
  props: Record<string, unknown>;
  options?: PopinOptions;
}

const question = {
  view: CustomerAskQuestionComponent,
  props: { title: 'Start again with one grid?', text: 'All your grids and their numbers will be removed.' },
};
const notice = { title: 'Your limit is reached', text: 'You can play again tomorrow.', okButton: true };

@Component({
  selector: 'kq-kit-popins',
  imports: [PopinHostComponent],
  template: `
    <h2>Popins</h2>
    <div class="kit-row">
      @for (example of examples; track example.name) {
        <button type="button" class="btn" (click)="open(example)">{{ example.name }}</button>
      }
      <button type="button" class="btn" (click)="say()">Text</button>
    </div>
    <p>
      Answer: <output aria-label="Answer">{{ answer() }}</output>
    </p>
    <kq-popin-host />
  `,
})
export class KitPopinsComponent {
  protected readonly examples: readonly Example[] = [
    { name: 'Question', ...question },
    {
      name: 'Question that must be answered',
      ...question,
      options: { canBeDismissed: false, displayClose: false },
    },
    {
      name: 'Balance too low',
      view: BalanceNotEnoughComponent,
      props: { titleTranslation: 'POPIN.BALANCE_NOT_ENOUGH.TITLE', bodyTranslation: 'POPIN.BALANCE_NOT_ENOUGH' },
    },
    {
      name: 'Share a code',
      view: ShareCodeComponent,
      props: {
        code: 'K7PQ2M',
        codeName: 'Bet code',
        codeType: ShareCodeType.BetCode,
        shareMessageTemplate: 'Here is my bet: {shareLink} 🏆',
      },
    },
    { name: 'Bet again', view: RebetClearComponent, props: {} },
    { name: 'Mobile data', view: WarningDataComponent, props: { messageKey: 'WARN.DATA.STREAMING' } },
    { name: 'Notice', view: GenericContentComponent, props: { ...notice, icon: 'kq-attention' } },
    {
      name: 'Dark notice',
      view: GenericContentComponent,
      props: notice,
      options: { canBeDismissed: true, displayClose: true, dark: true },
    },
    {
      name: 'Win',
      view: GenericContentComponent,
      props: { title: 'You have won!', icon: 'kq-my-bets-trophy', text: '120.00' },
      options: { canBeDismissed: true, displayClose: true, wowEffect: true },
    },
  ];
  protected readonly answer = signal('');
  private readonly messages = inject(MessageService);

  protected open({ view, props, options }: Example): void {
    this.answer.set('…');
    this.messages
      .sendComponentMessage(view, props, options)
      .closed.subscribe((value) => this.answer.set(value === undefined ? 'none' : String(value)));
  }

  protected say(): void {
    this.answer.set('…');
    this.messages.sendI18nMessage('REBET.BET_EXISTS').closed.subscribe(() => this.answer.set('read'));
  }
}
