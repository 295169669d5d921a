import { expect, it } from 'vitest';
import { customerChanges, type SavedCustomer } from './changes';
import type { Customer } from './records';

const at = 1_700_000_000_123;
const more = (amount: number) => ({ '.sv': { increment: amount } });

const anna: Customer = {
  name: 'Anna',
  phone: '+33612345678',
  comment: '7/1',
  birthday: { day: 3, month: 4 },
  skipReminders: true,
  loyalty: {
    visits: { points: 3, amount: 500, visits: 1, createdAt: 1 },
    former: { points: 9, createdAt: 1, deletedAt: 2 },
  },
  cures: { five: { quantity: 5 } },
  vevents: { v1: 'c1' },
};

const save = (saved: Partial<SavedCustomer>) =>
  customerChanges({ customerId: 'anna', customer: {}, customerWas: anna, at, ...saved });

it.each<[string, Partial<SavedCustomer>, object | undefined]>([
  ['the same form', { customer: anna, loyalty: anna.loyalty }, undefined],
  [
    'missing and empty are alike',
    { customer: { email: '', gender: '', skipMarketingSMS: null, birthday: { day: 3, month: 4 } } },
    undefined,
  ],
  [
    'only what differs',
    { customer: { ...anna, email: 'a@b.example', cures: {}, vevents: {} } },
    { 'anna/email': 'a@b.example' },
  ],
  [
    'what was cleared or switched off',
    { customer: { phone: '', comment: '', skipReminders: false, birthday: { day: null, month: null } } },
    {
      'anna/phone': '',
      'anna/phoneCountry': null,
      'anna/comment': '',
      'anna/skipReminders': null,
      'anna/birthday': { day: null, month: null },
    },
  ],
  [
    'a note into which somebody else has written meanwhile',
    { customer: { comment: '7/1\nThé' }, present: { ...anna, comment: '7/1\nAllergie' } },
    { 'anna/comment': '7/1\nAllergie\nThé' },
  ],
  [
    'a balance changes by what was added or taken',
    { loyalty: { visits: { points: 5, amount: 0, visits: 1, deletedAt: 0 } } },
    { 'anna/loyalty/visits/points': more(2), 'anna/loyalty/visits/amount': more(-500) },
  ],
  [
    'a card that the till has offered begins with what it earns',
    {
      customerWas: { ...anna, loyalty: { offered: { points: 0, createdAt: null }, unused: { points: 0 } } },
      loyalty: { offered: { points: 1 }, unused: { points: 0 } },
    },
    { 'anna/loyalty/offered/points': more(1), 'anna/loyalty/offered/createdAt': at },
  ],
  [
    'a renewed card keeps the day on which the customer joined',
    { loyalty: { visits: { ...anna.loyalty?.['visits'], points: 0, __renew: true } } },
    { 'anna/loyalty/visits/points': more(-3), 'anna/loyalty/visits/updatedAt': at },
  ],
  [
    'a card that is missing ends, one that had ended begins again',
    { loyalty: { former: { points: 0 } } },
    {
      'anna/loyalty/former/points': more(-9),
      'anna/loyalty/former/amount': more(0),
      'anna/loyalty/former/visits': more(0),
      'anna/loyalty/former/createdAt': at,
      'anna/loyalty/former/updatedAt': null,
      'anna/loyalty/former/deletedAt': null,
      'anna/loyalty/visits/deletedAt': at,
    },
  ],
  [
    'somebody whom this tablet does not know yet keeps all else',
    { customerWas: undefined, customer: { id: 'anna', name: 'Anna', email: '', comment: '' } },
    { 'anna/name': 'Anna' },
  ],
  [
    'a new customer is one whole record',
    {
      customerWas: null,
      customer: { name: 'Anna', skipMarketingSMS: false },
      loyalty: { visits: { points: 1, __renew: true } },
      cures: { five: { quantity: 5 } },
    },
    {
      anna: {
        name: 'Anna',
        phone: '',
        email: '',
        comment: '',
        gender: '',
        birthday: { day: null, month: null },
        skipReminders: null,
        skipMarketingSMS: null,
        createdAt: 1_700_000_000_000,
        loyalty: { visits: { points: 1, createdAt: at } },
        cures: { five: { quantity: 5 } },
      },
    },
  ],
])('%s', (_, saved, expected) => {
  expect(save(saved)).toEqual(expected);
});
