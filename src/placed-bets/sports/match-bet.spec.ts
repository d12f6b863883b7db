import type { BetSystem, BetSystemLine } from '../../core/wire/placed-bet';
import { placedBet, placedLine } from '../testing/records';
import { finalScoreOf } from './final-score';
import { betCodeDemand, canBeRebet, canBeShared, totalOddsOf } from './match-bet';

const score = (type: string, homeTeamScore: string, awayTeamScore: string) => ({ type, homeTeamScore, awayTeamScore });
const halves = [score('Period1', '1', '0'), score('Period2', '1', '1')];

it.each<[string, Partial<BetSystemLine>, ReturnType<typeof finalScoreOf>]>([
  ['adds up the periods', { scores: halves }, { home: 2, away: 1 }],
  ['counts zeros', { scores: [score('Period1', '2', '0')] }, { home: 2, away: 0 }],
  ['shows a match without goals', { scores: [score('Period1', '0', '0')] }, { home: 0, away: 0 }],
  [
    'keeps the penalties apart',
    { scores: [...halves, score('PeriodOvertime1', '0', '1'), score('PeriodPenalties', '4', '3')] },
    { home: 2, away: 2, penalties: '4 - 3' },
  ],
  ['has none for soccer without periods', { homeTeamScore: '2', awayTeamScore: '0' }, null],
  [
    'takes the score of other sports',
    { entryPointId: 103, homeTeamScore: '2', awayTeamScore: '0' },
    { home: 2, away: 0 },
  ],
  ['has none when it cannot be read', { entryPointId: 103, homeTeamScore: '2', awayTeamScore: '-' }, null],
  ['has none while the match may be running', { state: 'Pending', scores: halves }, null],
])('the final score %s', (_, line, expected) => {
  expect(finalScoreOf(placedLine(line))).toEqual(expected);
});

it.each<[Partial<BetSystem>, string | null]>([
  [{ type: 'Multiple', betLines: [1.5, 2, 1.3].map((odds) => placedLine({ odds })) }, '3.90'],
  [{ type: 'Multiple', betLines: [1.005, 1].map((odds) => placedLine({ odds })) }, '1.01'],
  [{ type: 'Simple', betLines: [placedLine()] }, '2.00'],
  [{ type: 'Simple', betLines: [placedLine(), placedLine()] }, null],
  [{ type: 'System', betLines: [placedLine()] }, null],
  [{ type: 'Multiple', betLines: [placedLine(), placedLine({ odds: undefined })] }, null],
])('the total odds of %o are %s', (bet, expected) => {
  expect(totalOddsOf(placedBet(bet))).toBe(expected);
});

describe('what can still be bet', () => {
  const now = new Date('2026-06-14T12:00:00Z');
  const boosted = (...expectedStarts: string[]) => ({
    oddsBoostDetails: expectedStarts.map((expectedStart) => ({
      eventId: 1,
      entryPointId: 101,
      homeTeamName: 'A',
      awayTeamName: 'B',
      expectedStart,
      eventBetTypeName: 'Result',
      eventBetTypeItemName: 'A',
    })),
  });
  const begun = { eventDate: '2026-06-14T12:00:00Z' };
  const ready: Partial<BetSystemLine> = { state: 'Pending' };

  it.each<[string, Partial<BetSystemLine>[], boolean, boolean]>([
    ['a match to come', [ready], true, true],
    ['a match that has begun', [{ ...ready, ...begun }], false, false],
    ['one that has begun and one to come', [{ ...ready, ...begun }, ready], false, true],
    ['a pick made during the match', [{ ...ready, ...begun, preEventOrLive: 'Live' }], true, true],
    ['a decided pick', [{ state: 'Lost' }, ready], false, true],
    ['a boost of which one match has begun', [{ ...ready, ...boosted('2026-06-14T11:59:59Z') }], false, false],
    ['a boost to come', [{ ...ready, ...boosted('2026-06-14T12:00:00Z', '2026-06-14T18:00:00Z') }], true, true],
  ])('%s', (_, lines, isShared, isRebet) => {
    const bet = placedBet({ betLines: lines.map(placedLine) });
    expect([canBeShared(bet, now), canBeRebet(bet, now)]).toEqual([isShared, isRebet]);
  });
});

it('a bet code is asked for with every pick and the boost', () => {
  const betLines = [
    placedLine({ eventBetTypeItemId: 7 }),
    placedLine({ eventBetTypeItemId: undefined, oddsBoostId: 3 }),
  ];
  expect(betCodeDemand(placedBet({ type: 'Multiple', betLines }))).toEqual({
    betCodeRequest: { betSystemId: 48213377, betSystemType: 'Multiple', eventBetTypeItemIds: [7], oddsBoostId: 3 },
    totalOdds: '4.00',
  });
});
