import express, { type RequestHandler } from 'express';
import { join } from 'node:path';

/** A build without server rendering, as a terminal or the native shell carries it. */
export function staticSite(folder: string): RequestHandler[] {
  return [
    express.static(folder, { index: false, redirect: false }),
    (_request, response) => response.sendFile(join(folder, 'index.html')),
  ];
}
