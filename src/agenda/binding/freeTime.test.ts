import { expect, it } from 'vitest';
import type { HourRange } from '../../calendar/openingHours';
import { minutesFromTimeString as at } from '../../helpers/time';
import { firstFreeRange } from './freeTime';

const open: readonly HourRange[] = [
  [at('09:00'), at('12:00')],
  [at('14:00'), at('19:00')],
];

it.each<[string, readonly HourRange[], readonly [string, string][], [string, string]]>([
  ['the opening hours of an empty day', open, [], ['09:00', '19:00']],
  ['the whole of a day without hours', [], [], ['00:00', '23:59']],
  ['what follows a binding', open, [['09:00', '11:00']], ['11:00', '19:00']],
  [
    'the hours between two',
    open,
    [
      ['15:00', '16:00'],
      ['09:00', '11:00'],
    ],
    ['11:00', '15:00'],
  ],
  [
    'only until midday when the next begins in the break',
    open,
    [
      ['09:00', '11:00'],
      ['12:30', '15:00'],
    ],
    ['11:00', '12:00'],
  ],
  ['the afternoon after a binding that ends at midday', open, [['09:00', '12:00']], ['14:00', '19:00']],
  ['what lies before the first', open, [['10:00', '12:00']], ['09:00', '10:00']],
  ['only until midday when the first begins in the break', open, [['12:30', '15:00']], ['09:00', '12:00']],
])('proposes %s', (_, hours, bindings, expected) => {
  const taken = bindings.map(([from, to]) => ({ startTime: at(from), duration: at(to) - at(from) }));
  expect(firstFreeRange(hours, taken)).toEqual(expected.map(at));
});
