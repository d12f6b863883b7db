/** What each voucher is worth. The documentation lists them. */
const VALUES: Readonly<Record<string, number>> = {
  '4471092683152207': 25,
  '4471092683152215': 10,
  '4471092683152223': 100,
};
/** Its value went to somebody long ago. */
const USED_UP = '4471092683152231';

/** Each voucher pays once. */
export class Vouchers {
  private readonly used = new Set([USED_UP]);

  /** Nothing for a code that is unknown or used. */
  valueOf(code: unknown): number | undefined {
    return this.used.has(String(code)) ? undefined : VALUES[String(code)];
  }

  use(code: unknown): void {
    this.used.add(String(code));
  }

  reset(): void {
    this.used.clear();
    this.used.add(USED_UP);
  }
}
