import { type NextFunction, type Response, Router } from 'express';
import type { Family, PlatformCore } from '../core/family.ts';

/** The operator's files under its commercial code, and its pictures under its key. */
export function operatorFiles({ operator }: PlatformCore): Family {
  const routes = Router();
  routes.get('/:code/:file', (request, response, next) => {
    const { code, file } = request.params;
    if (!operator.file(code, file)) return next();
    if (/^(kiosk-)?configuration\.json$/.test(file)) response.json(operator.configurationOf(code, file));
    else if (file === 'security-policy.json') response.json(operator.securityPolicyOf(code));
    else response.sendFile(operator.file(code, file)!);
  });
  routes.get('/:code/seo_:section.json', (request, response, next) => sendSeo(request.params, response, next));
  routes.get('/:code/seo_.json', (request, response, next) => {
    sendSeo({ code: request.params.code, section: '' }, response, next);
  });
  routes.get('/:code/:folder/:file', (request, response, next) => {
    const { code, folder, file } = request.params;
    const path = operator.file(code, folder, file);
    if (path) response.sendFile(path);
    else next();
  });

  function sendSeo({ code, section }: { code: string; section: string }, response: Response, next: NextFunction): void {
    if (!operator.file(code, 'seo.json')) return next();
    const data = operator.readJson<Record<string, unknown>>(code, 'seo.json')[section];
    if (data) response.json(data);
    else next();
  }

  return { base: 'files', routes, reset: () => undefined };
}
