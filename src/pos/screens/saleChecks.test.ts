/*
 * Pins down the rules that a sale must meet before it goes to payment, when their messages
 * disappear, and when a visit can be cashed. Small builders make a valid sale, and the cases
 * change one thing at a time. The expected strings are the error codes themselves, so renaming one
 * breaks these tests.
 */
import { describe, expect, it } from 'vitest';
import { countriesByCode } from '../../helpers/countries';
import type { CurrentReceiptLine } from '../sale/records';
import { errorRemains, isReadyForLine, saleError, sellsSomething, visitCanBeCashed } from './saleChecks';

/**
 * Two calendars of different types, since having a seller isn't enough: the chair is a resource
 * and a line sold by it still lacks one.
 */
const rules = {
  requiresSeller: true,
  collectsClientInfo: true,
  birthdayIsMandatory: false,
  calendarTypes: new Map([
    ['romane', 'people'],
    ['chair', 'resources'],
  ]),
};
const cut: CurrentReceiptLine = { serviceId: 'cut', price: 2900, vatRate: 0.2, seller: 'romane' };
/**
 * The service is overwritten with undefined, so that the line is a package and nothing else.
 */
const cure: CurrentReceiptLine = { ...cut, serviceId: undefined, cureId: 'five' };
const anne = { name: 'Anne', gender: 'female' };
/**
 * Whatever is given in `others` replaces the defaults. The default sale has no customer, which is
 * accepted even though the rules collect client details.
 */
const sale = (lines: readonly CurrentReceiptLine[], others = {}) => ({
  ...{ lines, customer: null, total: 2900, totalBeforeDiscount: 2900 },
  ...others,
});

describe('what keeps a sale from being paid', () => {
  // The last three cases differ in what there was to pay before the discount. From 2900 down to -1
  // the discount is to blame; a total below zero that started at -1000 or at 0 is `belowZero`.
  it.each([
    ['nothing', sale([cut]), null],
    ['a line sold by a chair', sale([cut, { ...cut, seller: 'chair' }]), 'missingSeller'],
    ['a step that nobody did', sale([{ ...cut, steps: [{ seller: 'romane' }, {}] }]), 'missingSeller'],
    ['an appointment that is still to be chosen', sale([cut, { appointmentId: null }]), null],
    ['a package for nobody', sale([cure]), 'missingCureCustomer'],
    ['half a birthday', sale([cut], { customer: { ...anne, birthday: { day: 3, month: null } } }), 'birthday'],
    ['a customer without gender', sale([cut], { customer: { name: 'Anne' } }), 'missingGender'],
    [
      'a package for somebody without a name',
      sale([{ ...cure, cureCustomer: { gender: 'male' } }]),
      'missingCureCustomerName',
    ],
    ['more discount than there is to pay', sale([cut], { total: -1 }), 'invalidDiscount'],
    ['less than nothing', sale([cut], { total: -1000, totalBeforeDiscount: -1000 }), 'belowZero'],
    ['a discount on nothing', sale([cut], { total: -500, totalBeforeDiscount: 0 }), 'belowZero'],
  ])('%s', (_, given, error) => expect(saleError(given, rules)).toBe(error));

  it.each([
    ['a number that lacks digits', '06 13 8', 'FR', undefined, 'cureCustomerPhoneError'],
    ['one that was changed into a wrong one', '06 13 8', 'FR', '06 13 80 12 34', 'cureCustomerPhoneError'],
    ['one that her file has like this', '06 13 8', 'FR', '06 13 8', null],
    ['a Belgian one', '0470 12 34 56', 'BE', undefined, null],
    ['a German one', '030 12345678', 'DE', undefined, null],
    ['none', '', 'FR', undefined, null],
  ])('a package for somebody with %s', (_, phone, country, before, error) => {
    const zoe = { name: 'Zoé', gender: 'female', phone, phoneCountry: countriesByCode[country] };
    // Null stands for somebody whose details weren't known before. With a former number, the short
    // `06 13 8` passes if it is unchanged and is refused if it replaces a complete one.
    const cureCustomerWas = before === undefined ? null : { ...zoe, phone: before };
    expect(saleError(sale([{ ...cure, cureCustomer: zoe, cureCustomerWas }]), rules)).toBe(error);
  });

  it('stays until its cause is gone when the salon asks much of its customers, else until the next change', () => {
    // A total of 0 is enough to keep the discount error, and 100 clears it. Taking the customer
    // away clears it too, though the total is still 0.
    const overdrawn = sale([cut], { customer: anne, total: 0 });
    expect(errorRemains('invalidDiscount', overdrawn, rules)).toBe(true);
    expect(errorRemains('invalidDiscount', { ...overdrawn, total: 100 }, rules)).toBe(false);
    expect(errorRemains('invalidDiscount', { ...overdrawn, customer: null }, rules)).toBe(false);
    expect(errorRemains('missingSeller', overdrawn, { ...rules, collectsClientInfo: false })).toBe(false);
  });
});

it('knows when there is something to sell, and when the last line waits for its choice', () => {
  // None of the three sells anything: a service not chosen yet, a quantity of 0, and a line that
  // has neither an item nor a price above 0.
  expect(sellsSomething([{ serviceId: null }, { ...cut, quantity: 0 }, { price: 0, vatRate: 0.2 }])).toBe(false);
  // A chosen service counts even while its price is open.
  expect(sellsSomething([{ serviceId: 'gift', price: null }])).toBe(true);
  expect(isReadyForLine([])).toBe(true);
  // A product still to be chosen on the last line blocks the next one, whereas a line without a
  // service is ready once it has a price, as the 1200 below shows.
  expect(isReadyForLine([cut, { productId: null }])).toBe(false);
  expect(isReadyForLine([{ serviceId: null, price: 1200 }])).toBe(true);
});

it('cashes a visit that was paid online from its beginning on, for seven days', () => {
  const hour = 3_600_000;
  // The visit starts at hour 1000 and the clock is set relative to it, so -1 means one hour before
  // the start.
  const canBeCashed = (hoursAgo: number, others = {}) =>
    visitCanBeCashed([{ start: 1000 * hour, paymentMethod: 'card', ...others }], (1000 + hoursAgo) * hour);
  // The start itself is included and the end is not: at 167.99 hours the visit can still be
  // cashed, at 168 no longer.
  expect([-1, 0, 7 * 24 - 0.01, 7 * 24].map((hoursAgo) => canBeCashed(hoursAgo))).toEqual([false, true, true, false]);
  // The start doesn't hold back a prepayment, nor a visit without a payment method: both can be
  // cashed an hour early.
  expect(canBeCashed(-1, { isPrePayment: true })).toBe(true);
  expect(canBeCashed(-1, { paymentMethod: null })).toBe(true);
});
