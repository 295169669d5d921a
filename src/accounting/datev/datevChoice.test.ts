import { expect, it, test } from 'vitest';
import { SKR3 } from './datevAccounts';
import { accountError, canSaveDatevChoice, type DatevChoice, savedDatevSettings } from './datevChoice';

const stored: DatevChoice = { owner: null, exportType: 'SKR3', accounts: SKR3 };
const withService = (service: string) => ({ ...SKR3, konto: { ...SKR3.konto, service } });

test.each<[string, Partial<DatevChoice>, boolean]>([
  ['nothing has changed', {}, false],
  ['another manager', { owner: 'cem' }, true],
  ['an account with a letter', { exportType: 'CUSTOM', accounts: withService('12a') }, false],
  ['an empty account', { exportType: 'CUSTOM', accounts: withService('') }, false],
  ['a negative account', { exportType: 'CUSTOM', accounts: withService('-12') }, true],
])('can be saved: %s', (_, change, expected) => {
  expect(canSaveDatevChoice(stored, { ...stored, ...change })).toBe(expected);
});

it('tells what is wrong with an account', () => {
  expect(['', '12a', '-12'].map(accountError)).toEqual([
    'datevSettings/CustomDatev/errors/emptyField',
    'datevSettings/CustomDatev/errors/needOnlyNumber',
    undefined,
  ]);
});

it('remembers who managed the salon when, and keeps the custom accounts while another chart is used', () => {
  const first = savedDatevSettings({}, { ...stored, owner: 'cem' }, 1000);
  expect(first.owners).toEqual([{ calendarId: 'cem', from: 1000 }]);
  const custom = savedDatevSettings(first, { owner: 'cem', exportType: 'CUSTOM', accounts: withService('8402') }, 2000);
  const last = savedDatevSettings(custom, { owner: null, exportType: 'SKR4', accounts: withService('1') }, 3000);
  expect(last).toEqual({
    owners: [
      { calendarId: 'cem', from: 1000, to: 2000 },
      { calendarId: 'cem', from: 2000, to: 3000 },
      { calendarId: null, from: 3000 },
    ],
    exportType: 'SKR4',
    customDatev: withService('8402'),
  });
});
