import { NgModule } from '@angular/core';
import {
  KqCountDownFormatPipe,
  KqDatePipe,
  KqDayDatePipe,
  KqLongDatePipe,
  KqLongTimePipe,
  KqMonthDatePipe,
  KqShortTextDatePipe,
  KqTimePipe,
} from './transforms/date.pipes';
import { I18nPipe } from './transforms/i18n.pipe';
import { KqEventLinkPipe, KqToSecureUrlPipe, KqVirtualTeamImageLinkPipe } from './transforms/link.pipes';
import { KqCurrencyPipe, KqNumberPipe, KqPercentPipe, OddsFormatPipe } from './transforms/number.pipes';

const transforms = [
  I18nPipe,
  KqCurrencyPipe,
  KqNumberPipe,
  KqPercentPipe,
  KqDatePipe,
  KqDayDatePipe,
  KqLongDatePipe,
  KqShortTextDatePipe,
  KqMonthDatePipe,
  KqTimePipe,
  KqLongTimePipe,
  KqCountDownFormatPipe,
  OddsFormatPipe,
  KqEventLinkPipe,
  KqToSecureUrlPipe,
  KqVirtualTeamImageLinkPipe,
];

/** All display transforms, for code outside this repository. Views in here import single parts. */
@NgModule({ imports: transforms, exports: transforms })
export class I18nModule {}
