import { Router } from 'express';
import { BetCategoryType } from '../../../src/core/wire/enumerations.ts';
import type { ResponsibleGamblingData, SelfLimitationUpdate } from '../../../src/core/wire/responsible-gambling.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { Family, PlatformCore } from '../../core/family.ts';
import { currentLimits, type Limited, usedOf } from '../../core/limits.ts';
import { savedLimits } from './save-limits.ts';

const ALREADY_EXCLUDED = -1;
const FOR_GOOD = '9999-12-31T00:00:00.000Z';

/** The customer's own limits, what counts against them, and breaks, below "responsible-gambling" of the customer API. */
export function responsibleGambling({ clock, customers, operator }: PlatformCore): Family {
  const routes = Router();
  routes.get('/responsible-gambling/self-limitations', (request, response) => {
    response.json(currentLimits(customers.from(request).limits, clock.now()));
  });
  routes.put('/responsible-gambling/self-limitations', (request, response) => {
    const account = customers.from(request);
    const update = request.body as SelfLimitationUpdate;
    account.change({ limits: savedLimits(account.limits, update, operator.configuration, clock.now()) });
    response.json({});
  });
  // A break can be neither shortened nor replaced.
  routes.put('/responsible-gambling/self-exclusion', (request, response) => {
    const account = customers.from(request);
    if (account.info.selfExclusionEndDate) throw new ApiFailure(400, ALREADY_EXCLUDED);
    const { date } = request.body as { date: string | null };
    const end = Date.parse(date === null ? FOR_GOOD : date);
    if (!(end > clock.now())) throw new ApiFailure(400, 0);
    account.change({ selfExclusionEndDate: new Date(end).toISOString() });
    response.json({});
  });
  routes.get('/responsible-gambling', (request, response) => {
    const account = customers.from(request);
    const reckoning = { now: clock.now(), decimals: operator.configuration.currency.numberOfDecimals };
    const used = (limited: Limited): number => usedOf(limited, account, reckoning);
    response.json({
      deposit: used('Deposit'),
      sportStake: used(BetCategoryType.SportsFixedOdds),
      virtualStake: used(BetCategoryType.VirtualFixedOdds),
      instantGameStake: used(BetCategoryType.InstantGame),
      horseRacingStake: used(BetCategoryType.HorseRacingMutualInternationalPool),
      drawGameStake: used(BetCategoryType.DrawGame),
    } satisfies ResponsibleGamblingData);
  });
  return { base: 'customer', routes, reset: () => undefined };
}
