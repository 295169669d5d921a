/*
 * Checks which index a path gets, and what normalise makes of missing, unusual and nested values.
 */
import { Map } from 'immutable';
import { expect, test } from 'vitest';
import { getCalendarsShardIndex } from './shards';
import { normalise } from './values';

test('the appointments of a calendar are spread over four databases', () => {
  const indexes = [
    'calendar_vevents/ab',
    '/calendar_vevents/ab/x',
    'calendar_vevents/a',
    'calendar_recurring_vevents/ab',
    'calendar_vevents',
    'calendar_vevents/',
    42,
  ].map(getCalendarsShardIndex);
  // The character codes of "ab" add up to 97 + 98 = 195, which leaves 3 and gives 4; "a" leaves 1
  // and gives 2.
  expect(indexes).toEqual([4, 4, 2, 0, 0, 0, 0]);
});

test('what is written becomes plain, at every depth', () => {
  const written = { a: undefined, b: [Number.NaN, Map({ c: Map({ d: undefined }) })], e: false, f: '' };
  expect(normalise(written)).toEqual({ a: null, b: [0, { c: { d: null } }], e: false, f: '' });
});
