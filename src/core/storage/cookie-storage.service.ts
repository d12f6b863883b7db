import { DOCUMENT, inject, Injectable, REQUEST } from '@angular/core';
import { WINDOW } from '../browser/window';
import { parseCookies, writeCookie } from './cookie-text';
import { readStoredText } from './stored-value';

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
    if (!this.inBrowser && this.localStore.get(key)) return this.localStore.get(key) as T;
    const text = this.getText(key);
    const value = text === undefined ? undefined : readStoredText(text);
    return (value || this.localStore.get(key)) as T | undefined;
  }

  /** The cookie exactly as written, for values that may look like numbers. */
  getText(key: string): string | undefined {
    const text = (this.inBrowser ? this.documentCookies() : this.requestCookies).get(key);
    if (text) return text;
    const kept = this.localStore.get(key);
    return kept === undefined ? undefined : asText(kept);
  }

  setItem(key: string, value: unknown, options: CookieOptions = {}): void {
    this.localStore.set(key, value);
    if (!this.inBrowser) return;
    const expiry = options.expires === undefined ? undefined : new Date(Date.now() + options.expires * 86_400_000);
    this.write(writeCookie(key, asText(value), expiry));
  }

  removeItem(key: string): void {
    this.localStore.delete(key);
    if (this.inBrowser) this.write(writeCookie(key, '', new Date(0)));
  }

  private documentCookies(): Map<string, string> {
    try {
      return parseCookies(this.document.cookie);
    } catch {
      return new Map(); // a page in a sandbox may not read cookies
    }
  }

  private write(cookie: string): void {
    try {
      this.document.cookie = cookie;
    } catch {
      // The value stays in memory for the rest of the visit.
    }
  }
}

function asText(value: unknown): string {
  return typeof value === 'string' ? value : typeof value === 'object' ? JSON.stringify(value) : String(value);
}
