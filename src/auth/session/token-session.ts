import { inject } from '@angular/core';
import {
  BehaviorSubject,
  defaultIfEmpty,
  distinctUntilChanged,
  finalize,
  map,
  type Observable,
  of,
  Subject,
  Subscription,
  takeUntil,
  tap,
  throwError,
} from 'rxjs';
import { Timers } from '../../core/browser/timers';
import { sendOnce } from '../../core/http/send-once';
import type { WebStorage } from '../../core/storage/web-storage';
import type { TokenResponse } from '../../core/wire/customer';

export type SessionStatus = 'connected' | 'disconnected';

/** What a login and a renewal answer. Only customers have a session id. */
export type TokenAnswer = Omit<TokenResponse, 'session_id'> & Partial<TokenResponse>;

interface Tokens {
  access: string;
  refresh: string;
  /** By the clock of this device. Null when the platform told no lifetime: then it lasts until it is refused. */
  expiration: number | null;
  sessionId: string | null;
}

interface TokenSessionOptions {
  /** Null keeps the tokens in memory only. */
  storage: WebStorage | null;
  renew: (refreshToken: string) => Observable<TokenAnswer>;
  whenExpired: () => void;
}

/** An answer came for a session that is over. It changes nothing. */
export class SessionEndedError extends Error {
  constructor() {
    super('the session has ended');
  }
}

/**
 * The tokens of one session: where they are kept, when they run out, and one renewal for all who wait for it.
 * Sessions are counted, so that an answer to an earlier one is told apart. Create it in an injection context.
 */
export class TokenSession {
  private readonly timers = inject(Timers);
  private readonly status = new BehaviorSubject<SessionStatus>('disconnected');
  private readonly over = new Subject<void>();
  private tokens: Tokens | null = null;
  private renewal: Observable<string | null> | null = null;
  private timer = Subscription.EMPTY;
  private sessions = 0;

  readonly status$ = this.status.pipe(distinctUntilChanged());

  constructor(private readonly options: TokenSessionOptions) {}

  /** Changes when a session begins and when it ends. */
  get count(): number {
    return this.sessions;
  }

  get accessToken(): string | null {
    return this.tokens?.access ?? null;
  }

  get sessionId(): string | null {
    return this.tokens?.sessionId ?? null;
  }

  get isAuthenticated(): boolean {
    return this.tokens !== null;
  }

  get isExpired(): boolean {
    const expiration = this.tokens?.expiration ?? Infinity;
    return expiration <= Date.now();
  }

  /** Takes up the session that this tab had before a reload. */
  restore(): void {
    const read = (key: string) => this.options.storage?.getItem<string>(key) ?? null;
    const access = read(KEYS.access);
    const refresh = read(KEYS.refresh);
    if (!access || !refresh) return;
    const expiration = Date.parse(read(KEYS.expiration) ?? '') || 0;
    this.tokens = { access, refresh, expiration, sessionId: read(KEYS.sessionId) };
    this.connect();
    this.startTimer();
  }

  /** Opens a session, and answers false when another has begun or ended since its login was sent. */
  begin(answer: TokenAnswer, countAtLogin: number): boolean {
    if (countAtLogin !== this.sessions) return false;
    this.leave();
    this.keep(answer);
    return true;
  }

  connect(): void {
    this.status.next('connected');
  }

  end(): void {
    this.leave();
    this.tokens = null;
    for (const key of Object.values(KEYS)) this.options.storage?.removeItem(key);
    this.status.next('disconnected');
  }

  /** The token to send, renewed first when it has run out; null when that was refused. */
  getToken(): Observable<string | null> {
    return this.tokens ? this.tryRefresh() : throwError(notAuthenticated);
  }

  tryRefresh(): Observable<string | null> {
    return this.tokens && !this.isExpired ? of(this.tokens.access) : this.refresh();
  }

  /** The new access token. Null when nobody is logged in, or when the session ends meanwhile. */
  refresh(): Observable<string | null> {
    if (!this.tokens) return of(null);
    this.renewal ??= sendOnce(
      this.options.renew(this.tokens.refresh).pipe(
        tap((answer) => {
          this.keep(answer);
          this.connect();
        }),
        map((answer) => answer.access_token),
        takeUntil(this.over),
        defaultIfEmpty(null),
        finalize(() => (this.renewal = null)),
      ),
    );
    return this.renewal;
  }

  /** Ends what is under way for the session so far. */
  private leave(): void {
    this.sessions++;
    this.timer.unsubscribe();
    this.over.next();
  }

  private keep(answer: TokenAnswer): void {
    const { access_token: access, refresh_token: refresh, expiresIn, session_id: sessionId = null } = answer;
    const expiration = expiresIn > 0 ? Date.now() + expiresIn * 1000 : null;
    this.tokens = { access, refresh, expiration, sessionId };
    const { storage } = this.options;
    storage?.setItem(KEYS.access, access);
    storage?.setItem(KEYS.refresh, refresh);
    storage?.setItem(KEYS.expiration, expiration && new Date(expiration));
    if (sessionId) storage?.setItem(KEYS.sessionId, sessionId);
    this.startTimer();
  }

  private startTimer(): void {
    this.timer.unsubscribe();
    const expiration = this.tokens?.expiration ?? null;
    if (expiration === null) return;
    this.timer = this.timers.after(expiration - Date.now()).subscribe(this.options.whenExpired);
  }
}

export const notAuthenticated = (): Error => new Error('not authenticated');

const KEYS = {
  access: 'jwt_access',
  refresh: 'jwt_refresh',
  expiration: 'jwt_expiration',
  sessionId: 'jwt_sessionId',
} as const;
