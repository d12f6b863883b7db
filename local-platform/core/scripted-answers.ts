import type { RequestHandler } from 'express';

export interface ScriptedAnswer {
  method?: string;
  /** The end of the path, with or without a leading slash. */
  path: string;
  status?: number;
  body?: unknown;
  delayMs?: number;
  /** How many calls it answers; all of them until the reset when absent. */
  times?: number;
  /** Does the work, then cuts the connection without an answer. */
  drop?: boolean;
}

/** Answers that a test has written in advance. One with neither status nor body only delays or drops the real answer. */
export class ScriptedAnswers {
  private answers: ScriptedAnswer[] = [];

  add(answer: ScriptedAnswer): void {
    this.answers.push({ ...answer });
  }

  reset(): void {
    this.answers = [];
  }

  readonly play: RequestHandler = async (request, response, next) => {
    const answer = this.take(request.method, request.originalUrl.split('?')[0]!);
    if (!answer) return next();
    if (answer.delayMs) await new Promise((resolve) => setTimeout(resolve, answer.delayMs));
    if (answer.drop) {
      response.end = (() => {
        request.socket.destroy();
        return response;
      }) as typeof response.end;
      return next();
    }
    if (answer.status === undefined && answer.body === undefined) return next();
    response.status(answer.status ?? 200);
    if (typeof answer.body === 'string') response.type('text/plain').send(answer.body);
    else if (answer.body === undefined) response.end();
    else response.json(answer.body);
  };

  private take(method: string, path: string): ScriptedAnswer | undefined {
    const index = this.answers.findIndex(
      (answer) => path.endsWith(answer.path) && (answer.method ?? method).toUpperCase() === method,
    );
    const answer = this.answers[index];
    if (answer?.times !== undefined && --answer.times <= 0) this.answers.splice(index, 1);
    return answer;
  }
}
