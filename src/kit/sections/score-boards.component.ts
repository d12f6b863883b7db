import { Component } from '@angular/core';
import type { Event, EventScore } from '../../core/wire/catalogue';
import { EventSummaryComponent } from '../../sports/catalogue/board/event-summary.component';
import { LmtScoreComponent } from '../../sports/catalogue/board/lmt-score.component';

const score = (type: string, homeTeamScore: string, awayTeamScore: string): EventScore => ({
  type,
  homeTeamScore,
  awayTeamScore,
});

const match = (entryPointId: number, ...categories: string[]): Event =>
  ({
    id: entryPointId,
    entryPointId,
    categories,
    homeTeamName: 'Kingsmere',
    awayTeamName: 'Port Aster',
    homeTeamScore: '2',
    awayTeamScore: '1',
    expectedStart: new Date(2026, 5, 14, 18),
    state: 'Started',
    stateDetails: 'Period2',
    data: { eventTime: '67:08' },
    scores: [score('Period1', '1', '0'), score('Period2', '1', '1')],
  }) as Partial<Event> as Event;

const sets: Partial<Event> = {
  stateDetails: 'Period3',
  data: { homeGameScore: '50', awayGameScore: '40', currentServer: '1' },
  scores: [score('Period1', '6', '3'), score('Period2', '4', '6'), score('Period3', '3', '2')],
};

/** A board of each sport, in play, at a break and over. */
@Component({
  selector: 'kq-kit-score-boards',
  imports: [EventSummaryComponent, LmtScoreComponent],
  template: `
    <h2>Score boards</h2>
    <div class="boards">
      @for (event of matches; track $index) {
        <kq-event-summary [event]="event" />
      }
    </div>
    <kq-lmt-score [event]="matches[0]!" />
  `,
  styles: `
    .boards {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(34rem, 100%), 1fr));
      gap: var(--space-4);
    }
  `,
  host: { class: 'wide' },
})
export class KitScoreBoardsComponent {
  protected readonly matches: Event[] = [
    {
      ...match(101, 'Premier Division', 'England', 'Soccer'),
      goals: [
        { team: 'Home', timeDetails: '12', player: 'D. Okoro' },
        { team: 'Away', timeDetails: '31:10', player: 'L. Brandt' },
        { team: 'Home', timeDetails: '', player: 'M. Ferreira' },
      ],
      cards: [
        { team: 'Away', timeDetails: '44', type: 'Yellow', player: 'P. Santos' },
        { team: 'Home', timeDetails: '60', type: 'YellowRed', player: 'J. Adeyemi' },
      ],
    },
    {
      ...match(101, 'Continental Cup'),
      state: 'Finished',
      scores: [score('Period1', '1', '0'), score('Period2', '0', '1'), score('PeriodPenalties', '4', '3')],
    },
    match(102, 'Eastern Conference'),
    { ...match(103, 'Clay Masters'), ...sets },
    { ...match(104, 'Oval League'), stateDetails: 'Pause1' },
    { ...match(105, 'Gridiron Union'), stateDetails: 'Pause1' },
    { ...match(106, 'Open'), ...sets },
    match(107, 'Major Division'),
    match(108, 'Premier Night'),
    match(109, 'Five League'),
    match(110, 'Hall League'),
    match(111, 'Northern League'),
    match(112, 'Masters'),
    { ...match(113, 'Open'), ...sets },
    { ...match(114, 'First Division'), ...sets, state: 'Settled', stateDetails: undefined },
    { ...match(8019, 'Instant League'), scores: undefined },
  ];
}
