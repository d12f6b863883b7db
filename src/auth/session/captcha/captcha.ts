import type { Observable } from 'rxjs';
import type { SecurityPolicy } from '../../../core/wire/security-policy';

/**
 * What protects the forms that need no password. A form arms it when it opens (`applyCaptcha`, then `getLegend`),
 * asks for a token with each submission and takes it away when it closes.
 */
export interface Captcha {
  loadCaptcha(policy: SecurityPolicy): void;
  /** Emits once the captcha is ready. Never, when its script cannot be loaded. */
  applyCaptcha(): Observable<unknown>;
  /** The token to send, or null. Each token serves once. */
  validateCaptcha(): Observable<string | null>;
  /** HTML for the form's element of the class "recaptcha-legend", or null. */
  getLegend(): string | null;
  clearCaptcha(): void;
}
