/** Pages are fast enough while they take less than this share of the longest time. */
const FAST = 1 / 3;

/**
 * How many pages are rendered at once. One processor renders them all, so each more makes the others later, and those
 * who only want a file wait too. How many it can take depends on the machine, the pages and the platform: while they
 * are fast one more is let in now and then, and each slow one closes a part of the places. So does one that has failed:
 * a platform that comes back is slow at first, and a few pages at once are rendered where many would all be too late.
 * One that fails again closes none: a few broken addresses would take the places of all others.
 */
export class RenderingPlaces {
  private readonly most: number;
  private readonly slow: number;
  private open: number;
  private taken = 0;

  constructor(most: number, longestRendering: number) {
    this.most = most;
    this.slow = longestRendering * FAST;
    this.open = most;
  }

  take(): boolean {
    if (this.taken >= Math.floor(this.open)) return false;
    this.taken++;
    return true;
  }

  /** `time` is how long the page took, in milliseconds. One that has failed took forever, and null when it did before. */
  giveBack(time: number | null): void {
    this.taken--;
    if (time === null) return;
    this.open = time > this.slow ? Math.max(this.open * 0.8, 1) : Math.min(this.open + 0.2, this.most);
  }
}
