import { roundHalfEven } from '../../../src/core/money/rounding.ts';

import { BetCategoryType, type BetSystemType, EventType } from '../../../src/core/wire/enumerations.ts';
import type { BetSystem, BetSystemLine } from '../../../src/core/wire/placed-bet.ts';

const HOUR = 3_600_000;

type Pick = [
  home: string,
  away: string,
  score: string,
  competition: string,
  market: string,
  pick: string,
  odds: number,
];

/** What the notice after a login shows: a single, a multiple with more lines than it first unfolds, and a system. */
export function wonBets(now: number): BetSystem[] {
  return [
    bet(now - 70 * HOUR, 'Simple', 10, [
      ['Kingsmere', 'Port Aster', '2-1', 'Premier Division', 'Match result', 'Kingsmere', 1.85],
    ]),
    bet(now - 52 * HOUR, 'Multiple', 5, [
      ['Real Valdoro', 'Atlético Miras', '1-0', 'Liga Primera', 'Match result', 'Real Valdoro', 2.3],
      ['Torrevella', 'Deportivo Luna', '3-1', 'Liga Primera', 'Match result', 'Torrevella', 1.35],
      ['Borgo Antico', 'Calcio Merano', '1-1', 'Serie Prima', 'Double chance', 'Borgo Antico or draw', 1.32],
      ['Alder Town', 'Northgate United', '2-2', 'Premier Division', 'Total goals', 'Over 2.5', 1.38],
    ]),
    bet(now - 30 * HOUR, 'System', 2, [
      ['SV Rotenfels', 'Eintracht Harz', '0-2', 'Erste Liga', 'Match result', 'Eintracht Harz', 1.8],
      ['Kingsmere', 'Alder Town', '4-1', 'Premier Division', 'Total goals', 'Over 2.5', 1.9],
      ['Calcio Merano', 'Borgo Antico', '0-0', 'Serie Prima', 'Match result', 'Draw', 3.3],
    ]),
  ];
}

function bet(placed: number, type: BetSystemType, stake: number, picks: Pick[]): BetSystem {
  const odds = picks.map((pick) => pick[6]);
  const pairs = odds.flatMap((one, index) => odds.slice(index + 1).map((other) => one * other));
  const system = type === 'System';
  const winningOdds = system ? pairs.reduce((sum, pair) => sum + pair, 0) : odds.reduce((all, one) => all * one, 1);
  return {
    id: Math.floor(placed / 1000),
    type,
    betCategory: BetCategoryType.SportsFixedOdds,
    betDate: new Date(placed).toISOString(),
    state: 'Won',
    ...(system ? { k: 2, n: picks.length } : {}),
    systemStake: stake,
    totalStake: system ? stake * pairs.length : stake,
    earning: roundHalfEven(stake * winningOdds, 2),
    betLines: picks.map((pick, index) => line(pick, placed + 2 * HOUR, placed / 1000 + index)),
  };
}

function line([home, away, score, competition, market, pick, odds]: Pick, start: number, id: number): BetSystemLine {
  const [homeTeamScore, awayTeamScore] = score.split('-');
  return {
    state: 'Won',
    eventId: Math.floor(id),
    eventBetTypeItemId: Math.floor(id) * 10,
    displayId: Math.floor(id) % 10_000,
    eventName: `${home} - ${away}`,
    eventDate: new Date(start).toISOString(),
    eventType: EventType.Match,
    entryPointId: 101,
    homeTeamName: home,
    awayTeamName: away,
    categories: [competition],
    eventBetTypeName: market,
    selectionName: pick,
    selectionType: 10001,
    odds,
    preEventOrLive: 'PreEvent',
    isLive: true,
    scores: [],
    homeTeamScore,
    awayTeamScore,
  };
}
