import { OrderedMap } from 'immutable';
import { expect, it } from 'vitest';
import { France } from '../../helpers/countries';
import { createdCustomer, pickedCustomer, withField } from './customer';

const programs = OrderedMap([
  ['visits', {}],
  ['club', { mustSubscribe: true }],
]);
const offered = { programs, isSale: false, defaultCountry: France };
const newCard = { amount: 0, points: 0, visits: 0, createdAt: null };

it('a picked customer has her number as people read it; a sale offers the programs that she lacks', () => {
  const anna = { name: 'Anna', phone: '+32470123456', loyalty: { club: { points: 3 } }, vevents: { v1: 'c1' } };
  const { customer, country } = pickedCustomer('anna', anna, offered);
  expect([customer.id, customer.phone, country.countryCode, customer.loyalty]).toEqual([
    'anna',
    '0470 12 34 56',
    'BE',
    anna.loyalty,
  ]);
  expect(customer).not.toHaveProperty('vevents');
  expect(pickedCustomer('anna', anna, { ...offered, isSale: true }).customer.loyalty).toEqual({
    ...anna.loyalty,
    visits: newCard,
  });
});

it('somebody is made from what was typed', () => {
  const { customer } = createdCustomer('Anna 06 12 34 56 78', 1_700_000_000_123, offered);
  expect(customer).toMatchObject({ name: 'Anna', phone: '06 12 34 56 78', createdAt: 1_700_000_000_000 });
});

it('emptied fields stay, so that they are saved; nobody is left when all are empty', () => {
  const at = 5_500;
  expect(withField({ id: 'anna', comment: 'x' }, { comment: '' }, at)).toEqual({ id: 'anna', comment: '' });
  expect(withField({ email: 'a' }, { email: '' }, at)).toBeNull();
  expect(withField(null, { name: 'A' }, at)).toEqual({ name: 'A', createdAt: 5_000 });
  expect(withField(null, { phone: '1' }, at)).toEqual({ phone: '1' });
});
