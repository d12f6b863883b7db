import { BetSlipFailure } from '../../../src/core/wire/bet-failures.ts';
import { type CustomerInfo, CustomerState, KycProfileStatus } from '../../../src/core/wire/customer.ts';
import type { BetCategoryType } from '../../../src/core/wire/enumerations.ts';
import type { OperatorConfiguration } from '../../../src/core/wire/operator-configuration.ts';

/** Why somebody may not bet at all. */
export function refusalOfCustomer(customer: CustomerInfo, now: number): BetSlipFailure | undefined {
  const { state, isLocked, hasAcceptedGcu, selfExclusionEndDate, profile } = customer;
  if (isLocked) return BetSlipFailure.AccountLocked;
  if (!hasAcceptedGcu) return BetSlipFailure.CustomerHasNotAcceptedGCU;
  if (selfExclusionEndDate && Date.parse(selfExclusionEndDate) > now) return BetSlipFailure.CustomerSelfExcluded;
  const isRejected = profile.profileStatus === KycProfileStatus.Rejected;
  return isRejected || !(state & CustomerState.LoginValidated) ? BetSlipFailure.CustomerBettingNotAllowed : undefined;
}

interface FreeBet {
  category: BetCategoryType;
  stake: number;
  payout: number;
  /** Of every bet on the slip. */
  odds: readonly number[];
  freeBalance: number;
}

/** Why a slip may not be paid with the free balance. */
export function refusalOfFreeBet(
  { category, stake, payout, odds, freeBalance }: FreeBet,
  { freeBetsConfiguration: rules }: OperatorConfiguration,
): BetSlipFailure | undefined {
  if (!rules?.betCategoryTypes?.includes(category)) return BetSlipFailure.IncoherentBetCategoryForFreeBet;
  if (odds.some((one) => one < rules.minimalOdds)) return BetSlipFailure.IllegalMinimumOdds;
  if (odds.some((one) => one > rules.maximalOdds)) return BetSlipFailure.IllegalMaximumOdds;
  if (freeBalance < stake) return BetSlipFailure.InsufficientFunds;
  if (rules.mustUseAllBalance && stake !== freeBalance) return BetSlipFailure.FreeBetStakeMustBeAllFreeBetBalance;
  if (stake < rules.minimalAmount || stake > rules.maximalAmount) return BetSlipFailure.InvalidFreeBetStake;
  return payout > rules.maximumPayout ? BetSlipFailure.MaximumPayoutReached : undefined;
}
