import { NgModule } from '@angular/core';
import { BalanceNotEnoughComponent } from './balance-not-enough/balance-not-enough.component';
import { CustomerAskQuestionComponent } from './customer-ask-question/customer-ask-question.component';
import { RebetClearComponent } from './rebet-clear/rebet-clear.component';
import { ShareCodeComponent } from './share-code/share-code.component';
import { ToastComponent } from './toast/toast.component';

const popins = [
  BalanceNotEnoughComponent,
  CustomerAskQuestionComponent,
  RebetClearComponent,
  ShareCodeComponent,
  ToastComponent,
];

/** The popins that several sections open, for code outside this repository. Views in here import single parts. */
@NgModule({ imports: popins, exports: popins })
export class SharedPopinsModule {}
