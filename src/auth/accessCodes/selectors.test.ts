/*
 * Checks what the access-code selectors answer while the codes are still on their way, when the
 * salon has none, and when no code, an ordinary code or the master code is in use. The states are
 * made by passing actions to `stateAfter`, so the stored form of the codes goes through the
 * reducer before a selector sees it. `CODES` is the usual salon, with a master code and Léa's;
 * other cases take parts away from it or replace its settings.
 */
import { expect, it, vi } from 'vitest';
import { userNavigatedToModuleTab } from '../../core/globalUI/state';
import { stateAfter } from '../../shell/store.fake';
import { businessAccessCodesHaveChanged, setCurrentAccessCode } from './actions';
import type { StoredAccessCodes } from './records';
import {
  businessAccessCodesChildren,
  canDoAction,
  hasTemporalAccess,
  isAllowedToExportData,
  isAllowedToUseRoute,
  masterRestricts,
  pathsOfAccessCode,
  restrictedRoutes,
} from './selectors';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

/**
 * The right to delete stands twice because the reader lays the outer field over the one in
 * `allowedActions`. Without the outer one it would be read as false.
 */
const lea = {
  accessCode: '2222',
  name: 'Léa',
  allowedPaths: { 0: 'services', 1: 'account-vat' },
  canDeleteVevent: true,
  allowedActions: { canDeleteVevent: true, canCreateAbsence: true },
  hasTemporalAccess: true,
};

/**
 * A right set to true on the master code is free for everybody. Here that holds for
 * `canUpdateVevent` and `canUpdateAbsence`; the other actions need a code.
 */
const CODES: StoredAccessCodes = {
  posAdmin: '1111',
  adminSettings: {
    // The database gives a list as a record of its places.
    restrictedRoutes: { 0: 'services', 1: 'stocks', 2: 'accessCode', 3: 'account-vat' },
    canDeleteVevent: false,
    canUpdateVevent: true,
    allowedActions: { canDeleteVevent: false, canUpdateVevent: true, canUpdateAbsence: true },
  },
  children: { '-lea': lea },
};

/** The salon with its codes, after somebody has typed the one with the given id. */
function salon(accessCodes: StoredAccessCodes | null = CODES, used?: string) {
  const arrived = businessAccessCodesHaveChanged({ accessCodes });
  // Taken from the state and not from `CODES`: only there are the paths real lists, and only there
  // does the master code have an entry, under '0'.
  const code = used ? businessAccessCodesChildren(stateAfter(arrived))[used] : undefined;
  return stateAfter(arrived, ...(code ? [setCurrentAccessCode({ newAccessCode: code })] : []));
}

// The three answers are for a route that Léa's code opens, a guarded one that it does not, and no
// route. Child codes without a master code count as no codes.
it.each([
  ['before the codes are there', stateAfter(), [false, false, true]],
  ['without codes', salon(null), [true, true, true]],
  ['without a master code', salon({ children: { '-lea': lea } }), [true, true, true]],
  ['with no code typed', salon(), [false, false, true]],
  ['with the code that opens it', salon(CODES, '-lea'), [true, false, true]],
  ['with the master code', salon(CODES, '0'), [true, true, true]],
])('opens guarded screens %s', (_, state, [services, stocks, unguarded]) => {
  expect(isAllowedToUseRoute(state, 'services')).toBe(services);
  expect(isAllowedToUseRoute(state, 'stocks')).toBe(stocks);
  expect(isAllowedToUseRoute(state)).toBe(unguarded);
});

it('closes again when the agenda is shown', () => {
  const code = businessAccessCodesChildren(salon())['0'] ?? { allowedActions: {} };
  const opened = [
    businessAccessCodesHaveChanged({ accessCodes: CODES }),
    setCurrentAccessCode({ newAccessCode: code }),
  ];
  const goTo = (tab: 'POS' | 'CALENDAR') => stateAfter(...opened, userNavigatedToModuleTab({ tab }));
  // Shows that the code survives a change to another tab, so that the next line proves the agenda
  // to be the cause.
  expect(isAllowedToUseRoute(goTo('POS'), 'stocks')).toBe(true);
  expect(isAllowedToUseRoute(goTo('CALENDAR'), 'stocks')).toBe(false);
});

it('asks for a code for every action that is not free for everybody, whichever code is in use', () => {
  const state = salon(CODES, '0');
  expect(masterRestricts(stateAfter(), 'canUpdateVevent')).toBe(true);
  expect(masterRestricts(salon(null), 'canDeleteVevent')).toBe(false);
  expect(masterRestricts(state, 'canUpdateVevent')).toBe(false);
  // The master code is in use here, and still the answer is yes.
  expect(masterRestricts(state, 'canDeleteVevent')).toBe(true);
  // Its form shows what was never set as guarded, and so keeps it guarded when it is saved.
  expect(masterRestricts(state, 'canDeleteReceipt')).toBe(true);
  // The stored routes come first, then the actions that are not free.
  expect(pathsOfAccessCode(state, '0')).toEqual([
    ...['services', 'stocks', 'accessCode', 'account-vat', 'delete-vevent', 'delete-receipt'],
    ...['create-absence', 'delete-absence', 'open-attendance-menu'],
  ]);
  expect(pathsOfAccessCode(state, '-lea')).toEqual(['services', 'account-vat', 'delete-vevent', 'create-absence']);
});

it.each([
  ['1111', 'canDeleteReceipt', true],
  ['2222', 'canDeleteVevent', true],
  ['2222', 'canDeleteReceipt', false],
  ['3333', 'canDeleteVevent', false],
] as const)('lets %s do %s: %s', (typed, action, isAllowed) => {
  expect(canDoAction(salon(), typed, action)).toBe(isAllowed);
});

it('guards many screens when the master code was made without settings', () => {
  // With no `adminSettings` at all the defaults decide what is guarded.
  const state = salon({ posAdmin: '1111' });
  expect(restrictedRoutes(state)).toContain('accounting-dashboard');
  expect(masterRestricts(state, 'canUpdateVevent')).toBe(false);
  expect(masterRestricts(state, 'canCreateAbsence')).toBe(true);
});

it('tells who sees days gone by, and who exports them', () => {
  // Without children only the master code is left, which closes period screens even if they are
  // not guarded themselves.
  const { children, ...alone } = CODES;
  expect(hasTemporalAccess(salon(alone), 'periods-receipts')).toBe(false);
  expect(hasTemporalAccess(salon(), 'periods-receipts')).toBe(true);
  expect(hasTemporalAccess(salon(), 'account-vat')).toBe(false);
  expect(hasTemporalAccess(salon(CODES, '-lea'), 'account-vat')).toBe(true);

  expect(isAllowedToExportData(salon(null), 'customers')).toBe(true);
  expect(isAllowedToExportData(salon(), 'account-vat')).toBe(false);
  expect(isAllowedToExportData(salon(CODES, '-lea'), 'account-vat')).toBe(true);
  // Léa may see these periods, but the route belongs to no export group.
  expect(isAllowedToExportData(salon(CODES, '-lea'), 'periods-receipts')).toBe(false);
  // One guarded accounting screen that Léa's code does not open is enough to refuse the export of
  // the whole group.
  const another = { ...CODES.adminSettings, restrictedRoutes: ['account-vat', 'accounting-revenue'] };
  expect(isAllowedToExportData(salon({ ...CODES, adminSettings: another }, '-lea'), 'account-vat')).toBe(false);
});
