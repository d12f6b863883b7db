import { PreEventOrLiveType } from '../../../src/core/wire/enumerations.ts';
import type { BetSystemLine } from '../../../src/core/wire/placed-bet.ts';
import { type Leg, legOf, type LegResult, type Outcome, resultOf } from '../../bets/leg.ts';
import { inLanguage, type Language, type Text } from '../../world/text.ts';
import type { MatchEvent } from './match-event.ts';

/** A selection of a match, at the odds at which it is taken. */
export function selectionLeg(event: MatchEvent, pickId: number, odds: number): Leg {
  return Object.assign(legOf(event, pickId, odds), {
    oddsToday: (operator: Parameters<NonNullable<Leg['oddsToday']>>[0]) => event.oddsToday(pickId, operator),
  });
}

/** Something that must come true in one match for a boost to win. */
export interface Claim {
  event: MatchEvent;
  outcome(): Outcome;
}

/** Several claims at one price, or one that stands in no market. */
export function boostLeg(
  claims: readonly Claim[],
  { odds, name }: { odds: number; name: Text },
  details: (language: Language) => Partial<BetSystemLine>,
): Leg {
  const [{ event }] = claims as [Claim];
  const result = (): LegResult => {
    const states = claims.map((claim) => resultOf(claim.event, claim.outcome).state);
    // One lost claim decides it, whatever the others become.
    const state = (['Lost', 'Pending', 'Refunded'] as const).find((one) => states.includes(one)) ?? 'Won';
    return { state, odds: { Lost: 0, Pending: odds, Refunded: 1, Won: odds }[state] };
  };
  return {
    eventId: event.id,
    odds,
    result,
    get end() {
      return Math.max(...claims.map((claim) => claim.event.end));
    },
    line: (language) => ({
      ...event.head(language),
      odds,
      state: result().state,
      selectionName: inLanguage(name, language),
      selectionType: 0,
      preEventOrLive: PreEventOrLiveType.PreEvent,
      ...details(language),
    }),
  };
}
