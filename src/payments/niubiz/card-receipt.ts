import { OperationStatus } from '../../core/wire/enumerations';
import type { NiubizOperationResult } from '../../core/wire/payments';

/** What the bank has said about a card payment, for the customer to keep: keys of texts with their values. */
export function receiptOf(result: NiubizOperationResult): { text: string; value: unknown }[] {
  const isPaid = result.OperationStatus === OperationStatus.Validated;
  const lines: [text: string, value: unknown, isShown: boolean][] = [
    ['ACCOUNT.DEPOSIT.STEP2.OPERATION_REF', result.OperationRef, true],
    ['ACCOUNT.DEPOSIT.STEP2.OPERATION_CARD', result.Card, isPaid],
    ['ACCOUNT.DEPOSIT.STEP2.OPERATION_BRAND', result.Brand, isPaid && !!result.Brand],
    ['ACCOUNT.DEPOSIT.STEP2.OPERATION_LOCAL_DATETIME', result.DateTime, !!result.DateTime],
    ['ACCOUNT.DEPOSIT.STEP2.OPERATION_AMOUNT', result.Amount, isPaid],
    ['ACCOUNT.DEPOSIT.STEP2.OPERATION_DESCRIPTION', result.Description, !!result.Description],
    ['ACCOUNT.DEPOSIT.STEP2.OPERATION_CURRENCY', result.Currency, isPaid],
  ];
  return lines.filter(([, , isShown]) => isShown).map(([text, value]) => ({ text, value }));
}
