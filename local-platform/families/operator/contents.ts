import { Router } from 'express';
import type { OperatorContent, TemplatesFile } from '../../../src/core/wire/content.ts';
import type { Family, PlatformCore } from '../../core/family.ts';
import { OperatorPages } from './operator-pages.ts';

/** What the operator's banners advertise, as the world has it now. */
export interface Highlights {
  /** Ids; undefined while there is none. */
  topMatch(): number | undefined;
  topBoost(): number | undefined;
}

/** The contents by name, in the language that is asked for. */
export function operatorContents({ operator }: PlatformCore): Family {
  const pages = new OperatorPages(operator);
  const routes = Router();
  routes.get('/operatordata/content/:name', (request, response, next) => {
    const { name } = request.params;
    const language = String(request.query['languageCode'] ?? pages.languageFor(request, response));
    const page =
      pages.read(operator.code, 'contents', `${name}.${language}.html`) ??
      pages.read(operator.code, 'contents', `${sharedName(name)}.${language}.html`);
    const [, title, content] = /^<!-- title: (.*?) -->\n(.*)$/s.exec(page ?? '') ?? [];
    if (title === undefined || content === undefined) return next();
    const style = pages.read(operator.code, 'contents', 'content.css')!;
    response.json({ title, content, style } satisfies OperatorContent);
  });
  return { base: 'customer', routes, reset: () => undefined };
}

/** A payment provider without a page of its own has the one for all. */
function sharedName(name: string): string {
  return name.replace(/^(deposit-provider|deposit-partner-content)-.*/, '$1-generic');
}

/** The files of banners, questions, shops and texts for search engines. */
export function operatorPages({ operator }: PlatformCore, highlights?: Highlights): Family {
  const pages = new OperatorPages(operator);
  const routes = Router();
  routes.get('/:code/templates.json', (request, response, next) => {
    const text = pages.read(request.params.code, 'templates.json');
    if (text) response.json(withHighlights(JSON.parse(text) as TemplatesFile, highlights));
    else next();
  });
  routes.get(['/:code/points-of-sale.json', '/:code/faq/:language.json'], (request, response, next) => {
    const [code = '', ...path] = request.path.slice(1).split('/');
    const text = pages.read(code, ...path);
    if (text) response.type('json').send(text);
    else next();
  });
  routes.get(/^\/(\w+)\/seo_([\w-]*)\.json$/, (request, response, next) => {
    const { 0: code = '', 1: section = '' } = request.params;
    if (!operator.file(code, 'configuration.json')) return next();
    const text = pages.read(code, 'seo', `${pages.languageFor(request, response, code)}.json`);
    const data = text && (JSON.parse(text) as Record<string, unknown>)[section];
    if (data) response.json(data);
    else next();
  });
  return { base: 'files', routes, reset: () => undefined };
}

/** In the operator's file, the id 1 stands for the match and the boost of the day. */
function withHighlights(file: TemplatesFile, highlights?: Highlights): TemplatesFile {
  const ids: Record<string, number | undefined> = {
    eventId: highlights?.topMatch(),
    oddsBoostId: highlights?.topBoost(),
  };
  const filled = Object.entries(file).map(([anchor, templates]) => [
    anchor,
    templates.map((template) => ({
      ...template,
      inputs: Object.fromEntries(
        Object.entries(template.inputs).map(([name, value]) => [name, value === 1 ? (ids[name] ?? value) : value]),
      ),
    })),
  ]);
  return Object.fromEntries(filled) as TemplatesFile;
}
