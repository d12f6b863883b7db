import { HttpContext } from '@angular/common/http';
import { NO_CONNECTION_MESSAGE } from './connection-error/connection-error.interceptor';
import type { RequestOptions, WriteOptions } from './platform-api';

/** For a write whose sender finds out what became of it: nobody else complains of the lost connection. */
export function followedWrite(idempotencyKey?: string): Pick<WriteOptions, 'idempotencyKey' | 'context'> {
  return { idempotencyKey, ...followingRead() };
}

/** For a read that repeats by itself, such as one that looks for such a write. */
export function followingRead(): Pick<RequestOptions, 'context'> {
  return { context: new HttpContext().set(NO_CONNECTION_MESSAGE, true) };
}
