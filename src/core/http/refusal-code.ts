import { HttpErrorResponse } from '@angular/common/http';
import type { ApiError } from '../../core/wire/api-error';

/** What the platform answered to a refused request; undefined when that cannot be understood. */
export function refusalOf(failure: unknown): Partial<ApiError> | undefined {
  const body: unknown = failure instanceof HttpErrorResponse ? failure.error : null;
  return typeof body === 'object' && body ? body : undefined;
}

/** Why the platform said no; undefined when it said nothing that can be understood. */
export function refusalCode(failure: unknown): number | undefined {
  const code = refusalOf(failure)?.code;
  return typeof code === 'number' ? code : undefined;
}
