/*
 * Checks how stored steps become a request and how two people's edits of one visit are merged.
 * Each merge starts from the same `loaded` request, and `merged` lays one person's changes over it
 * as `wanted` and the other's as `present`.
 */
import { expect, it } from 'vitest';
import { mergedRequest, requestOf } from './edits';
import type { Vevent } from './records';
import type { VeventRequest } from './requests';

/**
 * The second step starts 40 minutes after the first, which lasts 30, hence the offset of 10
 * expected below.
 */
const steps: readonly Vevent[] = [
  {
    id: 'a',
    sequence: 'a,b',
    start: '2027-03-05 10:00',
    startTime: 600,
    duration: 30,
    calendars: 'lea',
    comment: 'Thé',
    honored: null,
  },
  { id: 'b', sequence: 'a,b', start: '2027-03-05 10:40', startTime: 640, duration: 20, calendars: 'lea,cabin' },
];
const anna = { id: 'anna', name: 'Anna' };
const loaded = requestOf(steps);

const merged = (wanted: Partial<VeventRequest>, present: Partial<VeventRequest>) =>
  mergedRequest({ loaded, wanted: { ...loaded, ...wanted }, present: { ...loaded, ...present } });

it('a stored visit is the request that leads to it', () => {
  expect(loaded).toMatchObject({
    start: '2027-03-05 10:00',
    comment: 'Thé',
    customer: null,
    steps: [
      { id: 'a', offset: 0 },
      { id: 'b', offset: 10, calendars: ['lea', 'cabin'] },
    ],
  });
});

it('one moves the visit, another adds a note: both count', () => {
  const note = { comment: 'Café' };
  const later = { start: '2027-03-05 15:00' };
  expect(merged(note, later)).toMatchObject({ ...note, ...later });
  expect(merged({ ...note, ...later }, { start: '2027-03-05 12:00' })).toMatchObject({ ...note, ...later });
  // An emptied note counts as an edit, because 'Thé' differs from empty.
  expect(merged({ comment: '' }, later).comment).toBe('');
  // False is a value of its own: only absent, null and empty text are taken as equal.
  expect(merged({ honored: false }, later).honored).toBe(false);
  expect(merged(note, { customer: anna }).customer).toEqual(anna);
  expect(merged({ customer: anna }, { customer: { id: 'zoe' } }).customer).toEqual(anna);
  expect(merged(note, { comment: 'Allergie' }).comment).toBe('Allergie\nCafé');
});

it('a customer whom somebody has exchanged meanwhile is not compared with the former one', () => {
  const zoe = { id: 'zoe', name: 'Zoé' };
  const form = { ...loaded, customer: anna, customerWas: { ...anna, phone: '+33612345678' } };
  const request = mergedRequest({
    loaded: form,
    wanted: { ...form, comment: 'Café' },
    present: { ...form, customer: zoe },
  });
  // The form's customer was not touched, so both fields come from the present visit, and Anna's
  // phone number is not held against Zoé.
  expect(request).toMatchObject({ customer: zoe, customerWas: zoe, comment: 'Café' });
});

it('steps are merged by their ids', () => {
  const [a, b] = loaded.steps;
  if (!a || !b) throw new Error('Two steps');
  const added = { duration: 15, calendars: ['max'] };
  const result = merged(
    { steps: [{ ...a, duration: 45 }, b, added] },
    {
      steps: [
        { ...a, calendars: ['zoe'] },
        { ...added, id: 'c' },
      ],
    },
  );
  // Step a takes its duration from one side and its calendars from the other. Step b is missing
  // from the present steps and stays away, the new step without an id is kept, and c is appended.
  expect(result.steps).toMatchObject([{ id: 'a', duration: 45, calendars: ['zoe'] }, added, { id: 'c' }]);
  expect(merged({ steps: [a] }, {}).steps).toMatchObject([{ id: 'a' }]);
  // Each side removed what the other kept, so the merge comes out empty and the present steps are
  // used.
  expect(merged({ steps: [a] }, { steps: [b] }).steps).toMatchObject([{ id: 'b' }]);
});
