import { ageOn, readCalendarDay, toUtcMidnight } from './calendar-day';

it.each([
  [{ day: 29, month: 2, year: 2000 }, '2000-02-29T00:00:00.000Z'],
  [{ day: 1, month: 1, year: 1950 }, '1950-01-01T00:00:00.000Z'],
  [{ day: 31, month: 2, year: 1990 }, null],
  [{ day: 29, month: 2, year: 1900 }, null],
  [{ day: 1, month: 13, year: 1990 }, null],
  [{ day: 0, month: 1, year: 1990 }, null],
  [{ day: 1, month: 1, year: 90 }, null],
])('%o is sent as %s', (day, text) => {
  expect(toUtcMidnight(day)).toBe(text);
});

it.each([
  ['2000-03-01T00:00:00.000Z', { day: 1, month: 3, year: 2000 }],
  // The midnight of a device in New York, and of one in Auckland.
  ['2000-03-01T05:00:00.000Z', { day: 1, month: 3, year: 2000 }],
  ['2000-07-31T12:00:00.000Z', { day: 1, month: 8, year: 2000 }],
  ['yesterday', null],
  [undefined, null],
])('%s is read as %o', (text, day) => {
  expect(readCalendarDay(text)).toEqual(day);
});

it('somebody is a year older on the birthday, and not a day before', () => {
  const birth = { day: 2, month: 3, year: 2000 };
  const ages = [1, 2, 3].map((day) => ageOn({ day, month: 3, year: 2018 }, birth));
  expect(ages).toEqual([17, 18, 18]);
});
