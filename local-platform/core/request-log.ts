import type { Request, RequestHandler } from 'express';

export interface LoggedRequest {
  method: string;
  path: string;
  query: unknown;
  headers: Record<string, unknown>;
  body: unknown;
  at: string;
}

/** The calls since the last reset, as the controls show them to tests. */
export class RequestLog {
  private entries: LoggedRequest[] = [];

  readonly record: RequestHandler = (request: Request, _response, next) => {
    this.entries.push({
      method: request.method,
      path: request.originalUrl.split('?')[0]!,
      query: request.query,
      headers: request.headers,
      body: request.body as unknown,
      at: new Date().toISOString(),
    });
    if (this.entries.length > MOST_ENTRIES) this.entries.shift();
    next();
  };

  all(): LoggedRequest[] {
    return this.entries;
  }

  reset(): void {
    this.entries = [];
  }
}

const MOST_ENTRIES = 5000;
