import { DOCUMENT, inject, Injectable, REQUEST } from '@angular/core';
import { WINDOW } from '../browser/window';
import { parseCookies, writeCookie } from './cookie-text';
import { readStoredText } from './stored-text';

export interface CookieOptions {
  /** Lifetime in days. Without it the cookie ends with the browser's session. */
  expires?: number;
}

/** Small state that the server reads too when it renders a page. */
@Injectable({ providedIn: 'root' })
export class CookieStorageService {
  private readonly document = inject(DOCUMENT);
  private readonly inBrowser = inject(WINDOW) !== null;
  private readonly requestCookies = parseCookies(inject(REQUEST, { optional: true })?.headers.get('cookie') ?? '');
  private readonly localStore = new Map<string, unknown>();

  getItem<T>(key: string): T | undefined {
    const text = this.getText(key);
    return text === undefined ? undefined : (readStoredText(text) as T);
  }

  /** The cookie exactly as written, for values that may look like numbers. */
  getText(key: string): string | undefined {
    const value = this.localStore.get(key);
    const kept = value === undefined ? undefined : asText(value);
    // Another tab may have changed the document's cookies, but nothing changes those that came with a request.
    return this.inBrowser ? this.documentCookies().get(key) || kept : kept || this.requestCookies.get(key);
  }

  setItem(key: string, value: unknown, options: CookieOptions = {}): void {
    this.localStore.set(key, value);
    if (!this.inBrowser) return;
    const expiry = options.expires === undefined ? undefined : new Date(Date.now() + options.expires * 86_400_000);
    this.write(key, asText(value), expiry);
  }

  removeItem(key: string): void {
    this.localStore.delete(key);
    if (this.inBrowser) this.write(key, '', new Date(0));
  }

  private documentCookies(): Map<string, string> {
    try {
      return parseCookies(this.document.cookie);
    } catch {
      return new Map(); // a page in a sandbox may not read cookies
    }
  }

  private write(key: string, value: string, expiry?: Date): void {
    try {
      const isSecure = this.document.location.protocol === 'https:';
      this.document.cookie = writeCookie(key, value, { expiry, isSecure });
    } catch {
      // The value stays in memory for the rest of the visit.
    }
  }
}

function asText(value: unknown): string {
  return typeof value === 'string' ? value : typeof value === 'object' ? JSON.stringify(value) : String(value);
}
