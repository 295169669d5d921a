/*
 * Makes two bindings of one person and one cabin, a single one and a weekly one, and files both
 * under both calendars. It needs a person with the beauty skill, a cabin, a suitable afternoon and
 * a Saturday, and gives an empty tree if one of them is lacking.
 */
import type { Catalogue } from './catalogue';
import type { Dice } from './dice';
import { type Day, localStart } from './time';

type Tree = Record<string, unknown>;

/** Ties who gives the treatments to a cabin: one coming afternoon, and every Saturday. */
export function bindings(
  { staff, resources }: Catalogue,
  days: readonly Day[],
  now: Date,
  author: string,
  dice: Dice,
): Tree {
  const person = staff.find(({ skills }) => skills.includes('beauty'));
  const [cabin] = resources.cabin;
  const afternoon = days.find(
    (day) => day.ahead > 0 && day.open.length > 0 && day.weekDay !== person?.dayOff && day.weekDay !== 'Sa',
  );
  const saturday = days.find(({ weekDay }) => weekDay === 'Sa');
  if (!person || !cabin || !afternoon || !saturday) return {};

  const createdAt = now.getTime() - 2 * 86_400_000;
  const shared = { calendars: `${person.calendarId},${cabin}`, services: '', createdBy: author, removedFrom: '' };
  // Minutes count from midnight: 840 is 14:00, and 240 more end at 18:00.
  const single = {
    [dice.pushId(createdAt)]: {
      ...shared,
      start: localStart(afternoon.date, 840),
      startTime: 840,
      duration: 240,
      createdAt,
      updatedAt: createdAt,
    },
  };
  // From 540, which is 9:00, for 180 minutes until noon.
  const weekly = {
    [dice.pushId(createdAt + 1)]: {
      ...shared,
      duration: 180,
      rrule: { freq: 'WEEKLY', byDay: 'SA', dtStart: localStart(saturday.date, 540) },
    },
  };
  // Two calendars times two kinds make four paths.
  return Object.fromEntries(
    [person.calendarId, cabin].flatMap((calendarId) => [
      [`calendar_bindings/${calendarId}`, single],
      [`calendar_recurring_bindings/${calendarId}`, weekly],
    ]),
  );
}
