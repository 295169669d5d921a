/*
 * Tests the sagas that save opening hours, exceptions and delays, and the plain functions that
 * prepare exceptions and delays for their forms. For the sagas, saved runs a store with the
 * database and the availabilities mocked, dispatches actions and gives back the titles of the
 * toasts; what was written is read from the mocks. The functions are called directly with fixed
 * dates and minutes.
 */
import { beforeEach, expect, it, test, vi } from 'vitest';
import { weeklyHoursOf } from '../../calendar/openingHours';
import {
  businessHasLoaded,
  userCreatedOpeningHoursException,
  userDeletedOpeningHoursException,
  userUpdatedAppOpeningHours,
  userUpdatedOnlineApppointmentDelays,
  userUpdatedOpeningHours,
} from '../../core/business/actions';
import type { LoadedBusiness } from '../../core/business/records';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { availabilitiesWereInvalidated } from '../../data/availabilities';
import { persist, updateMap } from '../../data/database';
import { startStore } from '../../shell/store.fake';
import { chosenDelays, delayFieldsOf, delaysProblem } from './delays';
import { hoursOfException, weeklyHoursBetween } from './exceptionHours';
import { openingHoursSideEffects } from './sideEffects';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../data/availabilities', () => ({ availabilitiesWereInvalidated: vi.fn() }));
// Writes succeed at once and are only recorded. The fixed id makes the path of a new exception
// predictable.
vi.mock('../../data/database', () => ({
  persist: vi.fn(async () => {}),
  updateMap: vi.fn(async () => {}),
  pushId: async () => 'new',
}));

// Forgets the recorded calls, as the tests count them; the mocked functions themselves stay in
// place.
beforeEach(() => vi.clearAllMocks());

/**
 * The business is in the store before the actions are dispatched, because the sagas read its
 * stored values. The actions follow each other without a pause, as with quick clicks.
 */
async function saved(business: LoadedBusiness, ...actions: Parameters<ReturnType<typeof startStore>['dispatch']>[0][]) {
  const store = startStore(openingHoursSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', business }));
  for (const action of actions) store.dispatch(action);
  // A timer runs after the promises that are already settling, so the sagas get through their
  // mocked writes before the store stops.
  await new Promise((resolve) => setTimeout(resolve));
  store.stop();
  return store.getState().toasts.map(({ title }) => title);
}

// The ica of each row is what the write should hold; an empty object means that the field must be
// absent altogether.
it.each([
  { name: 'who takes online bookings decides on them', bvStatus: 3, isLockedDown: true, ica: { ica: true } },
  { name: 'for all others a lockdown closes them', bvStatus: 2, isLockedDown: true, ica: { ica: false } },
  { name: 'without one they stay as they are', bvStatus: 2, isLockedDown: false, ica: {} },
])('weekly hours are one write: $name', async ({ bvStatus, isLockedDown, ica }) => {
  const hours = { openingHours: '', isLockedDown, openingHoursUpdatedAt: 5 };
  // Booking is asked to be open in every row. So the false in the second one can only come from
  // the lockdown, and in the third the request is ignored.
  await saved({ bvStatus }, userUpdatedOpeningHours({ ...hours, appointmentsAreOpen: true }));
  const fields = Object.entries({ ...hours, ...ica }).map(([name, value]) => [`businesses/salon/${name}`, value]);
  // The fields of the business and the entry under lockdown_businesses must go out together. The
  // exact match also shows that no former hours are kept for a business that had none.
  expect(persist).toHaveBeenCalledExactlyOnceWith('/', {
    ...Object.fromEntries(fields),
    'lockdown_businesses/salon': isLockedDown || null,
  });
  expect(availabilitiesWereInvalidated).toHaveBeenCalledOnce();
});

/**
 * The day before the change, which happens on 11 May.
 */
const until = { '2026-05-10': 'Tu 08:00-12:00' };

// Each record is laid over a business with hours on Tuesday, and the last column is what should be
// kept as former hours. In the last row the stored hours already equal the new ones.
it.each([
  ['the former ones stay those of the past', {}, until],
  ['a second change on one day tells nothing of the past', { formerOpeningHours: { '2026-05-10': '' } }, {}],
  ['an older change is no matter', { formerOpeningHours: { '2026-05-09': '' } }, until],
  ['when only online booking is opened, all hours stay', { openingHours: 'Mo 09:00-18:00' }, {}],
])('new weekly hours: %s', async (_, record, kept) => {
  const business = { bvStatus: 3, openingHours: 'Tu 08:00-12:00', ...record };
  // The change comes five minutes after midnight, local time, so the former hours last applied on
  // 10 May. Months count from 0 here, which makes 4 May.
  await saved(
    business,
    userUpdatedOpeningHours({
      openingHours: 'Mo 09:00-18:00',
      isLockedDown: false,
      openingHoursUpdatedAt: new Date(2026, 4, 11, 0, 5).getTime(),
    }),
  );
  // Without any write this falls back to an empty object, and the comparison below decides.
  const [, written = {}] = vi.mocked(persist).mock.calls[0] ?? [];
  const former = Object.entries(Object(written)).filter(([path]) => path.includes('former'));
  expect(former).toEqual(
    Object.entries(kept).map(([day, hours]) => [`businesses/salon/formerOpeningHours/${day}`, hours]),
  );
  // The action names no choice for booking, so the stored one must not be overwritten.
  expect(written).not.toHaveProperty('businesses/salon/ica');
});

it('writes every one of quick saves, and has free times computed again but for the span of the agenda', async () => {
  await saved(
    { bvStatus: 3 },
    userCreatedOpeningHoursException({ exception: { from: '2026-12-24', hours: '' } }),
    userDeletedOpeningHoursException({ exceptionId: 'old' }),
    userDeletedOpeningHoursException({ exceptionId: 'older' }),
    userUpdatedAppOpeningHours({ appOpeningHours: null }),
    userUpdatedOnlineApppointmentDelays({ delays: { latest: 0, soonest: 1440, cancellation: 0 } }),
  );
  // The fields of all writes are merged, so the test doesn't depend on their order.
  const written = vi.mocked(updateMap).mock.calls.map(([, fields]) => fields);
  // Of the delays only the soonest appears: the other two are 0 as before, and unchanged fields
  // aren't written.
  expect(Object.assign({}, ...written)).toEqual({
    'openingHoursExceptions/new': { from: '2026-12-24', hours: '' },
    'openingHoursExceptions/old': null,
    'openingHoursExceptions/older': null,
    'settings/appOpeningHours': null,
    'settings/delays/soonest': 1440,
  });
  // Five saves but four calls, as the hours of the agenda have no influence on free times.
  expect(availabilitiesWereInvalidated).toHaveBeenCalledTimes(4);
});

it('tells a save that fails', async () => {
  // Only the next write fails; later ones succeed again.
  vi.mocked(updateMap).mockRejectedValueOnce(new Error('full'));
  expect(await saved({ bvStatus: 3 }, userDeletedOpeningHoursException({ exceptionId: 'old' }))).toEqual([
    'ui/notSaved',
  ]);
  // Nothing was stored, so there is nothing to compute again.
  expect(availabilitiesWereInvalidated).not.toHaveBeenCalled();
});

test('an exception begins with the weekly hours of its days, in their order', () => {
  const weekly = weeklyHoursOf({ openingHours: 'Tu-Fr 09:00-19:00;Sa 10:00-12:00,14:00-17:00' });
  const saturday = 'Sa 10:00-12:00,14:00-17:00';
  // A Thursday, and the Tuesday after it.
  expect(weeklyHoursBetween(weekly, '2026-12-31', '2027-01-05')).toBe(
    `Th 09:00-19:00;Fr 09:00-19:00;${saturday};Tu 09:00-19:00`,
  );
  // The dates come in reverse and lie months apart. They are swapped, and the count stops at seven
  // days, so each weekday comes once, beginning with Saturday 26 December. Sunday and Monday are
  // closed and left out.
  expect(weeklyHoursBetween(weekly, '2027-06-30', '2026-12-26')).toMatch(/^Sa .*;Tu .*;We .*;Th .*;Fr [^;]*$/);
  // A single Monday, on which the weekly hours have nothing.
  expect(weeklyHoursBetween(weekly, '2026-12-28', '2026-12-28')).toBe('');

  // Its form shows the weekly hours of days that a stored one doesn't name.
  const days = { from: '2026-12-31', to: '2027-01-02' };
  // Only Friday is named, so its hours replace the weekly ones, while Thursday and Saturday are
  // filled in.
  expect(hoursOfException({ ...days, hours: 'Fr 10:00-11:00' }, weekly)).toBe(
    `Th 09:00-19:00;Fr 10:00-11:00;${saturday}`,
  );
  // A day named without times is closed on purpose, and must not get its weekly hours back.
  expect(hoursOfException({ ...days, hours: 'Th;Fr 10:00-11:00' }, weekly)).toBe(`Th;Fr 10:00-11:00;${saturday}`);
  expect(hoursOfException({ ...days, hours: '' }, weekly)).toBe('');
});

/**
 * Covers three cases: no delay at all, exactly one month, and 90 hours, which make no whole number
 * of days.
 */
const stored = { latestDelay: 0, soonestDelay: 43_200, latestCancellationDelay: 5400 };

test('delays are shown in the largest unit that fits, and kept in minutes', () => {
  // The stored 0 sets the flag and leaves one hour as a proposal in the field.
  const fields = delayFieldsOf(stored);
  expect(fields).toEqual({
    tillLastMinute: true,
    latest: { quantity: 1, unit: 60 },
    soonest: { quantity: 1, unit: 43_200 },
    cancelTillLastMinute: false,
    latestCancel: { quantity: 90, unit: 60 },
  });
  // The way back gives the stored minutes, so the proposed hour isn't saved as long as the flag is
  // set.
  expect(chosenDelays(fields)).toEqual({ latest: 0, soonest: 43_200, cancellation: 5400 });
});

const empty = { quantity: null, unit: 60 };

// Each row replaces one field of the stored delays. Five months are exactly the limit and pass,
// 151 days are too long. The last row is accepted since its flag is set, which makes the empty
// quantity irrelevant.
it.each([
  [{ soonest: { quantity: 5, unit: 43_200 } }, undefined],
  [{ soonest: { quantity: 151, unit: 1440 } }, 'MAX_DELAY_ERROR'],
  [{ soonest: empty }, 'MISSING_QUANTITY_ERROR'],
  [{ latestCancel: empty }, 'MISSING_QUANTITY_ERROR'],
  [{ latest: empty }, undefined],
])('refuses delays that are missing or too long: %o', (typed, problem) => {
  expect(delaysProblem({ ...delayFieldsOf(stored), ...typed })).toBe(problem);
});
