import type { Request, Response } from 'express';
import { readFileSync } from 'node:fs';
import type { Operator } from '../../core/operator.ts';

const MODEL = { code: 'lf', name: 'Larkfield', key: 'larkfield' };

/** The pages that an operator has written. One without a page of its own shows Larkfield's under its own name. */
export class OperatorPages {
  private readonly operator: Operator;

  constructor(operator: Operator) {
    this.operator = operator;
  }

  read(code: string, ...path: string[]): string | undefined {
    const own = this.operator.file(code, ...path);
    if (own) return readFileSync(own, 'utf8');
    const model = this.operator.file(MODEL.code, ...path);
    if (!model || !this.operator.file(code, 'configuration.json')) return undefined;
    const { name, key } = this.operator.configurationOf(code);
    return readFileSync(model, 'utf8').replaceAll(MODEL.name, name).replaceAll(MODEL.key, key);
  }

  /** The operator's language that suits the request best. */
  languageFor(request: Request, response: Response, code = this.operator.code): string {
    const { languages, defaultLanguage } = this.operator.configurationOf(code).localization;
    response.vary('Accept-Language');
    return request.acceptsLanguages(...languages) || defaultLanguage;
  }
}
