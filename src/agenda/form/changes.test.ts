import { expect, it } from 'vitest';
import type { VeventRequest } from '../../calendar/requests';
import { hasUnsavedChanges, neededRights } from './changes';

const visit: VeventRequest = { start: '2027-03-05 10:00', steps: [{ duration: 30, calendars: ['lea'] }] };
const absence: VeventRequest = { ...visit, abs: { code: 'FR_SICK', duration: 1 } };

it.each<[string, VeventRequest | null, VeventRequest, string[]]>([
  ['a new visit', null, visit, []],
  ['a new absence', null, absence, ['canCreateAbsence']],
  ['a visit of another customer', visit, { ...visit, customer: { id: 'anna' } }, []],
  ['a visit that was moved', visit, { ...visit, start: '2027-03-05 11:00' }, ['canUpdateVevent']],
  ['an absence', absence, absence, ['canUpdateAbsence']],
  ['an absence that becomes a visit', absence, visit, ['canUpdateAbsence', 'canUpdateVevent']],
  ['a visit that becomes an absence', visit, absence, ['canUpdateAbsence', 'canUpdateVevent']],
])('%s needs its rights', (_, loaded, wanted, rights) => {
  expect(neededRights(loaded, wanted)).toEqual(rights);
});

it.each<[string, Partial<VeventRequest>, boolean]>([
  ['an email that was emptied as it was', { customer: { id: 'anna', name: 'Anna', email: '' } }, false],
  ['a price', { steps: [{ duration: 30, calendars: ['lea'], price: 4000 }] }, true],
  ['an email', { customer: { id: 'anna', name: 'Anna', email: 'anna@client.example' } }, true],
  ['a corrected name', { customer: { id: 'anna', name: 'Hannah' } }, true],
])('%s is asked about before it is lost', (_, changes, isAsked) => {
  const loaded = { ...visit, customer: { id: 'anna', name: 'Anna' } };
  expect(hasUnsavedChanges(loaded, { ...loaded, ...changes })).toBe(isAsked);
});
