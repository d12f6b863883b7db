import { Router } from 'express';
import type { RebetLineInformation } from '../../../src/core/wire/betting.ts';
import { manualOddsBoosts, oddsBoosts } from '../../world/boosts.ts';
import type { MatchBook } from '../../world/match-book.ts';
import { Query } from '../catalogue/queries.ts';
import { findOffer } from '../../products/sports/offer.ts';

/** Which picks of an earlier bet can be had again, and at which odds. */
export function rebet(book: MatchBook): Router {
  const routes = Router();
  routes.get('/rebet', (request, response) => {
    const answer = new Query(request).numbers('eventBetTypeItemIds').flatMap((pickId): RebetLineInformation[] => {
      const offer = findOffer(book, pickId);
      if (typeof offer === 'string') return [];
      const { market, item } = offer;
      return [
        {
          eventBetTypeItemId: item.id,
          eventBetTypeId: market.id,
          newOdds: item.odds,
          eventBetTypeBaseAmount: market.baseAmount,
          eventBetTypeMaximumAmount: market.maximumAmount,
          eventBetTypeMinimumAmountIncrement: market.minimumAmountIncrement,
        },
      ];
    });
    response.json(answer);
  });
  routes.get('/oddsboost-rebet', (request, response) => {
    const query = new Query(request);
    const ids = query.numbers('oddsBoostIds');
    const offered = oddsBoosts(book, query.language).filter(({ id }) => ids.includes(id));
    response.json(offered.map((oddsBoost) => ({ oddsBoost })));
  });
  routes.get('/manualoddsboost-rebet', (request, response) => {
    const query = new Query(request);
    const ids = query.numbers('manualOddsBoostIds');
    const offered = manualOddsBoosts(book, query.language).filter(({ id }) => ids.includes(id));
    response.json(offered.map((manualOddsBoost) => ({ manualOddsBoost })));
  });
  return routes;
}
