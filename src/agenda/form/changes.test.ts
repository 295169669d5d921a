import { expect, it } from 'vitest';
import type { VeventRequest } from '../../calendar/requests';
import { neededRights } from './changes';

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
