import { Component, computed, ElementRef, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CustomerAuthService } from '../../auth/session/customer-auth.service';
import { PlatformClock } from '../../core/dates/platform-clock.service';
import { runningBreak } from '../../core/limits/running-break';
import { KqLongDatePipe, KqTimePipe } from '../../core/translations/transforms/date.pipes';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { AccountHeaderComponent } from '../../shared/account-page/account-header.component';
import { ChoiceReportComponent } from '../saved-choice/choice-report.component';
import { OwnProtection } from './own-protection.service';
import { ResponsibleGamblingSelfExclusionComponent } from './responsible-gambling-self-exclusion.component';
import { ResponsibleGamblingSelfLimitationComponent } from './responsible-gambling-self-limitation.component';

const TABS = [
  { id: 'limits-tab', text: 'RESPONSIBLE_GAMBLING.SELF_LIMITATION', isSelfLimitation: true },
  { id: 'break-tab', text: 'RESPONSIBLE_GAMBLING.SELF_EXCLUSION', isSelfLimitation: false },
];

/** Where customers protect themselves: limits under one tab, breaks under the other. */
@Component({
  selector: 'kq-responsible-gambling',
  imports: [
    AccountHeaderComponent,
    ChoiceReportComponent,
    I18nPipe,
    KqLongDatePipe,
    KqTimePipe,
    ResponsibleGamblingSelfExclusionComponent,
    ResponsibleGamblingSelfLimitationComponent,
  ],
  providers: [OwnProtection],
  templateUrl: './responsible-gambling.component.html',
  styleUrl: './responsible-gambling.component.css',
})
export class ResponsibleGamblingComponent {
  private readonly page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly clock = inject(PlatformClock);
  private readonly customer = toSignal(inject(CustomerAuthService).me$);
  protected readonly tabs = TABS;
  protected readonly report = inject(OwnProtection).report;
  protected readonly isSelfLimitation = signal(true);
  protected readonly running = computed(
    () => {
      const customer = this.customer();
      return customer ? runningBreak(customer, this.clock.now() ?? this.clock.read()) : null;
    },
    { equal: (one, other) => one?.end.getTime() === other?.end.getTime() },
  );

  protected navigate(isSelfLimitation: boolean): void {
    this.isSelfLimitation.set(isSelfLimitation);
  }

  /** The arrows lead from one tab to the other. */
  protected turn(): void {
    this.navigate(!this.isSelfLimitation());
    this.page.querySelector<HTMLElement>('[role=tab]:not(.active)')?.focus();
  }

  protected close(): void {
    this.report.set(null);
  }
}
