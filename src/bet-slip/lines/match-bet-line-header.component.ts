import { Component, computed, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { eventLink } from '../../core/translations/transforms/event-link';
import { BetCategoryType, EventType } from '../../core/wire/enumerations';
import { EntrypointIconComponent } from '../../shared/widgets/entrypoint-icon/entrypoint-icon.component';
import type { BetLine } from '../model/bet-line';
import { ClosedLineComponent } from './closed-line.component';

/** The match and the pick, and why the line cannot be bet when it cannot. */
@Component({
  selector: 'kq-match-bet-line-header',
  imports: [ClosedLineComponent, EntrypointIconComponent, RouterLink],
  template: `
    <span class="node">
      @if (betLine().entryPointId; as sport) {
        <kq-entrypoint-icon class="icon-place" [entryPointId]="sport" />
      }
    </span>
    <div class="slip-text">
      <a class="slip-event" [routerLink]="link()">{{ event() }}</a>
      <p class="slip-pick">
        {{ betLine().eventBetTypeItemName }}<span>{{ betLine().eventBetTypeName }}</span>
      </p>
      <kq-closed-line [betLine]="betLine()" />
    </div>
  `,
  styles: `
    @layer components {
      :host {
        display: contents;
      }
      /* A tap on the match or the pick opens the match. It never reaches what lies beside them: the stakes. */
      div {
        position: relative;
      }
      .slip-event::before {
        content: '';
        position: absolute;
        inset: 0;
      }
    }
  `,
})
export class MatchBetLineHeaderComponent {
  readonly betLine = input.required<BetLine>();
  protected readonly link = computed(() => {
    const { betCategoryType, eventId, entryPointId = 0 } = this.betLine();
    const isVirtual = betCategoryType === BetCategoryType.VirtualFixedOdds;
    return eventLink({ id: eventId ?? 0, eventType: EventType.Match, entryPointId, isVirtual }, null);
  });
  protected readonly event = computed(() => {
    const { displayId, eventHomeTeamName, eventAwayTeamName } = this.betLine();
    return [displayId, eventHomeTeamName, eventAwayTeamName].filter(Boolean).join(' - ');
  });
}
