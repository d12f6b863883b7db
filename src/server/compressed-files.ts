import type { RequestHandler } from 'express';
import { readdirSync } from 'node:fs';

const ENCODINGS = [
  { name: 'br', ending: '.br' },
  { name: 'gzip', ending: '.gz' },
];
const TYPES: Record<string, string> = {
  js: 'text/javascript',
  css: 'text/css',
  json: 'application/json',
  svg: 'image/svg+xml',
};

/** Leads requests to the copies that the build has compressed in advance. Files without a copy are served as they are. */
export function compressedFiles(folder: string): RequestHandler {
  const files = new Set(readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((path) => `/${path}`));
  return (request, response, next) => {
    const { path } = request;
    const type = TYPES[path.slice(path.lastIndexOf('.') + 1)];
    if (!type || !files.has(path)) return next();
    response.vary('Accept-Encoding');
    const encoding = ENCODINGS.find(({ name, ending }) => request.acceptsEncodings(name) && files.has(path + ending));
    if (encoding) {
      request.url = request.url.replace(path, path + encoding.ending);
      response.set({ 'Content-Encoding': encoding.name, 'Content-Type': `${type}; charset=utf-8` });
    }
    next();
  };
}
