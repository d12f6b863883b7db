import { goalsOutlook } from './goals-outlook.ts';
import type { Outlook } from './outlook.ts';
import { pointsOutlook } from './points-outlook.ts';
import { setsOutlook } from './sets-outlook.ts';
import type { Situation } from './situation.ts';

const OUTLOOKS = { goals: goalsOutlook, points: pointsOutlook, sets: setsOutlook };

export function outlookOn(situation: Situation): Outlook {
  return OUTLOOKS[situation.league.model.kind](situation);
}
