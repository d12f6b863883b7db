import { readData } from '../../world/data.ts';
import type { Text } from '../../world/text.ts';

interface EntryPointPlan {
  id: number;
  name: Text;
}

const DRAW_GAMES_ROOT = 4;
const VIRTUAL_ROOT = 5;

/** The products beside the sports: each draws or plays again within minutes, so there is always something on offer. */
export const OTHER_ENTRY_POINTS = [
  ...readData<{ entryPoints: EntryPointPlan[] }>('draws').entryPoints.map((one) => ({
    ...one,
    parent: DRAW_GAMES_ROOT,
  })),
  ...readData<{ entryPoints: EntryPointPlan[] }>('virtual').entryPoints.map((one) => ({
    ...one,
    parent: VIRTUAL_ROOT,
  })),
].map(({ id, name, parent }) => ({ id, name, parent, eventsCount: 1 }));
