import { expect, it } from 'vitest';
import { countriesByCode, France } from '../helpers/countries';
import { nameAndPhone, phoneOfCustomer, storedPhone } from './phone';

const belgium = countriesByCode['BE'] ?? France;

it.each([
  [{}, '', 'FR', ''],
  [{ phone: '+33612345678' }, '06 12 34 56 78', 'FR', '+33612345678'],
  [{ phone: '+32470123456' }, '0470 12 34 56', 'BE', '+32470123456'],
  [{ phone: '0470123456', phoneCountry: 'BE' }, '0470 12 34 56', 'BE', '+32470123456'],
  [{ phone: '0612345678' }, '06 12 34 56 78', 'FR', '+33612345678'],
  [{ phone: 'ask her sister' }, 'ask her sister', 'FR', 'ask her sister'],
])('%j is shown as "%s" of %s and stored as "%s"', (customer, phone, countryCode, stored) => {
  const typed = phoneOfCustomer(customer, France);
  expect([typed.phone, typed.country.countryCode, storedPhone(typed)]).toEqual([phone, countryCode, stored]);
});

it.each([
  ['Anna Martin', 'Anna Martin', '', 'FR', false],
  ['Anna 06 12 34 56 78', 'Anna', '06 12 34 56 78', 'FR', true],
  ['+33 6 12 34 56 78 Anna', 'Anna', '06 12 34 56 78', 'FR', true],
  ['+32 470 12 34 56', '', '0470 12 34 56', 'BE', true],
  ['Anna 2', 'Anna', '2', 'FR', false],
])('"%s" names "%s" with the number "%s"', (text, name, phone, countryCode, isValid) => {
  const { country, ...rest } = nameAndPhone(text, France);
  expect({ ...rest, country: country.countryCode }).toEqual({ name, phone, isValid, country: countryCode });
  expect(nameAndPhone(text, belgium).name).toBe(name);
});
