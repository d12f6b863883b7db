import type { InstantGameHistoryEntry } from '../../core/wire/account-history';
import type { BetSystem, BetSystemLine } from '../../core/wire/placed-bet';

/** A soccer pick that has won. */
export function placedLine(overrides: Partial<BetSystemLine> = {}): BetSystemLine {
  return {
    state: 'Won',
    eventId: 511954,
    eventName: 'Westhaven - Dunmore Athletic',
    eventDate: '2026-06-14T13:00:00Z',
    eventType: 'Match',
    entryPointId: 101,
    eventBetTypeName: 'Match result',
    selectionName: 'Westhaven',
    selectionType: 10001,
    odds: 2,
    homeTeamName: 'Westhaven',
    awayTeamName: 'Dunmore Athletic',
    eventBetTypeItemId: 5119540000000,
    preEventOrLive: 'PreEvent',
    categories: ['Premier Division', 'England'],
    ...overrides,
  };
}

/** A single of 10.00 on sports that is waiting for its match. */
export function placedBet(overrides: Partial<BetSystem> = {}): BetSystem {
  return {
    id: 48213377,
    type: 'Simple',
    betCategory: 'SportsFixedOdds',
    betDate: '2026-06-14T12:32:08Z',
    state: 'Pending',
    betLines: [placedLine({ state: 'Pending' })],
    totalStake: 10,
    systemStake: 10,
    maxPayout: 20,
    ...overrides,
  };
}

/** A round of 2.00 that has won 5.00. */
export function playedRound(overrides: Partial<InstantGameHistoryEntry> = {}): InstantGameHistoryEntry {
  return {
    id: 7741,
    date: '2026-06-14T12:32:08Z',
    instantGameName: 'Roulette',
    provider: 'Internal',
    state: 'Won',
    totalStake: 2,
    bettingTaxAmount: 0,
    paymentTaxAmount: 0,
    earning: 5,
    selection: '{}',
    ...overrides,
  };
}
