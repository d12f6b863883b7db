import assert from 'node:assert/strict';
import { test } from 'node:test';
import { drawPlan } from './plan.ts';
import { spotAt } from './projection.ts';

const street = { name: 'Rue du Merle-Siffleur', town: 'Ixelles', at: spotAt(50.83294, 4.36752) };

/** Where the lines of a tile leave it at the side. */
function crossings(column: number, row: number, side: number): string[] {
  const zoom = 16;
  const corner = { x: column / 2 ** zoom, y: row / 2 ** zoom };
  const plan = drawPlan({ corner, width: 256, height: 256, scale: 256 * 2 ** zoom }, []);
  return [...plan.matchAll(new RegExp(`[ML]${side} (-?[\\d.]+)`, 'g'))]
    .map(([, y]) => y!)
    .filter((y) => +y > 0 && +y < 256);
}

test('streets go on from one tile to the next', () => {
  const [column, row] = [33563, 21984];
  assert.ok(crossings(column, row, 256).length > 0);
  assert.deepEqual(crossings(column, row, 256), crossings(column + 1, row, 0));
});

test('a shop stands on the street of its address', () => {
  const zoom = 16;
  const scale = 256 * 2 ** zoom;
  const corner = { x: street.at.x - 100 / scale, y: street.at.y - 50 / scale };
  const plan = drawPlan({ corner, width: 256, height: 256, scale }, [street]);
  assert.match(plan, /translate\(100 50\).*Rue du Merle-Siffleur/);
  assert.ok(plan.length < 15_000);
});
