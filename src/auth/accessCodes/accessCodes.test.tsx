// @vitest-environment happy-dom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { Prompt } from '../../components/layers/Prompt';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import { persist, updateMap } from '../../data/database';
import { loadSalonTexts } from '../../i18n/translation';
import { startStore } from '../../shell/store.fake';
import { checkUserCanDoAction } from '../access';
import { WithAccessCode } from '../WithAccessCode';
import {
  businessAccessCodesHaveChanged,
  userCreateAccessCode,
  userDeleteAccessCode,
  userUpdateAccessCode,
} from './actions';
import { AccessCodeGate, ActionCodePad } from './pads';
import type { StoredAccessCodes } from './records';
import { businessAccessCodesChildren, restrictedRoutes } from './selectors';
import { accessCodesSideEffects } from './sideEffects';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

// Nothing reaches a real database: the tests read what would be written from the calls of persist
// and updateMap. The fixed id from pushId shows up in the path of a new code, as children/-new.
vi.mock('../../data/database', () => ({
  persist: vi.fn(async () => {}),
  pushId: vi.fn(async () => '-new'),
  updateMap: vi.fn(async () => {}),
}));

/**
 * Each code plays a part: 1111 is the master code, 2222 opens services and may delete receipts,
 * 3333 opens only stocks and allows no action. The 9999 typed below is not among them.
 */
const accessCodes: StoredAccessCodes = {
  posAdmin: '1111',
  adminSettings: { restrictedRoutes: ['services', 'stocks'], allowedActions: {} },
  children: {
    '-lea': { accessCode: '2222', allowedPaths: ['services'], allowedActions: { canDeleteReceipt: true } },
    '-tom': { accessCode: '3333', allowedPaths: ['stocks'] },
  },
};

/**
 * Four digits submit themselves, so type('222') leaves the pad waiting for one more.
 */
const type = (code: string) => {
  for (const digit of code) fireEvent.click(screen.getByRole('button', { name: digit }));
};

let store: ReturnType<typeof startStore>;
beforeAll(() => loadSalonTexts(), 60_000);
beforeEach(() => {
  // Forgets the recorded calls but keeps the implementations given above, so call counts start
  // from zero in each test.
  vi.clearAllMocks();
  store = startStore(accessCodesSideEffects);
});
afterEach(() => store.stop());

/**
 * Passing null tells the store that the salon has no codes; the default stands in only for
 * undefined.
 */
const codesArrive = (codes: StoredAccessCodes | null = accessCodes) =>
  store.dispatch(businessAccessCodesHaveChanged({ accessCodes: codes }));

it('a guarded screen waits for a code that opens it, and keeps what it holds while codes change', async () => {
  const draw = (route: string) => (
    <Provider store={store}>
      <WithAccessCode route={route}>
        <input aria-label={route} />
      </WithAccessCode>
    </Provider>
  );
  const { rerender } = render(draw('services'));
  // Until the codes have arrived it is unknown whether the route is guarded, so the content is
  // held back.
  expect(screen.queryByLabelText('services')).toBeNull();
  codesArrive();
  await screen.findByText("Merci de saisir le code d'accès");
  type('9999');
  await screen.findByText("Code d'accès invalide");
  type('3333');
  await screen.findByText("Vous n'avez pas accès à cette rubrique");
  // The code counts all the same: where it opens, it is not asked for again.
  rerender(draw('stocks'));
  await screen.findByLabelText('stocks');

  rerender(draw('services'));
  // The key event bubbles from the text up to the pad, and the three clicks complete it to 2222:
  // both ways of typing fill one code.
  fireEvent.keyDown(await screen.findByText("Merci de saisir le code d'accès"), { key: '2' });
  type('222');
  const field = await screen.findByLabelText('services');
  codesArrive({ ...accessCodes, posAdmin: '4444' });
  // The very same element proves that the guarded content was not mounted anew, which would lose
  // what was typed in it.
  expect(screen.getByLabelText('services')).toBe(field);
});

it('an action waits for a code that allows it', async () => {
  render(
    <Provider store={store}>
      <Prompt attachments={{ accessCode: AccessCodeGate, accessCodeRelooked: ActionCodePad }} />
    </Provider>,
  );
  const ask = () => store.run(() => checkUserCanDoAction('canDeleteReceipt')).toPromise();

  // Asked before any codes came, the check stays open; null then settles it with true, as nothing
  // is guarded without codes.
  const early = ask();
  codesArrive(null);
  expect(await early).toBe(true);

  codesArrive();
  const allowed = ask();
  await screen.findByText("Merci de saisir le code d'accès");
  // A refusal leaves the prompt open, so the same question can still be answered by 2222.
  type('3333');
  await screen.findByText('Vous ne pouvez pas supprimer ce ticket');
  type('2222');
  expect(await allowed).toBe(true);
  expect(store.getState().globalUI.currentPrompt).toBeNull();

  const left = ask();
  fireEvent.click(await screen.findByText('Annuler'));
  expect(await left).toBe(false);

  // Only where a visit is changed or deleted, a typing error is told apart.
  codesArrive({ ...accessCodes, adminSettings: { ...accessCodes.adminSettings, canDeleteVevent: false } });
  // The answer is not looked at here, only the texts: 9999 matches no code, while 3333 is a stored
  // one that merely lacks the right.
  store.run(() => checkUserCanDoAction('canDeleteVevent'));
  await screen.findByText("Merci de saisir le code d'accès");
  type('9999');
  await screen.findByText("Code d'accès invalide");
  type('3333');
  await screen.findByText('Vous ne pouvez pas supprimer ce rendez-vous');
  fireEvent.click(await screen.findByText('Annuler'));

  // A prompt that another one displaces counts as refused, so whoever asked is not kept waiting.
  const replaced = ask();
  store.dispatch(currentPromptHasChanged({ text: 'Other' }));
  expect(await replaced).toBe(false);
});

const code = {
  accessCode: '5555',
  name: 'Zoé',
  hasTemporalAccess: false,
  routes: ['services'],
  allowedActions: { canDeleteVevent: true, canDeleteReceipt: false },
};
const own = { businessId: 'salon', isMaster: false };

it('codes are written where every tablet reads them, and only what was changed of them', async () => {
  codesArrive();
  // isMaster has to follow own, whose false would otherwise win.
  store.dispatch(userCreateAccessCode({ ...code, ...own, isMaster: true }));
  store.dispatch(userCreateAccessCode({ ...code, ...own }));
  // A new child code needs an id from the asynchronous pushId first, so its write has to be
  // awaited; the updates below are expected to be written at once.
  await vi.waitFor(() => expect(updateMap).toHaveBeenCalledTimes(2));
  const lea = { ...own, accessCodeId: '-lea' };
  // An empty allowedActions changes no right, so the name is all that is written.
  store.dispatch(userUpdateAccessCode({ ...lea, name: 'Léa B.', allowedActions: {} }));
  store.dispatch(userUpdateAccessCode({ ...lea, allowedActions: { canUpdateVevent: false } }));
  expect(vi.mocked(updateMap).mock.calls).toEqual([
    [
      'business_access_codes/salon',
      {
        posAdmin: '5555',
        // The screen on which codes are made is always guarded.
        'adminSettings/restrictedRoutes': ['services', 'accessCode'],
        'adminSettings/allowedActions/canDeleteVevent': true,
        'adminSettings/allowedActions/canDeleteReceipt': false,
        'adminSettings/canDeleteVevent': true,
      },
    ],
    [
      'business_access_codes/salon/children/-new',
      {
        accessCode: '5555',
        name: 'Zoé',
        hasTemporalAccess: false,
        allowedPaths: ['services'],
        'allowedActions/canDeleteVevent': true,
        'allowedActions/canDeleteReceipt': false,
        canDeleteVevent: true,
      },
    ],
    ['business_access_codes/salon/children/-lea', { name: 'Léa B.' }],
    ['business_access_codes/salon/children/-lea', { 'allowedActions/canUpdateVevent': false, canUpdateVevent: false }],
  ]);
  store.dispatch(userDeleteAccessCode(lea));
  // Deleting the master code clears the salon's whole record, the other codes included.
  store.dispatch(userDeleteAccessCode({ ...lea, isMaster: true }));
  expect(vi.mocked(persist).mock.calls).toEqual([
    ['business_access_codes/salon/children/-lea', null],
    ['business_access_codes/salon', null],
  ]);
});

it('a deleted code that was renamed without a network opens nothing; a master code guards what it is not told to allow', () => {
  // The entry has a name but no accessCode, which is what a late rename leaves of a deleted code,
  // so only the master's id '0' remains.
  codesArrive({ posAdmin: '1111', children: { '-lea': { name: 'Léa B.' } } });
  const guarded = restrictedRoutes(store.getState());
  expect(Object.keys(businessAccessCodesChildren(store.getState()))).toEqual(['0']);
  // Settings without restrictedRoutes still guard the default screens; the one action allowed here
  // drops out of the list.
  codesArrive({ posAdmin: '1111', adminSettings: { allowedActions: { canDeleteReceipt: true } } });
  expect(restrictedRoutes(store.getState())).toEqual(guarded.filter((route) => route !== 'delete-receipt'));
});

it('a code that could not be written holds up no later one', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  codesArrive();
  // Fails just the first write; the second falls back to the mock that resolves.
  vi.mocked(updateMap).mockRejectedValueOnce(new Error('full'));
  store.dispatch(userCreateAccessCode({ ...code, ...own }));
  await vi.waitFor(() => expect(console.warn).toHaveBeenCalled());
  store.dispatch(userCreateAccessCode({ ...code, ...own }));
  await vi.waitFor(() => expect(updateMap).toHaveBeenCalledTimes(2));
});

it('a code that another tablet took or removed meanwhile is refused, and the refusal shown', () => {
  codesArrive();
  const titles = () => store.getState().toasts.map(({ title }) => title);
  const taken = { ...code, accessCode: '2222' };
  store.dispatch(userCreateAccessCode({ ...taken, ...own }));
  expect(titles()).toEqual(['accessCode/formLabel/error/exist']);
  store.dispatch(userUpdateAccessCode({ ...code, ...own, accessCodeId: '-gone' }));
  expect(titles()).toEqual(['accessCode/formLabel/error/exist', 'accessCode/gone']);
  expect(updateMap).not.toHaveBeenCalled();
  // A code isn't a duplicate of itself, so an update that carries its own 2222 is written.
  store.dispatch(userUpdateAccessCode({ ...taken, ...own, accessCodeId: '-lea' }));
  expect(updateMap).toHaveBeenCalledOnce();
});
