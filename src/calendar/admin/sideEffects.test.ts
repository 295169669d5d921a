/*
 * Runs the side effects of calendars and services together against a mocked database, and checks
 * what is written and which prompt shows. Tests dispatch what a user would do, move the fake clock
 * on, and play the server by loading the business again. Both sagas are needed: the calendars' one
 * only announces new formulas, it doesn't write them.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { servicesSideEffects } from '../../catalogue/services/sideEffects';
import { businessHasLoaded } from '../../core/business/actions';
import {
  userCreatedCalendar,
  userDeletedCalendar,
  userSortedCalendars,
  userUpdatedCalendarInfo,
} from '../../core/business/calendars';
import type { LoadedBusiness } from '../../core/business/records';
import { currentBusinessChanged, presenceStatusChanged } from '../../core/globalUI/state';
import { persist, updateMap } from '../../data/database';
import { startStore } from '../../shell/store.fake';
import { calendarsSideEffects } from './sideEffects';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
// `pushId` gives a fixed id, so a test can later load a business that has the new calendar under
// just that id.
vi.mock('../../data/database', () => ({
  persist: vi.fn(async () => {}),
  pushId: vi.fn(async () => 'zoe'),
  updateMap: vi.fn(async () => {}),
}));

/**
 * Max is deleted but has the highest sort, and Tom has none; both matter for the place of a new
 * calendar.
 */
const staff = { lea: { name: 'Léa', sort: 1 }, max: { name: 'Max', sort: 4, deletedAt: 1 }, tom: { name: 'Tom' } };

/**
 * The services cover the kinds of formula: a single calendar, two people out of a list, a person
 * together with a room, and a sequence, which has no formula of its own.
 */
const salon = (children: object = staff): LoadedBusiness => ({
  calendars: {
    staff: { system: 'people', children: { ...children } },
    rooms: { system: 'resources', children: { cabin: { name: 'Cabine' } } },
  },
  services: {
    hair: {
      children: {
        cut: { sort: 1, formula: 'lea' },
        color: { sort: 2, formula: { xor: { qty: 2, from: ['lea', 'tom'] } } },
        care: { sort: 3, formula: { and: ['tom', 'cabin'] } },
        all: { sort: 4, sequence: [{ serviceId: 'cut' }, { serviceId: 'PAUSE', calendars: 'lea' }] },
      },
    },
  },
});

let store: ReturnType<typeof startStore>;
/**
 * Serves for the first load and, in the tests of creation, for the server's answer.
 */
const arrive = (business: LoadedBusiness) => store.dispatch(businessHasLoaded({ id: 'salon', business }));
/** What was written of services, below their set. */
const formulas = () =>
  Object.assign(
    {},
    ...vi
      .mocked(updateMap)
      .mock.calls.flatMap(([path, values]) => (path === 'businesses/salon/services' ? values : [])),
  );
/**
 * A changed formula is written along with the one it replaces, so a change of one service makes
 * two keys.
 */
const ofService = (id: string, formula: unknown, formulaWas: unknown) => ({
  [`hair/children/${id}/formula`]: formula,
  [`hair/children/${id}/formulaWas`]: formulaWas,
});

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  store = startStore(calendarsSideEffects, servicesSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  // Without this, creating a calendar would be refused.
  store.dispatch(presenceStatusChanged({ connected: true }));
  arrive(salon());
});
afterEach(() => {
  store.stop();
  vi.useRealTimers();
});

const prompt = () => store.getState().globalUI.currentPrompt;
/**
 * Only 'cut' is a service with a formula here; the other id leads to no write.
 */
const zoe = { calendarSetId: 'staff', calendar: { name: 'Zoé' }, services: ['cut', 'all_PAUSE_1'] };

it('has the server make a new calendar, which then does the chosen services', async () => {
  store.dispatch(userCreatedCalendar(zoe));
  // Far less than the longest wait, so the spinner still shows.
  await vi.advanceTimersByTimeAsync(100);
  // The highest sort is 4, and deleted Max counts, so the new calendar gets 5.
  const request = { calendarSetId: 'staff', calendar: { name: 'Zoé', sort: 5 } };
  expect(persist).toHaveBeenCalledExactlyOnceWith('business_pending_calendars/salon/zoe', request);
  expect(prompt()).toEqual({ globalSpinner: true });
  arrive(salon({ ...staff, zoe: { name: 'Zoé' } }));
  await vi.advanceTimersByTimeAsync(0);
  expect(prompt()).toBeNull();
  // One named person becomes a choice of one out of two: the service still needs a single person.
  expect(formulas()).toEqual(ofService('cut', { xor: { qty: 1, from: ['lea', 'zoe'] } }, 'lea'));
});

it('says when the server takes long, and remembers the services for the calendar that comes late', async () => {
  store.dispatch(userCreatedCalendar(zoe));
  // Just the longest wait, after which the notice replaces the spinner.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(prompt()).toMatchObject({ localizedText: 'calendars/calendar/creationTakesTime' });
  arrive(salon({ ...staff, zoe: { name: 'Zoé' } }));
  await vi.advanceTimersByTimeAsync(0);
  // The formula of 'cut' and what it was: the services chosen at the start survived the delay.
  expect(Object.keys(formulas())).toHaveLength(2);
});

it('makes no calendar without a connection', async () => {
  store.dispatch(presenceStatusChanged({ connected: false }));
  store.dispatch(userCreatedCalendar(zoe));
  await vi.advanceTimersByTimeAsync(0);
  expect(persist).not.toHaveBeenCalled();
  expect(prompt()).toMatchObject({ localizedText: 'calendars/calendar/noOfflineCreation' });
});

it('adds and takes away services, and keeps how many people each needs', async () => {
  const place = { calendarSetId: 'staff', calendarId: 'tom' };
  // Tom does 'color' and 'care' so far. With this list he gains 'cut' and loses 'care'; 'color'
  // stays as it was and isn't written, and the unknown id is passed over.
  const services = ['cut', 'color', 'unknown'];
  store.dispatch(
    userUpdatedCalendarInfo({ ...place, initialCalendarSetId: 'staff', calendar: { name: 'T' }, services }),
  );
  await vi.advanceTimersByTimeAsync(0);
  expect(updateMap).toHaveBeenCalledWith('businesses/salon/calendars', { 'staff/children/tom/name': 'T' });
  expect(formulas()).toEqual({
    ...ofService('cut', { xor: { qty: 1, from: ['lea', 'tom'] } }, 'lea'),
    ...ofService('care', 'cabin', { and: ['tom', 'cabin'] }),
  });
});

it('lets a deleted calendar do nothing any more', async () => {
  store.dispatch(userDeletedCalendar({ calendarSetId: 'staff', calendarId: 'lea' }));
  store.dispatch(userSortedCalendars({ calendarSetId: 'staff', sort: ['tom', 'lea'] }));
  await vi.advanceTimersByTimeAsync(0);
  // Without Léa nobody is left for 'cut', so its formula goes. 'color' keeps its quantity of 2
  // though only Tom remains.
  expect(formulas()).toEqual({
    ...ofService('cut', undefined, 'lea'),
    ...ofService('color', { xor: { qty: 2, from: ['tom'] } }, { xor: { qty: 2, from: ['lea', 'tom'] } }),
  });
  // Places count from 1 in the order of the given ids.
  expect(updateMap).toHaveBeenCalledWith('businesses/salon/calendars', {
    'staff/children/tom/sort': 1,
    'staff/children/lea/sort': 2,
  });
});
