import type { RequestHandler } from 'express';
import { randomBytes, randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { TokenResponse } from '../../../src/core/wire/customer.ts';
import { ApiFailure } from '../../core/api-failure.ts';
import type { Clock } from '../../core/clock.ts';
import type { Customer } from '../customers/customer.ts';

export interface Session {
  id: string;
  /** Null: a self-service terminal that somebody has opened with a code. */
  customer: Customer | null;
}

/** Short enough that a renewal is seen in daily use. */
const LIFETIME = 300;

/**
 * Who is logged in. An access token lives a few minutes; a refresh token serves once and is replaced by the renewal.
 * All tokens of a session end with it.
 */
export class Sessions {
  /** Seconds for which the access tokens given from now on are valid. */
  lifetime = LIFETIME;
  private readonly clock: Clock;
  private readonly sessions = new Map<string, Session>();
  private readonly accessTokens = new Map<string, { session: Session; until: number }>();
  private readonly refreshTokens = new Map<string, Session>();

  constructor(clock: Clock) {
    this.clock = clock;
  }

  /** Refuses every request with a token that is unknown or has expired, also where nobody needs to be logged in. */
  readonly refuseStaleTokens: RequestHandler = (request, _response, next) => {
    const token = tokenOf(request);
    // A logout must end its session even when the access token ran out a moment ago.
    if (token !== undefined && !this.current(token) && !request.path.endsWith('/logout')) throw new ApiFailure(401);
    next();
  };

  open(customer: Customer | null): TokenResponse {
    const session = { id: randomUUID(), customer };
    this.sessions.set(session.id, session);
    return this.newTokens(session);
  }

  renew(refreshToken: unknown, forTerminal: boolean): TokenResponse {
    const session = this.refreshTokens.get(String(refreshToken));
    if (!session || (session.customer === null) !== forTerminal) throw new ApiFailure(401);
    this.refreshTokens.delete(String(refreshToken));
    return this.newTokens(session);
  }

  find(sessionId: string): Session | undefined {
    return this.sessions.get(sessionId);
  }

  /** Whose valid token a request carries. */
  from(request: IncomingMessage): Session | undefined {
    return this.current(tokenOf(request) ?? '');
  }

  endFrom(request: IncomingMessage): void {
    const session = this.accessTokens.get(tokenOf(request) ?? '')?.session;
    if (session) this.end((one) => one === session);
  }

  endAllOf(customer: Customer): void {
    this.end((session) => session.customer === customer);
  }

  /** Access tokens end now, the sessions go on: the pages have to renew. */
  expireAllOf(customer: Customer): void {
    for (const token of this.accessTokens.values()) if (token.session.customer === customer) token.until = 0;
  }

  reset(): void {
    this.lifetime = LIFETIME;
    this.end(() => true);
  }

  private current(token: string): Session | undefined {
    const known = this.accessTokens.get(token);
    return known && known.until > this.clock.now() ? known.session : undefined;
  }

  private newTokens(session: Session): TokenResponse {
    const [access, refresh] = [newToken(), newToken()];
    this.accessTokens.set(access, { session, until: this.clock.now() + this.lifetime * 1000 });
    this.refreshTokens.set(refresh, session);
    return { access_token: access, refresh_token: refresh, expiresIn: this.lifetime, session_id: session.id };
  }

  private end(ended: (session: Session) => boolean): void {
    for (const [id, session] of this.sessions) if (ended(session)) this.sessions.delete(id);
    for (const [token, { session }] of this.accessTokens) if (ended(session)) this.accessTokens.delete(token);
    for (const [token, session] of this.refreshTokens) if (ended(session)) this.refreshTokens.delete(token);
  }
}

const newToken = (): string => randomBytes(24).toString('base64url');

function tokenOf(request: IncomingMessage): string | undefined {
  return /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
}
