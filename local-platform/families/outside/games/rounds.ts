import type { InstantGame } from '../../../../src/core/wire/catalogue.ts';
import { toUnits } from '../../../bets/units.ts';
import { ApiFailure } from '../../../core/api-failure.ts';
import type { PlatformCore } from '../../../core/family.ts';
import { refusalOfRound } from '../../../games/refusal.ts';
import { bookRound } from '../../../games/rounds.ts';
import type { Seats } from '../../../games/seats.ts';
import { readData } from '../../../world/data.ts';
import { draw, pick, type Random } from '../../../world/random.ts';

/** What each game pays, times the stake, and how its company tells of a round. */
interface OutsideGame {
  times: number;
  tell?: (won: boolean, random: Random) => { selection: unknown; result: unknown };
}

const RETURNS = 0.92;
const STEPS = ['Pick', 'Pick', 'CashOut'].map((action) => ({ action }));

const GAMES: Readonly<Record<string, OutsideGame>> = {
  diamondrush: {
    times: 2,
    tell: (won) => ({ selection: { minesNumber: 3 }, result: { selection: won ? STEPS : STEPS.slice(0, 2) } }),
  },
  luckydolphin: {
    times: 2.5,
    tell: (won) => ({ selection: { pickNumber: 1, multiplier: 2.5 }, result: { selection: won ? [1, 2] : [2, 3] } }),
  },
  lostpyramid: {
    times: 3,
    tell: (won) => ({
      selection: { pickNumber: 2, multiplier: 3 },
      result: { selection: won ? [2, 1, 3] : [1, 3, 2] },
    }),
  },
  keno: {
    times: 5,
    tell: (won, random) => {
      const balls = Array.from({ length: 80 }, (_one, index) => index + 1);
      const winningItems = draw(random, balls, 5);
      const missed = balls.filter((ball) => !winningItems.includes(ball));
      const numbers = won ? winningItems.slice(0, 3) : [pick(random, winningItems), ...draw(random, missed, 2)];
      return { selection: { numbers }, result: { winningItems } };
    },
  },
  'golden-orchard': { times: 4 },
  'lantern-table': { times: 2 },
};

export const STAKES = [1, 2, 5];

export const outsideGames = readData<{ games: Omit<InstantGame, 'id' | 'imageUrl'>[] }>('games').games.filter(
  ({ provider }) => provider !== 'Internal',
);

export interface RoundOrder {
  game: string;
  stake: number;
  /** The token of the customer who pays. Without one it is a demo. */
  seat?: string | null;
}

/** Draws a round of another company, which takes and pays the money through the platform. */
export function playOutside(core: PlatformCore, seats: Seats, { game: url, stake, seat }: RoundOrder) {
  const game = outsideGames.find((one) => one.url === url);
  const rules = GAMES[url];
  if (!game || !rules || !STAKES.includes(stake)) throw new ApiFailure(400, 0);
  const won = Math.random() < RETURNS / rules.times;
  const { numberOfDecimals: decimals } = core.operator.configuration.currency;
  const paidAmount = won ? toUnits(stake * rules.times, decimals) / 10 ** decimals : 0;
  if (!seat) return { paidAmount };
  const account = seats.accountOf(seat);
  if (!account) throw new ApiFailure(401);
  const refusal = refusalOfRound(core, account, stake);
  if (refusal !== undefined) throw new ApiFailure(400, refusal);
  const { selection = {}, result } = rules.tell?.(won, Math.random) ?? {};
  const { name: instantGameName, provider } = game;
  const at = core.clock.now();
  bookRound(account, { instantGameName, provider, totalStake: stake, earning: paidAmount, selection, result, at });
  return { paidAmount };
}
