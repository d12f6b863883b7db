import { Router } from 'express';
import type { PointsOfSale } from '../../../../src/core/wire/points-of-sale.ts';
import type { Operator } from '../../../core/operator.ts';
import { drawPlan, type NamedStreet } from './plan.ts';
import { spotAt } from './projection.ts';

const TILE = 256;
const HIGHEST_ZOOM = 19;
const PICTURE = { width: 935, height: 490, zoom: 12 };

/** Stands in for a server of maps: tiles by zoom, column and row, and one picture around the first shop. */
export function mapTiles(operator: Operator): Router {
  const { points } = operator.readJson<PointsOfSale>('lf', 'points-of-sale.json');
  const streets: NamedStreet[] = points.map(({ address, latitude, longitude }) => {
    const [street = '', town = ''] = address.split('\n');
    return {
      name: street.replace(/\s*\d+\w*$/, ''),
      town: town.replace(/^\d+\s*/, ''),
      at: spotAt(latitude, longitude),
    };
  });
  const routes = Router();
  routes.get('/:zoom/:column/:row.svg', ({ params }, response, next) => {
    const [zoom, column, row] = [params.zoom, params.column, params.row].map(Number) as [number, number, number];
    if (![zoom, column, row].every(Number.isInteger) || zoom < 0 || zoom > HIGHEST_ZOOM) return next();
    const corner = { x: column / 2 ** zoom, y: row / 2 ** zoom };
    const frame = { corner, width: TILE, height: TILE, scale: TILE * 2 ** zoom };
    response.set('Cache-Control', 'public, max-age=86400').type('svg').send(drawPlan(frame, streets));
  });
  routes.get('/picture.svg', (_request, response) => {
    const scale = TILE * 2 ** PICTURE.zoom;
    const { x, y } = streets[0]!.at;
    const corner = { x: x - PICTURE.width / 2 / scale, y: y - PICTURE.height / 2 / scale };
    response.type('svg').send(drawPlan({ ...PICTURE, corner, scale }, streets));
  });
  return routes;
}
