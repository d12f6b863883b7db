import type { OperatorConfiguration } from '../../src/core/wire/operator-configuration.ts';
import type { EventBook } from '../world/event-book.ts';
import { marketOfPick, pickDuringMatch } from '../world/odds/definitions.ts';
import { type Claim, selectionOf, stateOf } from './leg.ts';
import type { CashOutOffer } from './placed-bet.ts';
import type { SportsBet } from './sports-bet.ts';
import { wholeUnits } from './units.ts';

/** What is left of the payout when a bet is ended early. */
const SHARE = 0.95;

/**
 * The payout without bonus, divided by the odds at which the open picks stand now: while those stay, the stake comes back but
 * for the operator's share. In smallest units.
 */
export function cashOutOffer(bet: SportsBet, book: EventBook, operator: OperatorConfiguration): CashOutOffer {
  const { staking, legs, sums } = bet;
  const claims = legs.map((leg) => (leg.boost ? undefined : leg.claims[0]));
  const isOffered =
    operator.operatorFeatures?.includes('Cashout') &&
    !staking.isFree &&
    staking.type !== 'System' &&
    claims.every((claim) => claim && hasCashOut(claim, operator));
  if (!isOffered) return 'never';
  let amount = sums.each * SHARE;
  for (const leg of legs) {
    const state = stateOf(leg, book);
    if (state === 'Lost') return 'none';
    const now = state === 'Pending' ? oddsNow(leg.claims[0]!, book) : 1;
    if (!now) return 'none';
    amount *= (state === 'Refunded' ? 1 : leg.odds) / now;
  }
  return wholeUnits(amount) || 'none';
}

function hasCashOut(claim: Claim, { cashoutConfiguration }: OperatorConfiguration): boolean {
  const betTypeId = selectionOf(claim)?.market.betTypeId;
  const ofSport = cashoutConfiguration?.betTypesPerEntryPoints?.[claim.match.fixture.league.sport.id];
  return betTypeId !== undefined && !!ofSport?.includes(betTypeId);
}

/** A pick from before the match takes the odds of the live market once that is open. */
function oddsNow(claim: Claim, book: EventBook): number | undefined {
  if (!('pickId' in claim)) return undefined;
  const { stage } = book.stateOf(claim.match);
  const pickId = stage === 'live' ? pickDuringMatch(claim.pickId) : claim.pickId;
  const [market] = book.record(claim.match, 'en', { marketId: marketOfPick(pickId) }).eventBetTypes;
  const item = market?.eventBetTypeItems.find(({ id }) => id === pickId);
  const isOpen = market?.active && market.bettingAllowed && item?.active && item.bettingAllowed && item.odds > 1;
  return isOpen ? item.odds : undefined;
}
