import { Router } from 'express';
import { BetState, TicketState } from '../../../src/core/wire/enumerations.ts';
import type { TicketCheckResult } from '../../../src/core/wire/placed-bet.ts';
import type { PlacedBet } from '../../bets/placed-bet.ts';
import type { PlatformCore } from '../../core/family.ts';
import { betsAtCounter } from '../../past/counter.ts';
import type { PastWriter } from '../../past/past-writer.ts';
import { Query } from '../catalogue/queries.ts';

type Write = (past: PastWriter, daysAgo: number) => void;

const won: Write = (past, daysAgo) => past.bet(daysAgo, 10, ['Won', 'Won']);
const partlyWon: Write = (past, daysAgo) => past.bet(daysAgo, 4, ['Won', 'Won', 'Lost'], { k: 2 });
const partlyLost: Write = (past, daysAgo) =>
  past.bet(daysAgo, 4, ['Won', 'Lost', 'Lost', 'Lost', 'Lost', 'Lost'], { k: 1 });
const refunded: Write = (past, daysAgo) => past.bet(daysAgo, 10, ['Refunded']);

/** One ticket for each state. The documentation lists them with their PIN codes. */
const TICKETS: readonly (readonly [state: TicketState, write: Write])[] = [
  [TicketState.Pending, (past, daysAgo) => past.bet(daysAgo, 5, ['Pending', 'Pending'])],
  [TicketState.Won, won],
  [TicketState.WonPaid, won],
  [TicketState.WonExpired, won],
  [TicketState.WonExpiredProcessed, won],
  [TicketState.PartialWon, partlyWon],
  [TicketState.PartialWonPaid, partlyWon],
  [TicketState.PartialLost, partlyLost],
  [TicketState.PartialLostPaid, partlyLost],
  [TicketState.Lost, (past, daysAgo) => past.bet(daysAgo, 5, ['Lost'])],
  [TicketState.Refunded, refunded],
  [TicketState.RefundedPaid, refunded],
  [TicketState.RefundExpired, refunded],
  [TicketState.RefundExpiredProcessed, refunded],
  [TicketState.Cancelled, (past, daysAgo) => past.bet(daysAgo, 10, ['Refunded'], { state: BetState.Cancelled })],
  [TicketState.CashedOut, (past, daysAgo) => past.bet(daysAgo, 10, ['Lost'], { cashedOut: 7.4 })],
];
const FIRST_NUMBER = 10_020_001;
const FIRST_PIN = 4001;

/** Checks a ticket from a shop by its number and PIN code. An empty answer says that there is none. */
export function tickets(core: PlatformCore): { routes: Router; reset(): void } {
  let bets: PlacedBet[] | undefined;
  const routes = Router();
  routes.post('/ticket', (request, response) => {
    const { ticketNumber, pinCode } = request.body as Record<string, unknown>;
    const place = Number(ticketNumber) - FIRST_NUMBER;
    const ticket = TICKETS[place];
    if (!ticket || Number(pinCode) !== FIRST_PIN + place) return void response.status(204).end();
    const { clock, operator } = core;
    bets ??= betsAtCounter(core, (past) => TICKETS.forEach(([, write], index) => write(past, 3 + index / 4)));
    const bet = bets[place]!;
    bet.end ??= bet.endNow(clock.now());
    const reader = { operator: operator.configuration, language: new Query(request).language };
    const state = ticket[0] === TicketState.Pending ? (bet.end?.state ?? ticket[0]) : ticket[0];
    response.json({ state, betSystems: [bet.record(reader)] } satisfies TicketCheckResult);
  });
  return { routes, reset: () => (bets = undefined) };
}
