import { phaseOf, scoreAt } from './round-course';

it.each([
  [-0.4, 'coming', 0],
  [0, 'live', 0],
  [30, 'live', 41],
  [64.9, 'live', 89],
  [65, 'results', 90],
  [75.5, 'results', 90],
  [76, 'over', 90],
  [1200, 'over', 90],
])('%s seconds after its start a round is %s, in minute %s', (seconds, phase, minute) => {
  const now = 1_800_000_000_000;
  expect(phaseOf(now - seconds * 1000, now)).toMatchObject({ phase, minute });
});

it('the score is that of the last goal, whenever somebody looks', () => {
  const goals = [
    { minute: 12, homeScore: 1, awayScore: 0 },
    { minute: 30, homeScore: 1, awayScore: 1 },
  ];
  expect([11, 12, 29, 30, 90].map((minute) => scoreAt(goals, minute).join('-'))).toEqual([
    '0-0',
    '1-0',
    '1-0',
    '1-1',
    '1-1',
  ]);
});
