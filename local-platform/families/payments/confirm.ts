import { StatusDetail } from '../../../src/core/wire/account-history.ts';
import { PaymentErrorCode } from '../../../src/core/wire/configuration-enumerations.ts';
import { OperationStatus } from '../../../src/core/wire/enumerations.ts';
import {
  type ConfirmationRequest,
  type NiubizOperationResult,
  OperationConfirmationType,
  type PaymentOperationResult,
} from '../../../src/core/wire/payments.ts';
import { DEMO_CODE } from '../customers/sent-codes.ts';
import type { Language } from '../../world/text.ts';
import type { Cashier, PaymentCall } from './cashier.ts';
import type { Decision, OpenPayment } from './payments.ts';
import { refuse } from './refusals.ts';

/** Ends a payment that waits for the customer's code, or for what the bank says about the card. */
export function confirm(
  { payments, cardTokens, core }: Cashier,
  { account, language }: PaymentCall,
  { operationRef, operationConfirmationType: type, data }: ConfirmationRequest,
): PaymentOperationResult {
  const payment = payments.find(operationRef);
  if (payment?.account !== account) refuse(PaymentErrorCode.OperationNotFound);
  const { answer } = payment.provider;
  const wanted = answer === 'TokenValidation' ? OperationConfirmationType.Token : OperationConfirmationType.OTP;
  if (type !== wanted || !['TokenValidation', 'OTPValidation'].includes(answer)) {
    refuse(PaymentErrorCode.ConfirmationWrongType);
  }
  const done = { validationType: 'Done', operationRef, id: operationRef };
  if (answer === 'OTPValidation') {
    if (!data?.code) refuse(PaymentErrorCode.ConfirmationMissingOTP);
    const isRight = data.code === DEMO_CODE;
    payments.end(payment, isRight ? undefined : StatusDetail.IncorrectCode);
    return isRight ? { ...done, value: null } : refuse(PaymentErrorCode.InvalidCode);
  }
  if (!data?.token) refuse(PaymentErrorCode.ConfirmationMissingToken);
  const decision = cardTokens.take(data.token, payment);
  if (!decision) refuse(PaymentErrorCode.InvalidAuthentication);
  payments.decide(payment, decision);
  return { ...done, value: receipt(payment, decision, language, core) };
}

const STATES: Record<Decision, OperationStatus> = {
  pay: OperationStatus.Validated,
  payLater: OperationStatus.Initiated,
  refuse: OperationStatus.Cancelled,
  cancel: OperationStatus.Cancelled,
};

function receipt(
  { booking }: OpenPayment,
  decision: Decision,
  language: Language,
  { clock, operator }: Cashier['core'],
): unknown {
  const { currency, timeZone } = operator.configuration;
  const digits = { minimumFractionDigits: currency.numberOfDecimals, maximumFractionDigits: currency.numberOfDecimals };
  const zone = timeZone ? { timeZone } : {};
  return {
    OperationStatus: STATES[decision],
    OperationRef: booking.operationRef,
    DateTime: new Intl.DateTimeFormat('en-GB', { dateStyle: 'short', timeStyle: 'short', ...zone }).format(clock.now()),
    Amount: new Intl.NumberFormat(language, digits).format(Math.abs(booking.amount)),
    Card: '4557 88•• •••• 2210',
    Currency: currency.symbol,
    Brand: 'Visenne',
  } satisfies NiubizOperationResult;
}
