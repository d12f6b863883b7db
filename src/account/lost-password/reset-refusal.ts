import type { PasswordRule } from '../password/password-rules';

/** What the customer has to look at. */
export type ResetField = 'login' | 'validationCode' | 'newPassword';

export interface ResetRefusal {
  /** Null: the form as a whole. */
  field: ResetField | null;
  text: string;
}

/** After so many wrong codes only another one helps. */
export const TOO_MANY_ATTEMPTS = 10;

const GENERAL: ResetRefusal = { field: null, text: 'ACCOUNT.LOST_PASSWORD.ERROR.GENERIC' };
const WRONG_CODE: ResetRefusal = {
  field: 'validationCode',
  text: 'ACCOUNT.LOST_PASSWORD.ERROR.INCORRECTVALIDATIONCODE',
};
const password = (rule: PasswordRule): ResetRefusal => ({
  field: 'newPassword',
  text: `REGISTRATION.STEP1.ERROR.PASSWORD.${rule}`,
});

/** By the platform's numbers for a forgotten password. Those of a registration and of a change are others. */
const REFUSALS: Partial<Record<number, ResetRefusal>> = {
  0: WRONG_CODE,
  1: { field: 'validationCode', text: 'ACCOUNT.LOST_PASSWORD.ERROR.EXPIREDVALIDATIONCODE' },
  2: password('PASSWORDREQUIREDLENGTH'),
  3: password('PASSWORDREQUIREDIGIT'),
  4: password('PASSWORDREQUIRELOWERCASE'),
  5: password('PASSWORDREQUIRENONLETTERORDIGIT'),
  6: password('PASSWORDREQUIREUPPERCASE'),
  7: { field: 'login', text: 'REGISTRATION.STEP1.ERROR.LOGIN.REGEXFAILED' },
  // None was ever sent: it helps to ask for one, as this text says.
  9: WRONG_CODE,
};

/** What to tell the customer, and where. `fields` are those of the form that was sent. */
export function explainReset(status: number, code: number | undefined, fields: readonly ResetField[]): ResetRefusal {
  if (status === 404) return { field: 'login', text: 'ACCOUNT.LOST_PASSWORD.ERROR.NOTFOUND' };
  const refusal = (status === 400 && code !== undefined && REFUSALS[code]) || GENERAL;
  return refusal.field && fields.includes(refusal.field) ? refusal : GENERAL;
}
