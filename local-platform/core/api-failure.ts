import type { ErrorRequestHandler } from 'express';
import { randomUUID } from 'node:crypto';
import type { ApiError } from '../../src/core/wire/api-error.ts';

/** Throw it in any route: the platform answers it in the form that the application knows. */
export class ApiFailure extends Error {
  readonly status: number;
  readonly code: number | undefined;
  readonly additionalData: Record<string, unknown> | undefined;

  /** Without a code the status says everything, as with 401. */
  constructor(status: number, code?: number, additionalData?: Record<string, unknown>) {
    super(`Refused with status ${status} and code ${code}`);
    this.status = status;
    this.code = code;
    this.additionalData = additionalData;
  }
}

export const answerFailure: ErrorRequestHandler = (failure: unknown, _request, response, next) => {
  if (response.headersSent) return next(failure);
  const known = failure instanceof ApiFailure;
  if (!known) console.error(failure);
  const body: Partial<ApiError> = {
    code: known ? failure.code : 0,
    ...(known && failure.additionalData ? { additionalData: failure.additionalData } : {}),
    correlationId: randomUUID(),
  };
  response.status(known ? failure.status : 500).json(body);
};
