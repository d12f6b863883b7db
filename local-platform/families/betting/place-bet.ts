import { BetSlipFailure } from '../../../src/core/wire/bet-failures.ts';
import type { BetLineReason, PlaceBetRequest, PlaceBetResponse } from '../../../src/core/wire/betting.ts';
import { BetCategoryType } from '../../../src/core/wire/enumerations.ts';
import { bookBet, newBetId } from '../../bets/book-bet.ts';
import { SportsBet } from '../../bets/sports-bet.ts';
import { type Sums, sumsOf } from '../../bets/sums.ts';
import { type Terms, termsOf } from '../../bets/terms.ts';
import { fromUnits, toUnits } from '../../bets/units.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { CustomerAccount } from '../../core/customer-accounts.ts';
import type { PlatformCore } from '../../core/family.ts';
import { refusalOfCustomer, refusalOfFreeBet } from './customer-checks.ts';
import { findLine, type Found } from './offer.ts';
import { isLeftover, type PlannedBet, planBets, reasonsOfStakes } from './stake-checks.ts';

const MOST_LINES = 20;
/** Races, draws and virtual rounds have ids from here on. */
const FIRST_OTHER_EVENT = 1_000_000_000;
const category = BetCategoryType.SportsFixedOdds;

/** Books everything on the slip, or nothing. */
export function placeBet(core: PlatformCore, account: CustomerAccount, request: PlaceBetRequest): PlaceBetResponse {
  const { clock, operator, events } = core;
  const { info } = account;
  refuse(refusalOfCustomer(info, clock.now()));
  refuse(refusalOfLines(request));

  const terms = termsOf(operator.configuration, category);
  const planned = planBets(request, terms);
  if (!Array.isArray(planned)) throw new ApiFailure(400, planned);
  const asked = planned.map((bet) =>
    priced(
      bet,
      request.betLines.map(({ fixedOdds }) => fixedOdds ?? 0),
      terms,
    ),
  );
  refuse(refusalOfSums(request, asked, terms));

  const found = request.betLines.map((line) => findLine(events, line, request.acceptOddsChange));
  refuseLines(found.map((one) => ('reason' in one ? [one.reason] : [])));
  const lines = found as Exclude<Found, { reason: unknown }>[];
  refuse(refusalOfCombination(request, lines));

  const balance = request.useFreeBet ? info.freeBalance : info.balance;
  const stake = total(asked, 'paid');
  if (!isLeftover({ planned, balance, lines }, operator.configuration, category)) {
    refuseLines(reasonsOfStakes(planned, lines, terms));
  }
  if (stake > toUnits(balance, terms.decimals)) throw new ApiFailure(400, BetSlipFailure.InsufficientFunds);

  const odds = lines.map(({ leg }) => leg.odds);
  const sums = planned.map((bet) => priced(bet, odds, terms));
  if (request.useFreeBet) {
    const freeBet = {
      category,
      stake: request.totalStake,
      payout: fromUnits(total(sums, 'payout'), terms.decimals),
      odds: request.type === 'Multiple' ? [odds.reduce((product, one) => product * one, 1)] : odds,
      freeBalance: balance,
    };
    refuse(refusalOfFreeBet(freeBet, operator.configuration));
  }

  const placedAt = clock.now();
  const betSystemsIds = planned.map(({ staking, lines: places }) => {
    const id = newBetId(account, placedAt);
    const legs = places.map((place) => lines[place]!.leg);
    bookBet(account, new SportsBet({ id, placedAt, staking, legs, terms }));
    return id;
  });
  return {
    ticket: { maxPayout: fromUnits(total(sums, 'payout'), terms.decimals), totalStake: request.totalStake },
    betSystemsIds,
  };
}

function refuse(code: BetSlipFailure | undefined): void {
  if (code !== undefined) throw new ApiFailure(400, code);
}

/** Reasons stand under the number of their line. */
function refuseLines(reasons: readonly BetLineReason[][]): void {
  const given = reasons.flatMap((own, place) => (own.length ? [[String(place + 1), own] as const] : []));
  if (given.length) throw new ApiFailure(400, BetSlipFailure.BetLineFailures, Object.fromEntries(given));
}

function priced({ staking, lines }: PlannedBet, odds: readonly number[], terms: Terms): Sums {
  return sumsOf(
    staking,
    lines.map((place) => odds[place]!),
    terms,
  );
}

function total(sums: readonly Sums[], of: keyof Sums): number {
  return sums.reduce((sum, one) => sum + one[of], 0);
}

function refusalOfLines({ betLines }: PlaceBetRequest): BetSlipFailure | undefined {
  if (!betLines?.length) return BetSlipFailure.BetLinesMustNotBeEmpty;
  if (betLines.length > MOST_LINES) return BetSlipFailure.MaximumNumberOfBetLinesReached;
  if (betLines.some(({ number }, place) => number !== place + 1)) {
    return BetSlipFailure.MissingBetLinesOrIncorrectNumbers;
  }
  const isOther = betLines.some(({ eventId }) => (eventId ?? 0) >= FIRST_OTHER_EVENT);
  return isOther ? BetSlipFailure.UnsupportedBetCategory : undefined;
}

/** The sums that the customer has seen must follow from the stakes and odds that came with them. */
function refusalOfSums(request: PlaceBetRequest, asked: Sums[], { decimals }: Terms): BetSlipFailure | undefined {
  const isSame = (amount: number | null, of: keyof Sums): boolean => {
    const own = total(asked, of);
    // Beyond all binary precision a figure can only be nearly the same.
    return Math.abs((amount ?? 0) * 10 ** decimals - own) < Math.max(0.01, own * 1e-12);
  };
  if (!isSame(request.totalStake, 'paid') || !isSame(request.maxPayout, 'payout')) {
    return BetSlipFailure.IncoherentTotalStakeOrMaxPayout;
  }
  return isSame(request.bettingTax, 'bettingTax') ? undefined : BetSlipFailure.IncoherentTaxes;
}

function refusalOfCombination(
  { type }: PlaceBetRequest,
  lines: readonly Exclude<Found, { reason: unknown }>[],
): BetSlipFailure | undefined {
  if (type === 'Simple') return undefined;
  if (lines.length < 2) return BetSlipFailure.SystemNotAuthorizedDueToNumberOfBetLines;
  if (lines.some(({ leg }) => leg.boost)) return BetSlipFailure.BetSystemCannotHaveOddsBoostBetLines;
  if (lines.some(({ isAsian }) => isAsian)) return BetSlipFailure.BetSystemCannotHaveAsianBetLines;
  const matches = new Set(lines.map(({ leg }) => leg.claims[0]!.match.id));
  return matches.size < lines.length ? BetSlipFailure.BetSystemCannotHaveBetLinesWithSameEvent : undefined;
}
