/*
 * Runs small hand-made receipts through computePeriodCustomStats and compares whole results, so a
 * leftover 0 fails as well as a wrong sum. The last test adds day records up with mergeStats.
 */
import { expect, it } from 'vitest';
import { mergeStats } from './merging';
import { computePeriodCustomStats } from './periodStats';

/**
 * Receipts are keyed r0, r1 and so on by position, and the ids of customers on no file are built
 * from these keys. Object() returns any, so partial receipts pass the type check.
 */
const statsOf = (...receipts: object[]) =>
  computePeriodCustomStats({
    receipts: Object(Object.fromEntries(receipts.map((each, index) => [`r${index}`, each]))),
  });

const anna = { id: 'anna', gender: 'female', createdAt: 10 };
const cut = { serviceId: 'cut', price: 3000, calendars: { lea: 1 } };
const oil = { productId: 'oil', price: 1000, seller: 'tom' };
/**
 * Has neither a service nor a product id, so its 5000 may show up in no revenue or visit below.
 */
const voucher = { giftVoucherId: 'spa', price: 5000, seller: 'tom' };

it('counts what customers bought, by gender, calendar and customer', () => {
  const stats = statsOf(
    { customer: anna, lines: [cut, oil, voucher] },
    { customer: anna, lines: [{ ...oil, calendars: null }] },
    { customer: { id: 'ben' }, lines: [cut] },
    { customerGender: 'child', lines: [cut] },
    { lines: [cut] },
  );
  const annas = {
    revenue: { service: 3000, product: 2000 },
    visits: { cut: 1, service: 1, product: 2, productOnly: 1 },
  };
  const ofLea = { lea: { female: { revenue: { service: 3000 }, visits: { cut: 1, service: 1 } } } };
  // Without the cut, which is Lea's, the first receipt holds only a product for Tom: productOnly
  // is 2 here but 1 for Anna as a whole.
  const ofTom = { tom: { female: { revenue: { product: 2000 }, visits: { product: 2, productOnly: 2 } } } };
  const child = { child: { revenue: { service: 3000 }, visits: { cut: 1, service: 1 } } };
  // Receipts r2 and r4 carry no gender, so they leave no trace, not even an entry for Ben.
  expect(stats).toEqual({
    all: { female: annas },
    calendars: { ...ofLea, ...ofTom },
    customers: {
      anna: { gender: 'female', createdAt: 10, all: { female: annas }, calendars: { ...ofLea, ...ofTom } },
    },
    passingBy: {
      all: child,
      calendars: { lea: child },
      customers: { '+r3': { gender: 'child', all: child, calendars: { lea: child } } },
    },
  });
});

it('takes a sale back with its cancellation, and shares what two people did', () => {
  const colour = {
    ...{ serviceId: 'colour', price: 5001, calendars: { lea: 0.5, tom: 0.5 } },
    steps: { 0: { serviceId: 'wash', seller: 'lea' }, 1: { serviceId: 'dye', seller: 'tom' } },
  };
  const cancelled = { customer: anna, status: 'cancellation', lines: [{ ...cut, price: -3000 }] };
  // Revenue 3000 - 3000 and visits 1 - 1 both end at 0 and vanish; only what is known of the
  // customer stays.
  expect(statsOf({ customer: anna, status: 'cancelled', lines: [cut] }, cancelled)).toEqual({
    customers: { anna: { gender: 'female', createdAt: 10 } },
  });
  const { all, calendars } = statsOf({ customer: anna, lines: { 0: colour } });
  expect(all?.female?.visits).toEqual({ colour: 1, wash: 1, dye: 1, service: 1 });
  expect(calendars?.['tom']).toEqual({
    female: { revenue: { service: 2501 }, visits: { colour: 1, dye: 1, service: 1 } },
  });
});

it('adds days up, whatever their keys are called', () => {
  // JSON.parse makes "__proto__" an ordinary own key, whereas an object literal would set the
  // prototype instead.
  const days = [
    { customers: { anna: { createdAt: 10, visits: { service: 2 } } } },
    {
      customers: JSON.parse('{"anna":{"createdAt":5,"visits":{"product":1,"service":1}},"__proto__":{"createdAt":7}}'),
    },
  ];
  const { customers } = mergeStats(days);
  expect(Object.entries(Object(customers))).toEqual([
    ['anna', { createdAt: 10, visits: { service: 3, product: 1 } }],
    ['__proto__', { createdAt: 7 }],
  ]);
});
