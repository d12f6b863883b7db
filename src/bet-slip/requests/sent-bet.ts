import type { InstantGameHistoryEntry } from '../../core/wire/account-history';
import type { InstantGameTransactionsResponse, PlaceBetResponse } from '../../core/wire/betting';
import { BetCategoryType } from '../../core/wire/enumerations';
import type { BetSystem } from '../../core/wire/placed-bet';
import { addAmounts, toUnits } from '../../core/money/smallest-units';
import type { BetSlipRequestError, SentSlip } from '../model/bet-slip';
import { BetSlipMode } from '../model/bet-slip-mode';
import { toBetSystemType } from './place-bet-request';

/** A bet on its way. Stored until it is known what has become of it, for the customer who has sent it. */
export interface PendingBet {
  readonly customerId: number;
  /** Names what the customer pressed. */
  readonly press: string;
  readonly sentAt: number;
  readonly slip: SentSlip;
  readonly acceptOddsChange: boolean;
  readonly betCode: string | null;
}

export type BetResponse = PlaceBetResponse | InstantGameTransactionsResponse;

export type BetNews =
  | { readonly state: 'unclear' }
  | { readonly state: 'placed'; readonly response: BetResponse }
  | { readonly state: 'refused'; readonly failure: BetSlipRequestError };

/** The clocks of phone and platform differ. An older bet of the same kind is another one. */
const TOLERANCE = 10 * 60_000;

/** The bet among those that the platform has booked, as the lost answer would have told it; null when it is not there. */
export function findSentBet(
  { slip, sentAt }: PendingBet,
  history: readonly BetSystem[],
  known: ReadonlySet<number>,
): PlaceBetResponse | null {
  const { betLines, betSlipMode: mode, amounts } = slip;
  const isNew = ({ id, betDate, type }: BetSystem): boolean =>
    !known.has(id) && type === toBetSystemType(mode) && Date.parse(betDate) >= sentAt - TOLERANCE;
  const left = history.filter(isNew);

  const found = amounts.values.flatMap(({ amount }, place) => {
    if (!amount) return [];
    const lines = mode === BetSlipMode.Simple ? betLines.slice(place, place + 1) : betLines;
    const wanted = lines.map(keyOf).sort().join();
    const size = mode === BetSlipMode.Systems ? lines.length - place : undefined;
    const index = left.findIndex(
      (bet) =>
        (size === undefined ? isPaidWith(bet, bet.totalStake, amount) : bet.k === size) &&
        bet.betLines.map(keyOf).sort().join() === wanted,
    );
    return index < 0 ? [] : left.splice(index, 1);
  });
  if (!found.length) return null;
  return {
    ticket: {
      totalStake: addAmounts(...found.map(({ totalStake }) => totalStake)),
      maxPayout: addAmounts(...found.map(({ maxPayout = 0 }) => maxPayout)) || undefined,
    },
    betSystemsIds: found.map(({ id }) => id),
  };
}

/** The same for rounds of an instant game, which have a history of their own. */
export function findSentGames(
  { slip, sentAt }: PendingBet,
  history: readonly InstantGameHistoryEntry[],
): InstantGameTransactionsResponse | null {
  const [first] = slip.instantGameTransactions;
  const found = history.find(
    (round) =>
      round.instantGameName === first?.instantGame &&
      Date.parse(round.date) >= sentAt - TOLERANCE &&
      isPaidWith(round, round.totalStake, first.stake * (first.multiplier ?? 1)),
  );
  return found ? { ticket: { totalStake: slip.amounts.summary.totalStakeWithTax ?? found.totalStake } } : null;
}

export function isOfGames({ betCategory }: SentSlip): boolean {
  return betCategory === BetCategoryType.InstantGame;
}

function isPaidWith({ bettingTaxAmount = 0 }: { bettingTaxAmount?: number }, stake: number, paid: number): boolean {
  return toUnits(addAmounts(stake, bettingTaxAmount)) === toUnits(paid);
}

/** What a line bets on, by the ids that placed lines have too. */
function keyOf(line: {
  oddsBoostId?: number | null;
  manualOddsBoostId?: number | null;
  eventBetTypeItemId?: number;
  eventId?: number | null;
}): string {
  const { oddsBoostId, manualOddsBoostId, eventBetTypeItemId, eventId } = line;
  if (oddsBoostId) return `boost ${oddsBoostId}`;
  if (manualOddsBoostId) return `offer ${manualOddsBoostId}`;
  return eventBetTypeItemId ? `item ${eventBetTypeItemId}` : `event ${eventId}`;
}
