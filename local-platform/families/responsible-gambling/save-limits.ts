import { LimitScope, LimitType } from '../../../src/core/wire/enumerations.ts';
import type { OperatorConfiguration } from '../../../src/core/wire/operator-configuration.ts';
import {
  LIMITED_CATEGORY_IDS,
  type LimitedCategory,
  type SelfLimitation,
  type SelfLimitationUpdate,
} from '../../../src/core/wire/responsible-gambling.ts';
import { isWhole } from '../../bets/units.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import { currentLimits } from '../../core/limits.ts';
import { DAY } from '../../world/time.ts';

/** Before a higher limit begins. Whoever wants to spend more has time to think it over. */
const TIME_TO_THINK = DAY;

type Wanted = SelfLimitationUpdate['selfLimitations'][number];

/** The customer's limits with the wanted ones: lower ones hold from now on, higher ones later. All of them, or none. */
export function savedLimits(
  limits: readonly SelfLimitation[],
  { selfLimitations, profileType }: SelfLimitationUpdate,
  configuration: OperatorConfiguration,
  now: number,
): SelfLimitation[] {
  let nextId = Math.max(0, ...limits.map(({ id }) => Number(id) || 0)) + 1;
  return selfLimitations.reduce<SelfLimitation[]>(
    (saved, wanted) => {
      const betCategoryType = categoryOf(wanted);
      const isSame = (one: SelfLimitation): boolean =>
        one.type === LimitType.Self && (one.betCategoryType ?? null) === betCategoryType;
      const known = currentLimits(saved.filter(isSame), now);
      const named = saved.map((one) => (isSame(one) ? { ...one, profileType } : one));
      if (known.some(({ amount }) => amount === wanted.amount)) return named;

      checkAmount(wanted, configuration);
      const isHigher = !!known[0] && wanted.amount > known[0].amount;
      const startDate = new Date(isHigher ? now + TIME_TO_THINK : now).toISOString();
      const { amount, scope } = wanted;
      const begun = named.filter((one) => !isSame(one) || Date.parse(one.startDate) <= now);
      return [...begun, { id: nextId++, amount, scope, type: LimitType.Self, profileType, betCategoryType, startDate }];
    },
    [...limits],
  );
}

function categoryOf({ scope, betCategoryId }: Wanted): LimitedCategory | null {
  if (scope === LimitScope.Deposit) return null;
  const categories = Object.keys(LIMITED_CATEGORY_IDS) as LimitedCategory[];
  const category = categories.find((one) => LIMITED_CATEGORY_IDS[one] === betCategoryId);
  if (scope !== LimitScope.Betting || !category) throw new ApiFailure(400, 0);
  return category;
}

function checkAmount(
  wanted: Wanted,
  { currency, responsibleGamblingConfiguration: rules }: OperatorConfiguration,
): asserts wanted is Wanted & { amount: number } {
  const isDeposit = wanted.scope === LimitScope.Deposit;
  const least = (isDeposit ? rules?.minimumDepositLimitationAmount : rules?.minimumBetLimitationAmount) ?? 0;
  const most = (isDeposit ? rules?.maximumDepositLimitationAmount : rules?.maximumBetLimitationAmount) ?? Infinity;
  const { amount } = wanted;
  const isAmount = typeof amount === 'number' && isWhole(amount, currency.numberOfDecimals);
  // Ready-made profiles may close a kind of bet with a limit of 0, whatever the least amount to type is.
  const isClosed = !isDeposit && amount === 0;
  if (!isAmount || (amount < least && !isClosed) || amount > most) throw new ApiFailure(400, 0);
}
