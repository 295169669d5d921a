/*
 * Runs lists of actions through the store and looks at the `globalUI` that comes out. The table
 * covers routes, dropdowns, prompts, navigation and update notices, comparing only the fields that
 * each row names. The tests after it need more than that: signing out is compared as a whole
 * state, the change of day by the identity of the time objects, and the left panel under two
 * systems. The mocked system is shared by the whole file and can be changed between runs.
 */
import { DateTime } from 'luxon';
import { expect, it, vi } from 'vitest';
import { authStatusChanged } from '../../auth/state';
import { stateAfter } from '../../shell/store.fake';
import { changeBusiness } from '../business/actions';
import type { Action } from '../store/action';
import type { GlobalUI } from './records';
import {
  appLoadedStateChanged,
  currentAppVersionIs,
  currentBusinessChanged,
  currentDropdownWasToggled,
  currentPromptHasChanged,
  currentTimeChanged,
  displayNextPompt,
  lastAppVersionChanged,
  leftPanelVisibilityChanged,
  newAppUpdate,
  onlineStatusChanged,
  presenceStatusChanged,
  pushPromptToQueue,
  resetTabIndex,
  routeHasChanged,
  screenSizeChanged,
  stripeIsSafe,
  userNavigatedToModuleTab,
  userSawAppUpdate,
} from './state';

/**
 * Mocks are lifted above the imports, so the object that their factory reads must be lifted as
 * well; a plain constant would not exist yet.
 */
const device = vi.hoisted(() => ({ system: 'android' }));

vi.mock('../environment', () => ({ env: {} }));
vi.mock('../../platform/system', () => ({
  // A getter, so that a system set later in a test is seen on the next read instead of the value
  // at import.
  get systemName() {
    return device.system;
  },
}));

const uiAfter = (...actions: readonly Action[]): GlobalUI => stateAfter(...actions).globalUI;

/**
 * Two separate functions that draw nothing; toggling a dropdown only asks whether the component is
 * the same one.
 */
const Menu = () => null;
const Select = () => null;
const route = (name: string) => routeHasChanged({ name });
const clearing = (name: string) => routeHasChanged({ __clearUnlessPresent: name });

// Each row gives a title, the actions in the order in which they are sent, and the part of the
// state that must result.
it.each<[string, readonly Action[], Partial<GlobalUI>]>([
  ['a screen closes the route that it opened', [route('Fee'), clearing('Fee')], { currentRoute: null }],
  ['and no other one', [route('POSPayment'), clearing('Fee')], { currentRoute: { name: 'POSPayment' } }],
  ['nothing to close', [clearing('Fee')], { currentRoute: null }],
  [
    'a dropdown opened again closes, whatever its properties',
    [currentDropdownWasToggled({ component: Menu }), currentDropdownWasToggled({ component: Menu, props: { a: 1 } })],
    { currentDropdown: null },
  ],
  [
    'another dropdown takes its place',
    [currentDropdownWasToggled({ component: Menu }), currentDropdownWasToggled({ component: Select })],
    { currentDropdown: { component: Select } },
  ],
  [
    'prompts come in the order in which they were queued',
    [pushPromptToQueue({ text: '1' }), pushPromptToQueue({ text: '2' }), displayNextPompt()],
    { currentPrompt: { text: '1' }, promptQueue: [{ text: '2' }] },
  ],
  [
    'an empty queue leaves the prompt that is shown',
    [currentPromptHasChanged({ text: 'now' }), displayNextPompt()],
    { currentPrompt: { text: 'now' } },
  ],
  [
    'a navigation without place or properties forgets the former ones',
    [
      userNavigatedToModuleTab({ tab: 'POS', tabIndex: 4, navigateProps: { goToMenu: 'services' } }),
      userNavigatedToModuleTab({ tab: 'ADMIN_MENU' }),
    ],
    { tab: 'ADMIN_MENU', tabIndex: 0, navigateProps: {} },
  ],
  [
    'a navigation can close the route',
    [route('Product'), userNavigatedToModuleTab({ tab: 'POS', dismissRoute: true, tabIndex: 2 }), resetTabIndex()],
    { tab: 'POS', currentRoute: null, tabIndex: 0 },
  ],
  [
    'a new notice is shown again after the last one was put off',
    [newAppUpdate({ appUpdate: { target: '1' } }), userSawAppUpdate(), lastAppVersionChanged({ appUpdate: {} })],
    { appVersion: { dismissed: false } },
  ],
  [
    'another salon changes neither tab nor connection',
    [userNavigatedToModuleTab({ tab: 'POS' }), presenceStatusChanged({ connected: true }), changeBusiness()],
    { tab: 'POS', connected: true },
  ],
])('%s', (_, actions, expected) => {
  expect(uiAfter(...actions)).toMatchObject(expected);
});

it('signing out keeps only what belongs to the device', () => {
  const start = uiAfter();
  // Moves many fields away from their starting values, those that belong to the device as well as
  // those of the session, so that the comparison below can tell what was kept from what was reset.
  const used = [
    screenSizeChanged({ width: 1280, height: 800 }),
    currentAppVersionIs('11.0.1-v12'),
    onlineStatusChanged(true),
    presenceStatusChanged({ connected: true }),
    currentBusinessChanged({ businessId: 'salon' }),
    appLoadedStateChanged({ hasLoaded: true }),
    userNavigatedToModuleTab({ tab: 'POS' }),
    currentPromptHasChanged({ text: 'A prompt' }),
    pushPromptToQueue({ text: 'Another' }),
    stripeIsSafe({ isSafe: false }),
    leftPanelVisibilityChanged(),
  ];
  // The same actions with a `uid` keep the tab. This shows that the reset below comes from the
  // missing `uid` and not from the change of status as such.
  expect(uiAfter(...used, authStatusChanged({ uid: 'pro' })).tab).toBe('POS');
  const left = uiAfter(...used, authStatusChanged({}));
  // Compares the whole state, so a field changed above that outlasts a sign-out makes this fail
  // until it is listed here. The two times are taken from the result itself, as they depend on the
  // moment of the run.
  expect(left).toEqual({
    ...start,
    screenSize: { width: 1280, height: 800 },
    currentAppVersion: '11.0.1-v12',
    online: true,
    connected: true,
    currentTime: left.currentTime,
    today: left.today,
  });
});

it('the day changes with the first tick after midnight', () => {
  // The payload is replaced to make the test independent of the real clock. `setZone` keeps an
  // offset written in the text; without it the time would be converted to the default zone.
  const tick = (time: string) => ({
    ...currentTimeChanged(),
    payload: { currentTime: DateTime.fromISO(time, { setZone: true }) },
  });
  const day = [tick('2026-03-02T09:00'), tick('2026-03-02T23:59')];
  // `today` stays the object of the 09:00 tick, while `currentTime` moves on to 23:59.
  expect(uiAfter(...day)).toMatchObject({
    today: day[0]?.payload.currentTime,
    currentTime: day[1]?.payload.currentTime,
  });
  const midnight = tick('2026-03-03T00:00');
  expect(uiAfter(...day, midnight).today).toBe(midnight.payload.currentTime);
  // The date written is still 2 March, but the offset is another one. `today` must then take the
  // new time, since a day in another zone starts at another moment.
  const elsewhere = tick('2026-03-02T23:59+04:00');
  expect(uiAfter(...day, elsewhere).today).toBe(elsewhere.payload.currentTime);
});

it.each([
  ['android', { showLeftPanel: true, leftPanelShouldFloat: false }],
  ['ios', { showLeftPanel: false, leftPanelShouldFloat: true }],
])('on a small tablet with %s the left panel starts as %o', (system, expected) => {
  // Must be set before the actions run, as the layout after signing out depends on it. It is not
  // put back afterwards, so a test added below would start with 'ios'.
  device.system = system;
  expect(uiAfter(authStatusChanged({}))).toMatchObject(expected);
});
