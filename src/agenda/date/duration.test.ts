import { afterAll, beforeAll, expect, it } from 'vitest';
import { France } from '../../helpers/countries';
import { formatDate, parseDate, setTimeZone } from '../../helpers/dates';
import { newVisit, withAbsence, withAllDay, withStart } from '../form/formState';
import { endOf, minutesBetween } from './duration';

beforeAll(() => setTimeZone('Europe/Paris'));
afterAll(() => setTimeZone(null));

it.each(['2026-03-29', '2026-10-25', '2026-06-07'])('a whole day ends on the same day, %s', (day) => {
  const midnight = parseDate(day, 'isoDay');
  const end = endOf(midnight, 1439);
  expect(formatDate(end, 'isoMinute')).toBe(`${day} 23:59`);
  expect(minutesBetween(midnight, end.set({ hour: 18 }))).toBe(1139);
});

it('what begins later on the day on which the clocks change ends when it did', () => {
  const start = parseDate('2026-03-29', 'isoDay');
  const form = newVisit({ start, calendarId: 'lea', defaultCountry: France });
  const until10 = { ...form, steps: [{ duration: 600, calendars: ['lea'] }] };
  expect(withStart(until10, start.set({ hour: 8 })).steps[0]?.duration).toBe(120);
});

it('an absence of half a day keeps its end until it has taken all day', () => {
  const visit = newVisit({ start: parseDate('2026-06-09', 'isoDay'), calendarId: 'lea', defaultCountry: France });
  const absence = withAbsence(visit, 'BE_SICK');
  const wholeDay = withAllDay(absence, true);
  const forms = [withAllDay(absence, false), wholeDay, withAllDay(wholeDay, false)];
  expect(forms.map(({ steps }) => steps[0]?.duration)).toEqual([240, 1440, 0]);
});
