import { BetLineFailure, BetSlipFailure } from '../../core/wire/bet-failures';
import type { BetSlipRequestError } from '../model/bet-slip';

const TEXTS = new Map<BetSlipRequestError['failure'], string>([
  [BetSlipFailure.SystemNotAuthorizedDueToNumberOfBetLines, 'TOO_MANY_LINES'],
  [BetSlipFailure.MaximumNumberOfBetLinesReached, 'TOO_MANY_LINES'],
  [BetSlipFailure.MaximumPayoutReached, 'MAXIMUM_PAYOUT_REACHED'],
  [BetSlipFailure.InsufficientFunds, 'INSUFFICIENT_FUNDS'],
  [BetSlipFailure.BetSystemCannotHaveBetLinesWithSameEvent, 'WRONG_COMBINAISON'],
  [BetSlipFailure.IllegalMinimumOdds, 'ILLEGAL_MINIMUM_ODDS'],
  [BetSlipFailure.AgentLimitReached, 'AGENT_LIMIT_REACHED'],
  [BetSlipFailure.CheckMultipleError, 'INVALID_BET'],
  [BetSlipFailure.CustomerHasNotAcceptedGCU, 'NEED_TO_ACCEPT_GCU'],
  [BetSlipFailure.IllegalMaximumOdds, 'ILLEGAL_MAXIMUM_ODDS'],
  [BetSlipFailure.BetTypeMaximumAmountExceededError, 'BETTYPE_MAXIMUM_AMOUNT_EXCEEDED'],
  [BetSlipFailure.RaceStarted, 'RACE_STARTED'],
  [BetSlipFailure.InvalidFreeBetStake, 'INVALID_FREEBET_STAKES'],
  [BetSlipFailure.FreeBetStakeMustBeAllFreeBetBalance, 'MUST_USE_ALL_FREEBET_BALANCE'],
  [BetSlipFailure.CustomerLimitationExceeded, 'LIMIT_REACHED'],
  [BetSlipFailure.CustomerSelfExcluded, 'EXCLUDED'],
  [BetSlipFailure.CustomerBettingNotAllowed, 'BETTING_NOT_ALLOWED'],
  [BetSlipFailure.IncompatibleStake, 'INCOMPATIBLE_STAKE'],
  [BetSlipFailure.TooManyRequests, 'TOO_MANY_REQUESTS'],
]);

/** The text that says why a bet or a bet code was refused. A limit may have been lowered since the pick was made. */
export function failureText({ failure, betLinesFailures }: BetSlipRequestError): string {
  const reasons = (betLinesFailures ?? []).flatMap(({ reason }) => reason);
  const isTooHigh = reasons.some((reason) => reason.failure === BetLineFailure.MaximumAmountError);
  const known = TEXTS.get(failure) ?? (isTooHigh ? 'BETTYPE_MAXIMUM_AMOUNT_EXCEEDED' : 'GENERIC');
  return `BET-SLIP.BETTING_ERROR.${known}`;
}
