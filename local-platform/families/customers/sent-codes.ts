import type { Clock } from '../../core/clock.ts';

/** No message leaves this platform: every code that it would send is this one. */
export const DEMO_CODE = '12345';

const MOST_TRIES = 5;
const MOST_SENT = 5;
const SENT_WITHIN = 10 * 60_000;
const VALID_FOR = 30 * 60_000;

export type CodeAnswer = 'right' | 'wrong' | 'expired' | 'too many tries';

/** The codes that customers hold, by what they open. */
export class SentCodes {
  private readonly clock: Clock;
  private readonly tries = new Map<string, number>();
  private readonly sent = new Map<string, number[]>();

  constructor(clock: Clock) {
    this.clock = clock;
  }

  /** Sends a code, or answers until when no more are sent to this place. */
  send(purpose: string): string | undefined {
    const now = this.clock.now();
    const recent = (this.sent.get(purpose) ?? []).filter((at) => at > now - SENT_WITHIN);
    if (recent.length >= MOST_SENT) return new Date(recent[0]! + SENT_WITHIN).toISOString();
    this.sent.set(purpose, [...recent, now]);
    this.tries.set(purpose, 0);
    return undefined;
  }

  isWaitedFor(purpose: string): boolean {
    return this.tries.has(purpose);
  }

  try(purpose: string, code: unknown): CodeAnswer {
    const tries = this.tries.get(purpose) ?? 0;
    if (tries >= MOST_TRIES) return 'too many tries';
    const sentAt = this.sent.get(purpose)?.at(-1);
    // A code that came before the platform started, as those of the demo customers did, stays valid.
    if (sentAt !== undefined && this.clock.now() - sentAt > VALID_FOR) return 'expired';
    if (code !== DEMO_CODE) {
      this.tries.set(purpose, tries + 1);
      return 'wrong';
    }
    this.tries.delete(purpose);
    return 'right';
  }

  reset(): void {
    this.tries.clear();
    this.sent.clear();
  }
}
