import { EventType } from '../../core/wire/enumerations';
import type { BetLine } from '../model/bet-line';

export type LineKind = 'match' | 'race' | 'pool' | 'draw' | 'numbers' | 'boost' | 'offer';

const KINDS: Partial<Record<EventType, LineKind>> = {
  [EventType.Race]: 'race',
  [EventType.VirtualRace]: 'race',
  [EventType.HorseRace]: 'pool',
  [EventType.DrawGame]: 'draw',
  [EventType.NumbersGame]: 'numbers',
};

/** Which view shows the line. */
export function kindOf({ oddsBoost, manualOddsBoost, eventType }: BetLine): LineKind {
  if (oddsBoost) return 'boost';
  if (manualOddsBoost) return 'offer';
  return (eventType !== undefined && KINDS[eventType]) || 'match';
}
