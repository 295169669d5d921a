import { expect, it, vi } from 'vitest';
import { authStatusChanged } from '../../auth/state';
import { stateAfter } from '../../shell/store.fake';
import type { Action } from '../store/action';
import {
  businessExportListHaveLoaded,
  businessHasLoaded,
  changeBusiness,
  customerSearchApiKeyHasLoaded,
  serviceFormulasWereUpdated,
  setPendingDescriptionRequest,
  userPendingCalendarSettings,
  userResettingCalendarSettings,
  userSortedCalendarSetting,
  userToggledCalendarSetting,
} from './actions';
import type { Business, LoadedBusiness } from './records';

vi.mock('../environment', () => ({ env: {} }));

const load = (business: LoadedBusiness) => businessHasLoaded({ id: 'salon', business });
const salonAfter = (...actions: readonly Action[]): Business | undefined =>
  stateAfter(...actions).businesses.get('salon');
const ofSalon = { businessId: 'salon' };

it('shows a tree in the order of the salon, without what is deleted or hidden', () => {
  const calendars = {
    z: {
      name: 'Staff',
      children: { noSort: { name: 'Zoé' }, zero: { name: 'Anna', sort: 0 }, two: { sort: 2 }, one: { sort: 1 } },
    },
    a: { name: 'Rooms', children: { hidden: { name: 'Old', appHidden: true }, gone: { deletedAt: 5 } } },
    last: { name: 'First', sort: 7 },
    deleted: { name: 'Deleted', deletedAt: 5, children: { orphan: {} } },
  };
  const salon = salonAfter(load({ calendars }));
  const order = salon?.calendars
    .map(({ children }) => children.keySeq().toArray())
    .entrySeq()
    .toArray();
  expect(order).toEqual([
    ['last', []],
    ['a', []],
    ['z', ['one', 'two', 'zero', 'noSort']],
  ]);
  expect(salon?.originalCalendars).toBe(calendars);
});

const calendar = { showHoursCalendar: { enabled: true, order: 1 }, showServicesCalendar: { enabled: true, order: 2 } };
const loaded = load({ name: 'Salon', settings: { calendar, useColoredCalendar: true, pos: { defaultVatRate: 20 } } });
const edits = [
  userToggledCalendarSetting({ ...ofSalon, setting: { key: 'useColoredCalendar', enabled: false, order: 0 } }),
  userToggledCalendarSetting({ ...ofSalon, setting: { key: 'showHoursCalendar', enabled: false, order: 1 } }),
];
const hidden = { enabled: false, order: 2 };
const edited = { ...calendar, showHoursCalendar: { enabled: false, order: 1 } };

it.each<[string, readonly Action[], object]>([
  ['edits are shown at once', [loaded, ...edits], { calendar: edited, useColoredCalendar: false }],
  ['and outlive a change of the record', [loaded, ...edits, loaded], { calendar: edited, useColoredCalendar: false }],
  [
    'and leave room for what another tablet changes meanwhile',
    [loaded, ...edits, load({ settings: { calendar: { ...calendar, showServicesCalendar: hidden } } })],
    { calendar: { ...edited, showServicesCalendar: hidden } },
  ],
  [
    'dropped, they leave what was loaded',
    [loaded, ...edits, loaded, userResettingCalendarSettings(ofSalon)],
    { calendar, useColoredCalendar: true },
  ],
  [
    'what another tablet changes is shown when nothing is edited here',
    [loaded, load({ settings: { calendar: edited } })],
    { calendar: edited },
  ],
  [
    'once saved they are no edits any more',
    [loaded, ...edits, load({ settings: { calendar: edited, useColoredCalendar: false } }), loaded],
    { calendar, useColoredCalendar: true },
  ],
])('display settings: %s', (_, actions, expected) => {
  expect(salonAfter(...actions)?.settings).toMatchObject(expected);
});

it('display settings are put in their new order', () => {
  const settings = { a: { key: 'first', enabled: true, order: 2 }, b: { key: 'second', enabled: false, order: 1 } };
  const salon = salonAfter(loaded, userSortedCalendarSetting({ ...ofSalon, settings, sort: ['b', 'a'] }));
  expect(Object.entries(salon?.settings.calendar ?? {})).toEqual([
    ['second', { enabled: false, order: 1 }],
    ['first', { enabled: true, order: 2 }],
  ]);
  expect(salonAfter(load({}))?.settings).toEqual({});
});

it('keeps what was added to the record when the record changes', () => {
  const added = [
    customerSearchApiKeyHasLoaded({ ...ofSalon, apiKey: 'key' }),
    businessExportListHaveLoaded({ ...ofSalon, emailList: 'a@salon.example,b@salon.example' }),
    setPendingDescriptionRequest({ ...ofSalon, pendingDescriptionRequest: 'A new text' }),
    userPendingCalendarSettings({ ...ofSalon, pending: true }),
  ];
  expect(salonAfter(loaded, ...added, load({ name: 'New name', settings: {} }))).toMatchObject({
    name: 'New name',
    algoliaApiKey: 'key',
    pendingDescriptionRequest: 'A new text',
    pendingCalendarSettings: true,
    settings: { pos: { exportEmails: 'a@salon.example,b@salon.example' } },
  });
});

it('takes over new formulas, and ignores those of services that are gone', () => {
  const formulaUpdates = [
    { serviceSetId: 'cuts', serviceId: 'cut', formula: { and: ['lea', 'chair'] } },
    { serviceSetId: 'cuts', serviceId: 'gone', formula: 'lea' },
  ];
  const salon = salonAfter(
    load({ services: { cuts: { children: { cut: { name: 'Cut', formula: 'lea' } } } } }),
    serviceFormulasWereUpdated({ ...ofSalon, formulaUpdates }),
    serviceFormulasWereUpdated(ofSalon),
  );
  expect(salon?.services.get('cuts')?.children.toJS()).toEqual({
    cut: { name: 'Cut', formula: { and: ['lea', 'chair'] } },
  });
});

it.each([
  [authStatusChanged({ uid: 'lea' }), 1],
  [authStatusChanged({}), 0],
  [changeBusiness(), 0],
])('after %o there are %i salons', (action, count) => {
  expect(stateAfter(loaded, action).businesses.size).toBe(count);
});
