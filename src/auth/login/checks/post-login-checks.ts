import type { CustomerInfo, NotificationInformations } from '../../../core/wire/customer';
import type { OperatorConfiguration } from '../../../core/wire/operator-configuration';

/** What a customer record asks for. They are carried out in this order. */
export type PostLoginAction =
  | { do: 'alertLowBalance'; threshold: number }
  | { do: 'tellSelfExclusion'; end: Date; isDefinitive: boolean }
  | { do: 'updatePassword' }
  | { do: 'acceptConditions' }
  | { do: 'notify'; notifications: NotificationInformations };

type Record = Pick<
  CustomerInfo,
  'balance' | 'selfExclusionEndDate' | 'mustChangePassword' | 'hasAcceptedGcu' | 'notificationInformations'
>;

/** The platform's way to write "for ever". */
const DEFINITIVE_YEAR = 9999;

/** At most one thing about money or a break, then at most one that asks for something. */
export function postLoginActions(
  customer: Record,
  { global }: Pick<OperatorConfiguration, 'global'>,
  address: string,
  now: Date,
): PostLoginAction[] {
  return [aboutPlaying(customer, global?.mininumBalanceBeforeAlert, now), aboutAccount(customer, address)].filter(
    (action) => action !== null,
  );
}

function aboutPlaying(customer: Record, threshold: number | undefined, now: Date): PostLoginAction | null {
  if (threshold !== undefined && customer.balance <= threshold) return { do: 'alertLowBalance', threshold };
  const end = customer.selfExclusionEndDate ? new Date(customer.selfExclusionEndDate) : null;
  if (!end || !(end > now)) return null;
  return { do: 'tellSelfExclusion', end, isDefinitive: end.getUTCFullYear() === DEFINITIVE_YEAR };
}

function aboutAccount(customer: Record, address: string): PostLoginAction | null {
  if (customer.mustChangePassword) return { do: 'updatePassword' };
  // The registration asks for the conditions itself.
  if (customer.hasAcceptedGcu === false && !address.includes('step')) return { do: 'acceptConditions' };
  const notifications = customer.notificationInformations;
  return notifications ? { do: 'notify', notifications } : null;
}
