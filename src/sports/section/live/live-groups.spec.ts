import type { EntryPoint, Event } from '../../../core/wire/catalogue';
import { liveGroups, liveTabs } from './live-groups';

const match = (id: number, entryPointId: number, categoryPath: string, entryPointDisplayPriority: number) =>
  ({ id, entryPointId, categoryPath, entryPointDisplayPriority, categories: [categoryPath] }) as Event;
const events = [
  match(1, 103, '/103/1', 2),
  match(2, 101, '/101/9', 1),
  match(3, 101, '/101/4', 1),
  match(4, 101, '/101/9', 1),
];

it('groups what is played by competition, the first sports first', () => {
  const groups = liveGroups(events).map(({ categoryPath, events }) => [categoryPath, ...events.map(({ id }) => id)]);
  expect(groups).toEqual([
    ['/101/9', 2, 4],
    ['/101/4', 3],
    ['/103/1', 1],
  ]);
});

it('has a tab for each sport that is played now, in the order of the catalogue', () => {
  const sports = [103, 102, 101].map((id) => ({ id }) as EntryPoint);
  expect(liveTabs(sports, events).map(({ category, liveCount }) => [category.id, liveCount])).toEqual([
    [103, 1],
    [101, 3],
  ]);
});
