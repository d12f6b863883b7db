import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../../core/translations/transforms/i18n.pipe';
import type { Event } from '../../../core/wire/catalogue';
import { BREAKS_BETWEEN_HALVES, isIn } from '../clock/breaks';

/** The score of a match in one line, below the name of the pause that it is in. */
@Component({
  selector: 'kq-lmt-score',
  imports: [I18nPipe],
  template: `
    @if (isBreak()) {
      <p>{{ 'EVENT.PERIOD.' + event().entryPointId + '.' + event().stateDetails | i18n }}</p>
    }
    <div>
      <span>{{ event().homeTeamName }}</span>
      <b>{{ event().homeTeamScore }} - {{ event().awayTeamScore }}</b>
      <span>{{ event().awayTeamName }}</span>
    </div>
  `,
  styles: `
    @layer components {
      :host {
        display: block;
        text-align: center;
      }
      p {
        color: var(--text-muted);
        font-size: var(--text-xs);
      }
      div {
        display: grid;
        grid-template-columns: minmax(0, 1fr) auto minmax(0, 1fr);
        gap: var(--space-2);
      }
      span {
        overflow: hidden;
        text-overflow: ellipsis;
        white-space: nowrap;
      }
      span:first-child {
        text-align: end;
      }
      span:last-child {
        text-align: start;
      }
    }
  `,
})
export class LmtScoreComponent {
  readonly event = input.required<Event>();
  protected readonly isBreak = computed(() => isIn(BREAKS_BETWEEN_HALVES, this.event().stateDetails));
}
