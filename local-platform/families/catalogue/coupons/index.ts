import { Router } from 'express';
import type { PlatformCore } from '../../../core/family.ts';
import type { Language } from '../../../world/text.ts';
import { DAY } from '../../../world/time.ts';
import { writeCoupon } from './coupon.ts';

const FOLDERS = ['programs', 'results'];
const MOST_DAYS = 10;

/** Stands in for the server of the pool's documents: the races of a day and their results, to be printed. */
export function coupons(core: PlatformCore): Router {
  const { clock, operator } = core;
  const routes = Router();
  routes.get('/:folder/:language/:date.pdf', ({ params: { folder, language, date } }, response, next) => {
    const noon = Date.parse(`${date}T12:00Z`);
    const isNear = Math.abs(noon - clock.now()) < MOST_DAYS * DAY;
    const isSpoken = operator.configuration.localization.languages.includes(language);
    if (!FOLDERS.includes(folder) || !isSpoken || !isNear) return next();
    const { document } = writeCoupon(core, {
      isProgramme: folder === 'programs',
      language: language as Language,
      noon,
    });
    response.type('pdf');
    document.pipe(response);
    document.end();
  });
  return routes;
}
