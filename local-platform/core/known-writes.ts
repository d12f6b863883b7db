import type { RequestHandler, Response } from 'express';
import { ApiFailure } from './api-failure.ts';

interface Answer {
  status: number;
  type: string | undefined;
  body: string | Buffer | undefined;
}

interface Write {
  /** Method, address and body. */
  asked: string;
  /** Null when it was refused for its token: nothing was done, and it comes again with a new one. */
  answer: Promise<Answer | null>;
}

/**
 * Does each write once. One that comes again under its `Idempotency-Key` gets the first answer, and waits for it
 * while the first is still being worked on.
 */
export class KnownWrites {
  private readonly writes = new Map<string, Write>();

  readonly answerOnce: RequestHandler = async (request, response, next) => {
    const key = request.get('Idempotency-Key');
    if (!key) return next();
    const asked = JSON.stringify([request.method, request.originalUrl, request.body]);
    const known = this.writes.get(key);
    if (!known) {
      this.remember(key, { asked, answer: this.answerOf(response, key) });
      return next();
    }
    if (known.asked !== asked) throw new ApiFailure(422);
    const answer = await known.answer;
    if (!answer) return this.answerOnce(request, response, next);
    if (answer.type) response.type(answer.type);
    return response.status(answer.status).end(answer.body);
  };

  reset(): void {
    this.writes.clear();
  }

  private remember(key: string, write: Write): void {
    this.writes.set(key, write);
    const [oldest] = this.writes.keys();
    if (this.writes.size > MOST_WRITES) this.writes.delete(oldest!);
  }

  /** Listens to what the services answer, also when a control cuts the connection. */
  private answerOf(response: Response, key: string): Promise<Answer | null> {
    return new Promise((resolve) => {
      const end = response.end.bind(response) as (...values: unknown[]) => Response;
      response.end = ((body?: Answer['body'], ...rest: unknown[]) => {
        const wasRefused = response.statusCode === 401;
        if (wasRefused) this.writes.delete(key);
        resolve(wasRefused ? null : { status: response.statusCode, type: response.get('Content-Type'), body });
        return end(body, ...rest);
      }) as Response['end'];
    });
  }
}

const MOST_WRITES = 1000;
