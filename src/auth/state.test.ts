/*
 * Replays lists of actions and checks the auth slice that they leave behind. Most cases are rows
 * of one table, built from a few shared actions; two separate tests cover the full reset on
 * sign-out and the name that is displayed. The tasks that put these actions in the running program
 * are not imported here, so each row writes out the sequence they would produce.
 */
import { expect, it, vi } from 'vitest';
import { changeBusiness, userSelectBusiness } from '../core/business/actions';
import type { Action } from '../core/store/action';
import { stateAfter } from '../shell/store.fake';
import {
  authStatusChanged,
  creatingProfile,
  currentProChanged,
  currentUserName,
  defaultCalendarsChanged,
  loadingFailed,
  localSettingsHaveLoaded,
  passwordConfirmationFailed,
  passwordConfirmationWasRequired,
  passwordWasConfirmed,
  setupUserProfile,
  storeAvailableBusinessName,
  userAuthFailed,
  userChangedAuthTab,
  userConfirmedPassword,
  userRequestedAuth,
} from './state';

// Vitest moves this call above the imports, so modules that import the environment already get the
// empty object while they load.
vi.mock('../core/environment', () => ({ env: {} }));

const request = userRequestedAuth({ email: 'demo@brivane.example', password: 'secret' });
/**
 * Stands on both sides of the request: before it, to see the old error cleared, and after it, to
 * see the waiting end.
 */
const refusal = userAuthFailed({ error: 'WRONG_CREDENTIALS' });
/**
 * The empty first name is deliberate input for the name test below, and the second salon gives a
 * later profile one to drop.
 */
const profile = currentProChanged({ firstName: '', shortName: 'Léa', businesses: { a: true, b: true } });
/**
 * The profile carries no uid, so a uid of 'lea' in a result shows that the merge kept the one from
 * the first action.
 */
const signIn = [authStatusChanged({ uid: 'lea' }), profile];

// A row holds its title, the actions in order and the fields expected. Order matters: a plain
// report after creatingProfile leaves the flag true, while one with createdProfile sets it to
// null.
it.each<[string, readonly Action[], object]>([
  ['a request waits for its answer', [refusal, request], { authenticating: true, lastError: null }],
  [
    'a refusal ends it',
    [request, refusal],
    { authenticating: false, lastError: 'WRONG_CREDENTIALS', isDefined: false },
  ],
  ['another tab of the form clears the error', [refusal, userChangedAuthTab()], { lastError: null }],
  [
    'an account in the making stays so when the accounts report its first sign-in',
    [request, creatingProfile(), authStatusChanged({ uid: 'lea' })],
    { creatingProfile: true, currentPro: { uid: 'lea' } },
  ],
  [
    'until it is announced',
    [creatingProfile(), authStatusChanged({ uid: 'lea', createdProfile: true })],
    { creatingProfile: null, currentPro: { uid: 'lea', createdProfile: true } },
  ],
  [
    'a second report of the same professional keeps the profile',
    [...signIn, authStatusChanged({ uid: 'lea' })],
    { currentPro: { uid: 'lea', shortName: 'Léa' } },
  ],
  [
    'a salon that was taken from the profile is gone',
    [...signIn, currentProChanged({ businesses: { b: true } })],
    { currentPro: { businesses: { b: true } } },
  ],
  [
    'a wrong confirmation leaves the prompt open',
    [passwordConfirmationWasRequired(), userConfirmedPassword('no'), passwordConfirmationFailed()],
    { passwordConfirmation: { required: true, pending: false, error: true } },
  ],
  [
    'the right one closes it',
    [passwordConfirmationWasRequired(), userConfirmedPassword('yes'), passwordWasConfirmed()],
    { passwordConfirmation: {} },
  ],
  [
    'the visible calendars are remembered in their order',
    [localSettingsHaveLoaded({ calendar: 'c', calendars: ['c'] }), defaultCalendarsChanged({ b: true, a: true })],
    { localSettings: { calendar: 'c', calendars: ['b', 'a'] } },
  ],
  ['no visible calendar', [defaultCalendarsChanged(null)], { localSettings: { calendars: [] } }],
  [
    'a salon that is opened once more has not failed yet',
    [loadingFailed({ businessId: 'a' }), userSelectBusiness('a')],
    { failedLoading: undefined },
  ],
  [
    'leaving a salon keeps the professional and the choice',
    [
      ...signIn,
      storeAvailableBusinessName([{ businessId: 'a', businessName: 'Salon A' }]),
      userSelectBusiness('a'),
      changeBusiness(),
    ],
    {
      currentPro: { uid: 'lea' },
      availableBusinessName: [{ businessId: 'a', businessName: 'Salon A' }],
      chosenBusiness: undefined,
    },
  ],
])('%s', (_, actions, expected) => {
  // The match is partial, so a row names just the fields it is about and further ones do not fail
  // it.
  expect(stateAfter(...actions).auth).toMatchObject(expected);
});

it('signing out leaves nothing of the professional', () => {
  // Between them these fill the professional, the access lists, the calendars, the password
  // prompt, the failed loading and the last error, so a field that survives the reset shows up.
  const used = [
    ...signIn,
    setupUserProfile({ businesses: { a: true } }),
    localSettingsHaveLoaded({ calendar: 'c', calendars: ['c'] }),
    passwordConfirmationWasRequired(),
    loadingFailed({}),
    refusal,
  ];
  // Here the whole slice is compared. A report without a uid must equal the untouched state except
  // for isDefined, because the accounts have answered.
  expect(stateAfter(...used, authStatusChanged({})).auth).toEqual({ ...stateAfter().auth, isDefined: true });
});

it('a professional without a first name goes by the short one', () => {
  expect(currentUserName(stateAfter(...signIn))).toBe('Léa');
});
