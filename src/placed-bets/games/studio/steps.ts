import type { InstantGameHistoryEntry } from '../../../core/wire/account-history';
import { readRound, recordsOf } from '../read-round';

/** What a step has come to; empty when nobody knows. */
export type Step = 'diamond' | 'bomb' | 'goal' | 'save' | 'cashout' | '';

/** The steps of a round. Only its last one can have failed. */
export function readSteps({ instantGameName, state, result }: InstantGameHistoryEntry): Step[] {
  const isShooting = instantGameName === 'PenaltyShoot';
  const round = readRound<{ selection: { action?: string }[] }>(result);
  if (isShooting && round && !Array.isArray(round.selection)) return ['save'];
  const [hit, miss]: Step[] = isShooting ? ['goal', 'save'] : ['diamond', 'bomb'];
  const steps = recordsOf(round?.selection);
  return steps.map(({ action }, place): Step => {
    if (action === 'CashOut') return 'cashout';
    if (action !== 'Pick') return '';
    if (place < steps.length - 1 || (isShooting && state === 'Won')) return hit ?? '';
    return state === 'Lost' ? (miss ?? '') : '';
  });
}
