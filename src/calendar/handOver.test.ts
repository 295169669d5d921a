/*
 * Checks how stored visits become lines of a sale, and who is credited for them. `linesOf` runs
 * the whole path: `initialSteps` groups the parts of composite services, then `stepToLine` works
 * out price and shares for each group.
 */
import { expect, it } from 'vitest';
import { initialSteps, stepToLine } from './handOver';
import type { Vevent } from './records';

const isPerson = (id: string) => id !== 'cabin';

const visit = (changes: Partial<Vevent>): Vevent => ({
  id: 'v',
  sequence: 'v',
  start: '2026-03-10 10:00',
  startTime: 600,
  duration: 30,
  calendars: 'lea',
  service: 'cut',
  ...changes,
});
const part = (serviceOriginIndex: number, changes: Partial<Vevent>) =>
  visit({ serviceOrigin: 'ritual', serviceOriginPrice: 3000, serviceOriginIndex, ...changes });
const linesOf = (...vevents: Vevent[]) => initialSteps(vevents).map((step) => stepToLine(step, isPerson));

// A visit without a price is sold at 0. With nobody but the cabin, the calendars stay a plain list
// without shares.
it.each([
  ['one person', { price: 2600 }, { price: 2600, calendars: { lea: 1 }, seller: 'lea' }],
  ['two people', { calendars: 'lea,max' }, { price: 0, calendars: { lea: 0.5, max: 0.5 }, sellers: ['lea', 'max'] }],
  ['only a cabin', { calendars: 'cabin' }, { calendars: ['cabin'] }],
])('a visit with %s is credited to whoever did it', (_, changes, line) => {
  expect(linesOf(visit(changes))[0]).toMatchObject({ serviceId: 'cut', comingFromAppointment: true, ...line });
});

it('shares a composite service by the prices of its parts, or by their lengths when one has none', () => {
  const parts = (last?: number) => [
    part(1, { price: 2000, calendars: 'lea' }),
    part(2, { service: 'PAUSE', calendars: 'lea' }),
    part(3, { price: 1000, calendars: 'max,cabin' }),
    part(4, { price: last, calendars: 'ada', duration: 60 }),
  ];
  // A price of 0 still counts as a price, so lea gets 2000 of 3000, max 1000 of 3000 and ada
  // nothing. The pause has no price but is dropped before that is checked.
  const [priced] = linesOf(...parts(0));
  expect(priced).toMatchObject({ serviceId: 'ritual', price: 3000, calendars: { lea: 2 / 3, max: 1 / 3, ada: 0 } });
  expect(priced?.steps?.map(({ price, seller }) => [seller, price])).toEqual([
    ['lea', 2000],
    ['max', 1000],
    ['ada', 0],
  ]);
  // Without a price on the last part, lengths decide: 30, 30 and 60 of 120 minutes.
  expect(linesOf(...parts())[0]?.calendars).toEqual({ lea: 0.25, max: 0.25, ada: 0.5 });
});

it('keeps two composite services of the same kind apart', () => {
  // An index of 1 opens a new group; by the service name alone all four parts would join into one.
  const twice = [part(1, {}), part(2, {}), part(1, {}), part(2, {})];
  expect(initialSteps(twice).map(({ subSteps }) => subSteps?.length)).toEqual([2, 2]);
});
