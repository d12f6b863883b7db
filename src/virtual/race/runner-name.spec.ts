import type { EventBetTypeItem } from '../../core/wire/catalogue';
import type { EventType } from '../../core/wire/enumerations';
import { withRunnerName } from './runner-name';

it.each<[EventType, Partial<EventBetTypeItem>, expected: string | null]>([
  ['Race', { shortName: '3', longName: 'Static' }, '3 Static'],
  ['Race', { shortName: '3', longName: null! }, '3 Otter'],
  ['Race', { shortName: '3', longName: '3. Static' }, '3. Static'],
  ['Race', { shortName: '3', longName: '30 Knots' }, '3 30 Knots'],
  ['Race', { shortName: 'Odd', longName: 'Odd number' }, 'Odd number'],
  ['Race', { shortName: '9', longName: null! }, null],
  ['Match', { shortName: '1', longName: 'Alderwick' }, 'Alderwick'],
])('in a %s, %o goes on the slip as %s', (eventType, item, expected) => {
  const runners = [{ id: 1, number: 3, name: 'Otter' }];
  expect(withRunnerName({ eventType, runners }, item as EventBetTypeItem).longName).toBe(expected);
});
