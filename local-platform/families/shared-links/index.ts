import { Router } from 'express';
import { ShareCodeType } from '../../../src/core/wire/sharing.ts';
import type { Family } from '../../core/family.ts';

/** The kind of code, the operator's commercial code, three letters for where it was shared, and the code. */
const LINK = /^(\d)[a-z]+[\dA-Z]{3}(\w+)$/;

/** Where the links lead that customers share. */
export function sharedLinks(): Family {
  const routes = Router();
  routes.get('/:link', (request, response, next) => {
    const [, kind, code] = LINK.exec(request.params.link) ?? [];
    if (!code) return next();
    response.redirect(Number(kind) === ShareCodeType.Referral ? `/referral?code=${code}` : `/?betcode=${code}`);
  });
  return { base: 'go', routes, reset: () => undefined };
}
