import type { BetSystemLine } from '../../../src/core/wire/placed-bet.ts';
import type { BetEvent, Outcome } from '../../bets/leg.ts';
import type { Language } from '../../world/text.ts';
import type { VirtualBook } from '../../world/virtual-book.ts';
import type { VirtualFixture } from '../../world/virtual/games.ts';
import type { Choice, Designation, Market } from '../../world/virtual/market.ts';

/** What is bet on: markets and their selections go by their place in the event. */
export interface VirtualPick {
  market: number;
  choice?: number;
  /** Runners or numbers, in the order in which they were named. */
  numbers?: readonly number[];
  /** Several combinations, each in an order of its own. They share the stake. */
  combinations?: readonly (readonly number[])[];
}

/** A match, a race or a draw of numbers as its bets see it. */
export class VirtualBetEvent implements BetEvent<VirtualPick> {
  private readonly book: VirtualBook;
  private readonly fixture: VirtualFixture;

  constructor(book: VirtualBook, fixture: VirtualFixture) {
    this.book = book;
    this.fixture = fixture;
  }

  get id(): number {
    return this.fixture.id;
  }

  get state(): BetEvent<VirtualPick>['state'] {
    const { state } = this.book.record(this.fixture, 'en', 0);
    return state === 'Cancelled' ? 'off' : this.book.now() >= this.end ? 'over' : 'open';
  }

  get end(): number {
    return this.fixture.end;
  }

  outcome(pick: VirtualPick): Outcome {
    const { choices, designation } = this.market(pick);
    if (pick.choice !== undefined) return { state: choices[pick.choice]!.isWon() ? 'Won' : 'Lost' };
    const odds = shared(pick, designation!, 'prize')!;
    return { state: odds ? 'Won' : 'Lost', odds };
  }

  /** What a unit staked pays at most; nothing when this cannot be bet on. */
  odds(pick: VirtualPick): number | undefined {
    const { choices, designation } = this.market(pick);
    return designation ? shared(pick, designation, 'odds') : choices[pick.choice ?? -1]?.odds;
  }

  line(pick: VirtualPick, language: Language): Omit<BetSystemLine, 'state'> {
    const event = this.book.record(this.fixture, language);
    const { choices, designation } = this.market(pick, language);
    const market = event.eventBetTypes[pick.market]!;
    const choice = choices[pick.choice ?? -1];
    const { numbers = [], combinations } = pick;
    const digest = combinations ? `[${numbers.join('-')}]` : numbers.join('-');
    return {
      eventId: event.id,
      eventName: event.name!,
      eventDate: event.expectedStart,
      eventType: event.eventType,
      entryPointId: event.entryPointId,
      displayId: event.displayId,
      eventBetTypeName: market.name,
      selectionName: choice ? nameOf(choice) : digest,
      selectionType: market.betTypeId,
      ...(choice ? { eventBetTypeItemId: market.eventBetTypeItems[pick.choice!]!.id } : {}),
      ...(designation ? { baseList: [...numbers], ...oddsOf(pick, designation) } : {}),
      ...(this.fixture.game.type === 'instantLeague' ? { round: this.fixture.number } : {}),
      ...(event.homeTeamName ? { homeTeamName: event.homeTeamName, awayTeamName: event.awayTeamName } : {}),
    };
  }

  private market({ market }: VirtualPick, language?: Language): Market {
    return this.book.course(this.fixture, language).markets[market]!;
  }
}

/** Runners go by number and name. */
function nameOf({ shortName, longName, runnerId }: Choice): string {
  return runnerId ? `${shortName} ${longName}` : (longName ?? shortName);
}

/** The odds or the prize of what was named. Of several combinations at most one wins, with its part of the stake. */
function shared(
  { numbers = [], combinations }: VirtualPick,
  { inOrder, ...designation }: Designation,
  of: 'odds' | 'prize',
): number | undefined {
  if (!combinations) return designation[of](numbers);
  const each = combinations.map((one) => inOrder?.[of](one));
  return each.includes(undefined) ? undefined : Math.max(...(each as number[])) / combinations.length;
}

/** As the history tells them: a range where there is no single figure. */
function oddsOf(pick: VirtualPick, designation: Designation): Partial<BetSystemLine> {
  const { numbers = [], combinations } = pick;
  if (!combinations) return designation.isAtMost ? { odds: undefined, maxOdds: designation.odds(numbers) } : {};
  const each = combinations.map((one) => designation.inOrder!.odds(one)!);
  const [minOdds, maxOdds] = [Math.min(...each), Math.max(...each)];
  return minOdds === maxOdds ? { odds: minOdds } : { odds: undefined, minOdds, maxOdds };
}
