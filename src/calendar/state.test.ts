/*
 * Sends real actions through the store's reducers with `stateAfter` and reads the outcome with
 * selectors. The cases follow one visit, 'v', that two calendars share, through moves,
 * cancellation, reloads and outdated copies, and a series in the same two calendars. Whole loads
 * are built with `collected`, single events with the action creators, so both ways into the state
 * are covered.
 */
import { expect, it, vi } from 'vitest';
import { stateAfter } from '../shell/store.fake';
import {
  calendarsHaveLoaded,
  passedDaysHaveLoaded,
  recurringVeventAddedOrUpdated,
  recurringVeventRemoved,
  requestVevents,
  veventAddedOrUpdated,
  veventRemoved,
  veventTimeout,
} from './actions';
import { collected, noItems, readSeries, readVevent } from './contents';
import type { Vevent } from './records';
import { calendarVeventsSelector, recurringVeventsSelector, someVeventIsMissing, veventsSelector } from './state';

// Vitest lifts this above the imports, so the modules loaded there already find an empty `env`.
vi.mock('../core/environment', () => ({ env: {} }));

/**
 * Two calendars in one comma-separated text, and a sequence of one id: a visit of a single step.
 */
const visit = { start: '2024-05-10 10:00', duration: 30, calendars: 'lea,max', sequence: 'v' };

/**
 * The same record once for each calendar, since an event names only the calendar that it comes
 * from.
 */
const arrives = (vevent: Partial<Vevent>, ...calendars: string[]) =>
  calendars.map((calendarId) => veventAddedOrUpdated({ veventId: 'v', calendarId, vevent }));

/**
 * Days without visits are skipped, so it makes no difference whether an emptied day keeps its key.
 */
const daysOf = (state: ReturnType<typeof stateAfter>, calendarId: string) =>
  [...(calendarVeventsSelector(state).get(calendarId) ?? [])]
    .filter(([, visits]) => visits.size > 0)
    .map(([day]) => day);

// Each row has the changed record, then the days expected of 'lea' and of 'max'. The visit first
// stands on 2024-05-10 in both; then the changed record arrives for both. In the last row it has
// no start, so it is no usable record and the former one stays.
it.each<[string, Partial<Vevent>, string[], string[]]>([
  ['moves to another day', { ...visit, start: '2024-05-11 09:00' }, ['2024-05-11'], ['2024-05-11']],
  ['leaves the calendar that it was taken off', { ...visit, removedFrom: 'lea' }, [], ['2024-05-10']],
  ['leaves all when it is cancelled', { ...visit, deletedAt: 5 }, [], []],
  ['stays when an event lacks its start', { deletedAt: 5 }, ['2024-05-10'], ['2024-05-10']],
])('a visit %s', (_, changed, ofLea, ofMax) => {
  const state = stateAfter(...arrives(visit, 'lea', 'max'), ...arrives(changed, 'lea', 'max'));
  expect(daysOf(state, 'lea')).toEqual(ofLea);
  expect(daysOf(state, 'max')).toEqual(ofMax);
  // A cancelled visit leaves the calendars but keeps its record, here with deletedAt 5. In the row
  // without a start the expected value is undefined: its 5 must not have reached the record.
  expect(veventsSelector(state).get('v')?.deletedAt).toBe(changed.start && changed.deletedAt);
});

it('a record replaces the former one; what is equal stays the same object', () => {
  // The second record lacks `allDay`, so the field has to vanish; merging the two would keep it.
  const before = stateAfter(...arrives({ ...visit, allDay: true }, 'lea'));
  expect(
    veventsSelector(stateAfter(...arrives({ ...visit, allDay: true }, 'lea'), ...arrives(visit, 'lea'))).get('v'),
  ).not.toHaveProperty('allDay');
  const again = stateAfter(
    ...arrives({ ...visit, allDay: true }, 'lea'),
    ...arrives({ ...visit, allDay: true }, 'lea'),
  );
  expect(again.vevents).toEqual(before.vevents);
  expect(
    daysOf(stateAfter(...arrives(visit, 'lea'), veventRemoved({ veventId: 'v', calendarId: 'lea' })), 'lea'),
  ).toEqual([]);
});

it('a series stays as long as one calendar has it', () => {
  const series = { duration: 30, rrule: { freq: 'DAILY', dtStart: '2024-05-10 10:00' } } as const;
  const added = ['lea', 'max'].map((calendarId) =>
    recurringVeventAddedOrUpdated({ veventId: 'r', calendarId, vevent: series }),
  );
  // `slice(1)` applies only the removal from 'max', so 'lea' still holds the series. Only with
  // both removals does it disappear.
  const gone = ['lea', 'max'].map((calendarId) => recurringVeventRemoved({ veventId: 'r', calendarId }));
  expect(recurringVeventsSelector(stateAfter(...added, ...gone.slice(1))).has('r')).toBe(true);
  expect(recurringVeventsSelector(stateAfter(...added, ...gone)).has('r')).toBe(false);
});

it('past days are replaced as a whole, and other days are left alone', async () => {
  const load = async (singles: Record<string, Partial<Vevent>>) => ({
    vevents: await collected([{ calendarId: 'lea', singles, series: {} }], readVevent, readSeries),
    bindings: noItems,
    attendances: noItems,
  });
  // 'v' and 'w' lie on the 10th, 'later' on the 20th. The reload covers the 10th and brings only
  // 'w', so 'v' has to go, while 'later' stays because its day is outside the period.
  const other = { ...visit, start: '2024-05-20 10:00' };
  const loaded = calendarsHaveLoaded({
    calendarIds: ['lea'],
    from: '2024-05-10',
    contents: await load({ v: visit, w: visit, later: other }),
  });
  const passed = passedDaysHaveLoaded({
    calendarIds: ['lea'],
    period: ['2024-05-10'],
    contents: await load({ w: visit }),
  });
  const [before, after] = [stateAfter(loaded), stateAfter(loaded, passed)];
  expect(daysOf(after, 'lea').sort()).toEqual(['2024-05-10', '2024-05-20']);
  expect([...(calendarVeventsSelector(after).get('lea')?.get('2024-05-10')?.keys() ?? [])]).toEqual(['w']);
  // The first load marks no day as loaded; the period of the second does.
  expect(before.calendarUI.loadedDays).toEqual([]);
  expect(after.calendarUI.loadedDays).toEqual(['2024-05-10']);
});

it('a calendar that a visit was taken off has an old copy, which counts nowhere', async () => {
  // The copy in 'lea' names that calendar in `removedFrom` and lacks the receipt, which only the
  // copy in 'max' has received.
  const max = { ...visit, calendars: 'max', removedFrom: 'lea' };
  const paid = { ...max, receipt: { periodId: 'p', id: 'r' } };
  const copies = { max: paid, lea: max };
  const load = (calendarIds: readonly ('max' | 'lea')[]) =>
    collected(
      calendarIds.map((calendarId) => ({ calendarId, singles: { v: copies[calendarId] }, series: {} })),
      readVevent,
      readSeries,
    );
  // Both orders are tried, since the old copy must not win by being read last.
  for (const calendarIds of [
    ['max', 'lea'],
    ['lea', 'max'],
  ] as const) {
    expect((await load(calendarIds)).byId.get('v')?.receipt).toEqual(paid.receipt);
  }
  // The same with single events: the old copy comes second and must not wipe out the receipt.
  const state = stateAfter(...arrives(paid, 'max'), ...arrives(max, 'lea'));
  expect(veventsSelector(state).get('v')?.receipt).toEqual(paid.receipt);
});

it('a visit that was asked for is awaited until it comes or time is up', () => {
  // Two visits are asked for: 'v' arrives and leaves the waiting list, 'w' runs out of time and
  // stays on it as 'timeout'.
  const asked = requestVevents({ veventIds: { v: 'lea', w: 'lea' } });
  const state = stateAfter(asked, ...arrives(visit, 'lea'), veventTimeout({ veventId: 'w' }));
  expect(state.loadingVevents.toObject()).toEqual({ w: 'timeout' });
  // Missing is judged by the held records and not by the waiting list, so 'w' still counts as
  // missing after its timeout.
  expect(someVeventIsMissing(state, { veventIds: ['v'] })).toBe(false);
  expect(someVeventIsMissing(state, { veventIds: ['v', 'w'] })).toBe(true);
});
