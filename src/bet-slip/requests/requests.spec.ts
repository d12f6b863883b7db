import { HttpErrorResponse } from '@angular/common/http';
import type { BetSystem } from '../../core/wire/placed-bet';
import type { BetSlipMode } from '../model/bet-slip-mode';
import { stakesOf } from '../pricing/stakes';
import { settle } from '../state/settle';
import { emptySlip } from '../state/slip';
import { operatorOf, pickOf } from '../testing/records';
import { stakeOf } from './bet-codes.service';
import { buildPlaceBetRequest } from './place-bet-request';
import { isUnclear, readRequestFailure, withStakeFailure } from './request-failure';
import { findSentBet, type PendingBet } from './sent-bet';

const SENT_AT = Date.parse('2026-05-01T12:00:00Z');

function sentBet(mode: BetSlipMode, stakes: number[]): PendingBet {
  const lines = [1, 2, 3, 4].slice(0, mode === 'Simple' ? stakes.length : 4).map((id) => pickOf(id, 2));
  const draft = { ...emptySlip('SportsFixedOdds'), mode, lines, values: stakesOf(...stakes) };
  const { amounts } = settle(draft, { operator: operatorOf(), customer: null });
  const slip = {
    betCategory: draft.category,
    betLines: lines,
    betSlipMode: mode,
    amounts,
    instantGameTransactions: [],
  };
  return { customerId: 7, press: 'press', sentAt: SENT_AT, slip, acceptOddsChange: false, betCode: null };
}

it('a system is sent with a stake for each size, and every bet to the cent', () => {
  const { slip } = sentBet('Systems', [0, 2, 1, 0]);
  const { betSystems } = buildPlaceBetRequest(slip.betLines, 'Systems', slip.amounts);
  expect(betSystems).toEqual([
    { k: 3, n: 4, betLineNumbers: [1, 2, 3, 4], systemStake: 2, totalStake: 8, isFreeBet: false },
    { k: 2, n: 4, betLineNumbers: [1, 2, 3, 4], systemStake: 1, totalStake: 6, isFreeBet: false },
  ]);
  const simple = sentBet('Simple', [2.456, 3]).slip;
  const { betLines } = buildPlaceBetRequest(simple.betLines, 'Simple', simple.amounts);
  expect(betLines.map(({ number, stake }) => [number, stake])).toEqual([
    [1, 2.46],
    [2, 3],
  ]);
});

describe('a failed answer', () => {
  const failure = (status: number, error: unknown) => new HttpErrorResponse({ status, error });
  it.each<[HttpErrorResponse, boolean, number | null]>([
    [failure(0, null), true, null],
    [failure(500, { code: 10 }), true, 10],
    [failure(502, '<html>'), true, null],
    [failure(404, '<html>'), true, null],
    [failure(400, { code: 10 }), false, 10],
    [failure(429, null), false, 1001],
    [failure(429, { code: 10 }), false, 10],
    [failure(401, null), false, 401],
  ])('%o may hide a placed bet: %s', (answer, unclear, code) => {
    expect([isUnclear(answer), readRequestFailure(answer).failure]).toEqual([unclear, code]);
  });

  it('of a bet code names the stake that would do', () => {
    const refused = (reason: unknown) =>
      withStakeFailure(readRequestFailure(failure(400, { code: 15, additionalData: { 1: [], 3: [reason] } })));
    expect(refused({ failure: 'IncompatibleStake', data: 4 })).toEqual(
      expect.objectContaining({ failure: 1000, data: 4 }),
    );
    expect(refused({ failure: 'StakeError' }).failure).toBe(2);
    expect(refused({ failure: 'TooLate' }).betLinesFailures).toEqual([{ number: 3, reason: [{ failure: 'TooLate' }] }]);
  });
});

describe('a lost bet is found', () => {
  const placed = (id: number, items: number[], changes: Partial<BetSystem> = {}) =>
    ({
      id,
      type: 'Multiple',
      betDate: '2026-05-01T12:00:01Z',
      totalStake: 9,
      bettingTaxAmount: 1,
      maxPayout: 160,
      betLines: items.map((eventBetTypeItemId) => ({ eventBetTypeItemId })),
      ...changes,
    }) as BetSystem;
  const all = [400, 200, 300, 100];
  it.each<[string, PendingBet, BetSystem[], number[] | undefined]>([
    ['by its picks and what was paid', sentBet('Multiple', [10]), [placed(5, [100]), placed(6, all)], [6]],
    [
      'not in an older one',
      sentBet('Multiple', [10]),
      [placed(6, all, { betDate: '2026-05-01T11:00:00Z' })],
      undefined,
    ],
    ['not in one that was answered', sentBet('Multiple', [10]), [placed(1, all)], undefined],
    ['not in one with another stake', sentBet('Multiple', [20]), [placed(6, all)], undefined],
    [
      'as each of its singles',
      sentBet('Simple', [10, 10]),
      [placed(8, [200], { type: 'Simple' }), placed(7, [100], { type: 'Simple' })],
      [7, 8],
    ],
    ['by the size of its system', sentBet('Systems', [0, 2, 0, 0]), [placed(9, all, { type: 'System', k: 3 })], [9]],
  ])('%s', (_, bet, history, ids) => {
    expect(findSentBet(bet, history, new Set([1]))?.betSystemsIds).toEqual(ids);
  });
});

it('a repeated system shares its tax among its combinations', () => {
  const bet = { systemStake: 0.9, totalStake: 3.6, bettingTaxAmount: 0.4, n: 4, k: 3 } as BetSystem;
  expect([stakeOf(bet, 4), stakeOf(bet, 3)]).toEqual([
    { stake: 1, system: 1 },
    { stake: 1, system: undefined },
  ]);
});
