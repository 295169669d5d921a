import { Map } from 'immutable';
import { expect, it } from 'vitest';
import type { CalendarType } from '../../core/business/calendars';
import type { Formula } from '../../core/business/records';
import { France } from '../../helpers/countries';
import { parseDate } from '../../helpers/dates';
import { PAUSE, type StepRecord } from '../steps/records';
import { firstError } from './checks';
import { newVisit } from './formState';

const anybody = { xor: { qty: 1, from: ['lea', 'max'] } };
const calendarTypes = Map<string, CalendarType>({ lea: 'people', max: 'people', cabin: 'resources' });
const visit = newVisit({ start: parseDate('2027-03-05 10:00', 'isoMinute'), calendarId: '', defaultCountry: France });

const pauseIn = (pauseCalendars: string[] | null) => ({ service: PAUSE, duration: 30, calendars: [], pauseCalendars });

const errorOf = (formula: Formula | undefined, booked: readonly string[], chosen: Partial<StepRecord>) => {
  const step = { id: 'a', service: 'care', duration: 30, calendars: booked };
  return firstError(
    { ...visit, steps: [{ ...step, ...chosen }] },
    {
      services: Map({ care: { formula }, other: { formula } }),
      calendarTypes,
      asksMore: false,
      needsBirthday: false,
      isOccurrence: false,
      booked: [step],
    },
  );
};

it.each<[string, Formula | undefined, string[], Partial<StepRecord>, boolean]>([
  ['lost its cabin', anybody, ['lea', 'cabin'], {}, true],
  ['lost its cabin, and a colleague does it', anybody, ['lea', 'cabin'], { calendars: ['cabin', 'max'] }, true],
  ['lost everybody who can do it', undefined, ['lea'], {}, true],
  ['lost everybody but its cabin', 'cabin', ['lea', 'cabin'], {}, true],
  ['lost its cabin, and another one is chosen', anybody, ['lea', 'cabin'], { service: 'other' }, false],
  ['lost its cabin, and is booked once more', anybody, ['lea', 'cabin'], { id: undefined }, false],
  ['lacks whom it needs', anybody, ['lea'], { calendars: ['cabin'] }, false],
  ['a pause in a cabin, and none is chosen', undefined, ['lea'], { steps: [pauseIn(['cabin'])] }, false],
  ['a pause that needs no cabin', undefined, ['lea'], { steps: [pauseIn(null)] }, true],
])('a service that has %s', (_, formula, booked, chosen, isRight) => {
  expect(errorOf(formula, booked, chosen)).toBe(isRight ? null : 'vevent/error/noCalendar');
});
