import { roundHalfEven } from '../../../src/core/money/rounding.ts';
import { OperationHistoryStatus } from '../../../src/core/wire/account-history.ts';
import type { WithdrawalInformation } from '../../../src/core/wire/customer.ts';
import type { Booking, BookingType } from '../../core/customer-accounts.ts';

/** Per cent of the deposits that must have been staked before money can leave. */
const SHARE_TO_STAKE = 50;
const MINUTES_BETWEEN_WITHDRAWALS = 60;

export function withdrawalInformation(
  bookings: readonly Booking[],
  balance: number,
  now: number,
): WithdrawalInformation {
  const total = (type: BookingType): number => {
    const amounts = bookings.filter((booking) => booking.type === type).map(({ amount }) => Math.abs(amount));
    return roundHalfEven(
      amounts.reduce((sum, amount) => sum + amount, 0),
      2,
    );
  };
  const totalDeposit = total('Deposit');
  const totalBetPlaced = total('BetPlaced');
  const requiredSpentDeposit = (totalDeposit * SHARE_TO_STAKE) / 100;
  const remainingToSpend = Math.max(requiredSpentDeposit - totalBetPlaced, 0);

  const last = bookings.findLast(({ type }) => type === 'Withdrawal');
  const open = last ? Date.parse(last.dateTime) + MINUTES_BETWEEN_WITHDRAWALS * 60_000 : 0;
  const remainingDelayInSeconds = Math.max(Math.ceil((open - now) / 1000), 0);

  const hasPendingWithdrawal = bookings.some(
    ({ type, status }) => type === 'Withdrawal' && status !== OperationHistoryStatus.Validated,
  );

  return {
    canDoWithdrawal: remainingToSpend === 0 && remainingDelayInSeconds === 0 && !hasPendingWithdrawal,
    maxWithdrawalAmountAvailable: Math.max(balance, 0),
    retentionBasedOnWinnings: false,
    withdrawalBetAmountReached: remainingToSpend === 0,
    withdrawalDelayOver: remainingDelayInSeconds === 0,
    totalBetPlaced,
    totalDeposit,
    requiredSpentDeposit,
    remainingToSpend,
    remainingDelayInSeconds,
    customerWithdrawalRetention: SHARE_TO_STAKE,
    hasPendingWithdrawal,
    customerWithdrawalMinDelay: MINUTES_BETWEEN_WITHDRAWALS,
  };
}
