import { Map } from 'immutable';
import { DateTime } from 'luxon';
import { expect, it } from 'vitest';
import type { RecurringVevent, Vevent } from '../../calendar/records';
import { appointmentsOf, hasNotes, inLines, linkedVisits, nextOccurrence } from './appointments';

const now = DateTime.fromISO('2026-03-02T10:00');
const step = (id: string, start: string, more: Partial<Vevent> = {}): Vevent => ({
  id,
  sequence: id,
  start,
  startTime: 0,
  duration: 30,
  calendars: 'lea',
  ...more,
});
const weekly = (dtStart: string, until?: string) => ({ freq: 'WEEKLY', dtStart, until }) as const;
const series: RecurringVevent = {
  id: 'series',
  sequence: 'series',
  duration: 30,
  calendars: 'lea',
  rrule: weekly('2026-01-07 09:00'),
};

it('visits of several steps and series, the latest first', () => {
  const steps = [
    step('old', '2025-11-03 09:00'),
    step('cut', '2026-04-01 09:30', { sequence: 'colour,cut' }),
    step('colour', '2026-04-01 09:00', { sequence: 'colour,cut' }),
    step('half', '2026-05-01 09:00', { sequence: 'missing,half' }),
    step('gone', '2026-05-02 09:00', { deletedAt: 1 }),
    series,
  ];
  expect(appointmentsOf(steps, now).map(({ steps, start }) => [start, ...steps.map(({ id }) => id)])).toEqual([
    ['2026-04-01 09:00', 'colour', 'cut'],
    ['2026-03-04 09:00', 'series'],
    ['2025-11-03 09:00', 'old'],
  ]);
});

it.each([
  ['2026-01-05 09:00', undefined, '2026-03-09 09:00'],
  ['2025-09-01 09:00', '2025-12-01 23:59', '2025-12-01 09:00'],
  ['2024-01-01 09:00', '2024-06-01', undefined],
])('a weekly series from %s until %s is shown at %s', (dtStart, until, expected) => {
  expect(nextOccurrence(weekly(dtStart, until), now)).toBe(expected);
});

it('links are loaded, on their way, or missing', () => {
  const links = { a: 'lea', b: 'lea,tom', c: 'lea', d: 'lea', e: true } as const;
  const a = step('a', '2026-01-01 09:00');
  expect(linkedVisits(links, Map({ a }), Map({ b: 'loading', c: 'timeout' }))).toEqual({
    loaded: [a],
    isLoading: true,
    late: { c: 'lea' },
    missing: { d: 'lea' },
  });
  expect(linkedVisits(undefined, Map(), Map())).toMatchObject({ loaded: [], missing: {} });
});

it('the technical form holds what the salon wrote', () => {
  const written = (fields: Partial<Vevent>) =>
    appointmentsOf([step('a', '2026-01-01 09:00', fields)], now).some(hasNotes);
  expect(
    [{}, { title: 'Léa choisi(e)' }, { title: '7/1' }, { title: 'Léa choisi(e)', comment: 'x' }].map(written),
  ).toEqual([false, false, true, true]);
  expect(appointmentsOf([series], now).some(hasNotes)).toBe(true);
});

it.each([
  ['short', 'short'],
  ['Patine 9/1 très claire, pas plus de 10 minutes', 'Patine 9/1 très claire, pas\nplus de 10 minutes'],
  ['x'.repeat(40), `${'x'.repeat(32)}\n${'x'.repeat(8)}`],
])('"%s" on a ticket', (text, lines) => {
  expect(inLines(text)).toBe(lines);
});
