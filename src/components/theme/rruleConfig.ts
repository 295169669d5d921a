import { OrderedMap } from 'immutable';
import type { DateTime } from 'luxon';

interface Labelled {
  readonly label: string;
}

const labelled = (entries: readonly (readonly [string, string])[]): OrderedMap<string, Labelled> =>
  OrderedMap(entries.map(([key, label]): [string, Labelled] => [key, { label }]));

const SUNDAY_FIRST = ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA'] as const;

export const rruleConfig = {
  frequencies: OrderedMap<string, { readonly name: string }>([
    ['DAILY', { name: 'days' }],
    ['WEEKLY', { name: 'weeks' }],
    ['MONTHLY', { name: 'months' }],
    ['YEARLY', { name: 'years' }],
  ]),
  weekDays: labelled(['Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa', 'Su'].map((day) => [day.toUpperCase(), day])),
  monthDays: labelled(Array.from({ length: 31 }, (_, index) => [`${index + 1}`, `${index + 1}`])),
  months: labelled(
    ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'].map((month, index) => [
      `${index + 1}`,
      month,
    ]),
  ),
  setPos: labelled([
    ['1', 'first'],
    ['2', 'second'],
    ['3', 'third'],
    ['4', 'fourth'],
    ['5', 'fifth'],
    ['-1', 'last'],
  ]),
  setPosUnit: labelled([
    ['MO', 'monday'],
    ['TU', 'tuesday'],
    ['WE', 'wednesday'],
    ['TH', 'thursday'],
    ['FR', 'friday'],
    ['SA', 'saturday'],
    ['SU', 'sunday'],
    ['MO,TU,WE,TH,FR,SA,SU', 'day'],
    ['MO,TU,WE,TH,FR', 'week_day'],
    ['SA,SU', 'week_end_day'],
  ]),
  /** The rule that a new recurrence starts from: every week on the day of the given date. */
  defaultRrule: (date: DateTime) => ({
    freq: 'WEEKLY',
    interval: 1,
    until: undefined,
    count: undefined,
    byDay: SUNDAY_FIRST.slice(date.weekday % 7, (date.weekday % 7) + 1),
  }),
};
