// @vitest-environment node
import { SharedRenderings } from './shared-renderings';

const KEPT = 1000;

class Visitor {
  private leaves: () => void = () => undefined;
  once(_: 'close', listener: () => void): void {
    this.leaves = listener;
  }
  leave = (): void => this.leaves();
}

describe('renderings', () => {
  let renderings: SharedRenderings<string>;
  let begun: { end: (page: string | null) => void; givenUp: AbortController }[];
  const visit = (visitor = new Visitor()) =>
    renderings.ask('/sports', visitor, (givenUp) => {
      return new Promise((end) => begun.push({ end, givenUp }));
    });

  beforeEach(() => {
    vi.useFakeTimers();
    renderings = new SharedRenderings(KEPT);
    begun = [];
  });
  afterEach(() => vi.useRealTimers());

  it('serve everybody who asks in time, and nobody later', async () => {
    const early = [visit(), visit()];
    begun[0]!.end('page');
    expect(await Promise.all([...early, visit()])).toEqual(['page', 'page', 'page']);
    await vi.advanceTimersByTimeAsync(KEPT);
    void visit();
    expect(begun).toHaveLength(2);
  });

  it('that fail do so for all who wait; then one visitor tries, and nobody waits for that', async () => {
    const early = [visit(), visit()];
    begun[0]!.end(null);
    expect(await Promise.all(early)).toEqual([null, null]);
    const trial = visit();
    expect(await visit()).toBeNull();
    begun[1]!.end('page');
    expect([await trial, await visit()]).toEqual(['page', 'page']);
    expect(begun).toHaveLength(2);
  });

  it('go on as long as one visitor waits, and the next one never gets what was given up', async () => {
    const [one, other] = [new Visitor(), new Visitor()];
    void visit(one);
    void visit(other);
    one.leave();
    expect(begun[0]!.givenUp.signal.aborted).toBe(false);
    other.leave();
    expect(begun[0]!.givenUp.signal.aborted).toBe(true);
    const next = visit();
    begun[0]!.end(null);
    begun[1]!.end('page');
    expect(await next).toBe('page');
  });
});
