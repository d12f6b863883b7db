import { Router } from 'express';
import type { Family, PlatformCore } from '../../core/family.ts';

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
  routes.get('/:code/:folder/:file', (request, response, next) => {
    const { code, folder, file } = request.params;
    const path = operator.file(code, folder, file);
    if (path) response.sendFile(path);
    else next();
  });

  return { base: 'files', routes, reset: () => undefined };
}
