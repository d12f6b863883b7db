import type { PasswordPolicy } from '../../core/wire/security-policy';
import { brokenPasswordRule, passwordChecklist } from './password-rules';

const none: PasswordPolicy = {
  requiredLength: 0,
  requireDigit: false,
  requireLowercase: false,
  requireUppercase: false,
  requireNonLetterOrDigit: false,
  requireConfirmation: false,
};
const all: PasswordPolicy = {
  ...none,
  requiredLength: 8,
  requireDigit: true,
  requireLowercase: true,
  requireUppercase: true,
  requireNonLetterOrDigit: true,
};

it.each([
  ['', none, null],
  ['Aa1#', all, 'PASSWORDREQUIREDLENGTH'],
  ['abcdefgh', all, 'PASSWORDREQUIREDIGIT'],
  ['ÉÈABCDE1', all, 'PASSWORDREQUIRELOWERCASE'],
  ['abc ~"é1', all, 'PASSWORDREQUIRENONLETTERORDIGIT'],
  ['abcdef-1', all, 'PASSWORDREQUIREUPPERCASE'],
  ['Abcdef-1', all, null],
])('"%s" breaks the rule that the platform names first', (password, policy, rule) => {
  expect(brokenPasswordRule(password, policy)).toBe(rule);
});

it('the checklist holds only what the operator wants, and ticks off what is there', () => {
  const checks = passwordChecklist('meadow7', { ...none, requiredLength: 8, requireDigit: true });
  expect(checks).toEqual([
    { text: 'ACCOUNT.CHANGE_PASSWORD_NUMBER', met: true },
    { text: 'ACCOUNT.CHANGE_PASSWORD_CHARACTERS', met: false },
  ]);
});
