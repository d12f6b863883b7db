import { Component, computed, input } from '@angular/core';
import { RouterLink } from '@angular/router';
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
    <div>
      <a class="slip-event" [routerLink]="['/sports/event', betLine().eventId]">{{ event() }}</a>
      <p class="slip-pick">
        {{ betLine().eventBetTypeItemName }}<span>{{ betLine().eventBetTypeName }}</span>
      </p>
    </div>
    <kq-closed-line [betLine]="betLine()" />
  `,
  styles: `
    @layer components {
      :host {
        display: contents;
      }
    }
  `,
})
export class MatchBetLineHeaderComponent {
  readonly betLine = input.required<BetLine>();
  protected readonly event = computed(() => {
    const { displayId, eventHomeTeamName, eventAwayTeamName } = this.betLine();
    return [displayId, eventHomeTeamName, eventAwayTeamName].filter(Boolean).join(' - ');
  });
}
