import { Router } from 'express';
import type { InstantGameTransactionRequest, RondivoTransactionUpdateRequest } from '../../../src/core/wire/betting.ts';
import type { Family, PlatformCore } from '../../core/family.ts';
import type { Seats } from '../../games/seats.ts';
import { Table } from './table.ts';

/** How long the game studio knows a customer, in seconds. */
const STUDIO_TOKEN = 300;

/** Rounds of the platform's own games, which need no bet slip. */
export function instantGameRounds(core: PlatformCore, seats: Seats): Family {
  const table = new Table(core);
  const routes = Router();
  routes.post('/instantgames/create-transaction', (request, response) => {
    response.json(table.play(request, request.body as InstantGameTransactionRequest));
  });
  routes.post('/instantgames/update-rondivo-transaction', (request, response) => {
    const { id, doubleOrQuit } = request.body as RondivoTransactionUpdateRequest;
    response.json({ instantGameTransaction: table.decide(core.customers.from(request), id, doubleOrQuit) });
  });
  routes.get('/insagames/token', (request, response) => {
    response.json({ token: seats.give(core.customers.from(request), STUDIO_TOKEN), expiresIn: STUDIO_TOKEN });
  });

  const controls = Router();
  controls.put('/games/:name', (request, response) => {
    table.prepare(request.params.name, request.body as { drawn?: number; doubled?: boolean });
    response.json({});
  });
  return { base: 'betting', routes, controls, reset: () => [table, seats].forEach((part) => part.reset()) };
}
