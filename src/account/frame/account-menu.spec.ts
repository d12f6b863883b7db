import { OperatorFeature } from '../../core/wire/configuration-enumerations';
import type { CustomerInfo } from '../../core/wire/customer';
import { BetCategoryType } from '../../core/wire/enumerations';
import { accountMenu } from './account-menu';

const operator = {
  betCategories: [BetCategoryType.InstantGame],
  operatorFeatures: [OperatorFeature.BetHistory, OperatorFeature.DirectMessage],
  global: { referralActive: true },
} as Parameters<typeof accountMenu>[0]['operator'];
const customer = { state: 1, referrerActive: true } as CustomerInfo;
const paths = (changes: Partial<Parameters<typeof accountMenu>[0]>) =>
  accountMenu({ operator, customer, canViewMessages: true, ...changes }).map((group) =>
    group.map(({ path }) => path).join(' '),
  );

it.each<[string, Parameters<typeof paths>[0], string[]]>([
  [
    'a confirmed customer',
    {},
    ['history instant-games-history operations-history referral', 'informations direct-message'],
  ],
  [
    'one who has not confirmed the login, and may neither invite friends nor read messages',
    { customer: { ...customer, state: 0, referrerActive: false }, canViewMessages: false },
    ['account-validation history instant-games-history operations-history', 'informations'],
  ],
  ['nobody yet', { customer: null }, ['history operations-history', 'informations direct-message']],
  [
    'an operator without any of it',
    { operator: { ...operator, betCategories: [], operatorFeatures: [], global: undefined } },
    ['operations-history', 'informations'],
  ],
])('the menu of %s', (_who, changes, expected) => {
  expect(paths(changes)).toEqual(expected);
});
