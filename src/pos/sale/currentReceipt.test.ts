import { describe, expect, it, test } from 'vitest';
import type { Action } from '../../core/store/action';
import type { ReceiptDiscount } from '../receipt';
import * as actions from './actions';
import { currentReceiptReducer } from './currentReceipt';
import type { ApplicableCure, CurrentReceipt, CurrentReceiptLine, ReceiptCustomer } from './records';
import { linesWithDiscounts, totalsOf } from './totals';
import { ownVisit, paidVisits, stepsOf } from './visits';

const sale = (lines: readonly CurrentReceiptLine[], discounts: readonly ReceiptDiscount[] = []): Action =>
  actions.newReceiptWasAddedToStack({ lines, discounts, customer: { id: 'anna' } });

const saleAfter = (...done: readonly Action[]): CurrentReceipt => {
  const receipt = done.reduce<CurrentReceipt | undefined>(currentReceiptReducer, undefined);
  if (!receipt) throw new Error('Nothing was done');
  return receipt;
};

const service = (price: number, more: CurrentReceiptLine = {}): CurrentReceiptLine => ({
  serviceId: 's',
  price,
  ...more,
});
const totalOf = (receipt: CurrentReceipt) => totalsOf(receipt).total;
const pricesOf = ({ lines }: CurrentReceipt) => lines.map(({ price }) => price);
const setQuantity = (quantity: number, lineIndex = 0) =>
  actions.userUpdatedReceiptLineQuantity({ lineIndex, quantity });

describe('a quantity', () => {
  it('changes the price and gives it back, while all that leaves the sale is in whole cents', () => {
    const three = sale([service(1000, { quantity: 3 })]);
    const two = saleAfter(three, setQuantity(2));
    expect(two.lines[0]?.price).toBeCloseTo(666.666, 2);
    expect(linesWithDiscounts(two)[0]).toMatchObject({ price: 667, priceBeforeDiscount: null });
    expect(totalOf(saleAfter(three, setQuantity(2), setQuantity(3)))).toBe(1000);
  });

  it('may be 0, and what a piece costs is kept', () => {
    const none = saleAfter(sale([service(1000, { quantity: 2 })]), setQuantity(0));
    expect(none.lines[0]).toMatchObject({ price: 0, quantity: 0, unitPrice: 500 });
    expect(currentReceiptReducer(none, setQuantity(3)).lines[0]?.price).toBe(1500);
    const priced = currentReceiptReducer(none, actions.userUpdatedReceiptLinePrice({ lineIndex: 0, price: 700 }));
    expect(priced.lines[0]).toMatchObject({ price: 700, quantity: 1 });
  });

  it('of a service in steps changes each step to the cent', () => {
    const steps = [{ price: 1000 }, { price: null }, { price: 500 }];
    const receipt = saleAfter(sale([service(1500, { quantity: 3, steps })]), setQuantity(2));
    expect(receipt.lines[0]).toMatchObject({ price: 1000, steps: [{ price: 666 }, { price: null }, { price: 334 }] });
  });

  it('counts the steps of a service that is chosen for several pieces, and of those that a package leaves', () => {
    const steps = [{ price: 3000 }, { price: 2000 }];
    const chosen = actions.userUpdatedReceiptLineItem({
      lineIndex: 0,
      serviceId: 's',
      quantity: 2,
      price: 10_000,
      steps,
    });
    const two = [sale([{ serviceId: null, quantity: 2 }]), chosen];
    expect(pricesOf(saleAfter(...two, setQuantity(3)))).toEqual([15_000]);
    const paidOne = pay({ lines: { 0: { quantity: 1 } } });
    const left = actions.paymentWasInterrupted();
    expect(pricesOf(saleAfter(...two, paidOne, left, setQuantity(2)))).toEqual([10_000, 5000]);
  });
});

test('new lines are taken to be sold by whoever sold the last one', () => {
  const add = actions.userAddedServiceToReceipt();
  expect(saleAfter(add).lines[0]?.seller).toBeUndefined();
  const soldBy = (line: CurrentReceiptLine) =>
    saleAfter(sale([service(1, { seller: 'a' }), line]), add).lines.at(-1)?.seller;
  expect(soldBy(service(1, { sellers: ['b', 'c'] }))).toBe('b');
  expect(soldBy(service(1, { calendars: { d: 0.5, e: 0.5 } }))).toBe('d');
  expect(soldBy(service(1, { steps: [{ seller: 'f' }, { seller: 'g' }, {}] }))).toBe('g');
  expect(soldBy(service(1))).toBe('a');
});

test('the person of a step also does the next ones that have nobody', () => {
  const steps = [{}, { seller: 'b' }, {}];
  const chosen = actions.userUpdatedReceiptLineStepSeller({ lineIndex: 0, stepIndex: 0, seller: 'a' });
  expect(saleAfter(sale([service(1, { steps })]), chosen).lines[0]?.steps).toEqual([
    { seller: 'a' },
    { seller: 'b' },
    { seller: 'a' },
  ]);
});

test('whoever did a service has its revenue until somebody else is chosen, or another service', () => {
  const priced = service(5000, { calendars: { romane: 1 }, steps: [{ seller: 'romane' }, { seller: 'romane' }] });
  const sharesAfter = (done: Action) => saleAfter(sale([priced]), done).lines[0]?.calendars;
  const step = { lineIndex: 0, stepIndex: 1 };
  expect(sharesAfter(setQuantity(2))).toEqual({ romane: 1 });
  expect(sharesAfter(actions.userUpdatedReceiptLineStepSeller({ ...step, seller: 'camille' }))).toBeUndefined();
  expect(sharesAfter(actions.userUpdatedReceiptLineStepSellers({ ...step, sellers: ['camille'] }))).toBeUndefined();
  expect(sharesAfter(actions.userUpdatedReceiptLineItem({ lineIndex: 0, serviceId: 'other' }))).toBeUndefined();
});

test('the same product scanned again counts one more', () => {
  const scan = actions.userAddedProductToReceipt({ productId: 'p', product: { title: 'Huile', price: 1690 } });
  expect(saleAfter(scan, scan).lines).toMatchObject([{ productId: 'p', quantity: 2, price: 3380 }]);
});

test('an appointment takes the place of the lines that waited for one', () => {
  const wait = actions.userAddedAppointmentToReceipt();
  const chosen = actions.appointmentWasAddedToReceipt({ lines: [service(5200)], appointment: { v: ['a'] } });
  const receipt = saleAfter(wait, sale([service(1)]), wait, wait, chosen);
  expect(pricesOf(receipt)).toEqual([1, 5200]);
  expect(stepsOf(paidVisits(receipt))).toEqual({ v: ['a'] });
});

describe('a sale without lines', () => {
  const removed = actions.userRemovedReceiptLine({ lineIndex: 0 });
  const paid = (amount: number, paymentIntentId?: string) =>
    actions.paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'creditCard', amount, paymentIntentId } });

  it.each([
    ['deleted', removed],
    ['out of stock', actions.userResolvedStockWarnings({ receiptOps: [{ lineIndex: 0, quantity: 0 }] })],
  ])('keeps its customer, and what a reader has charged: %s', (_, empty) => {
    const begun = [sale([service(3400)], [{ type: 'percent', value: 10 }]), paid(1000), paid(2400, 'intent')];
    const { customer, discounts, paymentMethods } = saleAfter(...begun, empty);
    expect([customer, discounts]).toEqual([{ id: 'anna' }, undefined]);
    expect(paymentMethods.map(({ paymentIntentId }) => paymentIntentId)).toEqual(['intent']);
  });

  it('is no longer that of a visit that was chosen by mistake, nor paid by its card', () => {
    const onlineCharge = { id: 'charge', amount: 5200, fee: 0 };
    const chosen = actions.appointmentWasAddedToReceipt({
      ...{ lines: [service(5200), service(900)], appointment: { v: ['a'], w: ['a'] }, onlineCharge },
    });
    const others = saleAfter(sale([service(1)]), chosen, actions.userRemovedReceiptLine({ lineIndex: 1 }));
    expect(paidVisits(others)).toMatchObject([{ appointment: { v: ['a'], w: ['a'] }, onlineCharge }]);
    const left = currentReceiptReducer(others, actions.userRemovedReceiptLine({ lineIndex: 1 }));
    expect([paidVisits(left), pricesOf(left)]).toEqual([[], [1]]);
    // Its saved card can have been charged at the till, for a sale that was not stored.
    const visit = actions.appointmentWasAddedToReceipt({ lines: [service(5200)], appointment: { v: ['a'] } });
    const charged = saleAfter(visit, actions.onlineChargeHasChanged({ veventId: 'v', onlineCharge }));
    expect(paidVisits(charged)).toMatchObject([{ onlineCharge }]);
  });

  it('is paid by a card of its visit while it sells something of that', () => {
    const visit = { lines: [service(5200)], appointment: { v: ['a'] }, paymentIntentIds: ['intent'] };
    const chosen = saleAfter(sale([service(1)]), actions.appointmentWasAddedToReceipt(visit), paid(5200, 'intent'));
    expect([paidVisits(chosen).length, chosen.paymentMethods.length]).toEqual([1, 1]);
    const none = currentReceiptReducer(chosen, setQuantity(0, 1));
    expect([paidVisits(none), none.paymentMethods]).toEqual([[], []]);
    // One card has paid for mother and daughter.
    const both = actions.appointmentWasAddedToReceipt({ ...visit, appointment: { w: ['a'] } });
    const mother = [both, actions.userRemovedReceiptLine({ lineIndex: 2 })];
    expect(mother.reduce(currentReceiptReducer, chosen).paymentMethods).toMatchObject([{ paymentIntentId: 'intent' }]);
  });

  it('pays the visit with which it began by any service, not by a product or by another visit', () => {
    const begun = actions.newReceiptWasAddedToStack({
      ...{ lines: [service(1)], customer: { id: 'anna' } },
      visits: [ownVisit({ appointment: { v: ['a'] }, paymentIntentIds: ['intent'] })],
    });
    const visitsAfter = (...done: readonly Action[]) => paidVisits(saleAfter(begun, ...done)).map(({ id }) => id);
    const oil = actions.userAddedProductToReceipt({ productId: 'oil', product: { title: 'Huile', price: 1690 } });
    const amount = actions.userAddedAmountToReceipt({ amount: 1000 });
    const other = actions.appointmentWasAddedToReceipt({ lines: [service(5200)], appointment: { w: ['a'] } });
    expect(visitsAfter(oil, removed)).toEqual([]);
    expect(visitsAfter(oil, removed, amount)).toEqual(['v']);
    expect(visitsAfter(removed, actions.userAddedAppointmentToReceipt(), other)).toEqual(['w']);
    expect(visitsAfter(removed, actions.userAddedAppointmentToReceipt(), other, amount)).toEqual(['w']);
    // It is not the next customer's, and neither is what her card has paid.
    const berta = actions.userUpdatedReceiptCustomer({ customer: { id: 'berta' } });
    expect(visitsAfter(removed, berta, amount)).toEqual([]);
    expect(saleAfter(begun, paid(5200, 'intent'), removed, berta, amount).paymentMethods).toEqual([]);
  });

  it('pays the visit with which it began by its own lines only, once somebody else stands at the till', () => {
    const visitsAfter = (customerId: string | undefined, ...done: readonly Action[]) => {
      const visits = [ownVisit({ appointment: { v: ['a'] }, customerId })];
      const lines = [service(5200, { comingFromAppointment: true })];
      const sale = saleAfter(actions.newReceiptWasAddedToStack({ lines, visits }), ...done);
      // The device keeps it while a card is read: a page that closes brings it back as it was.
      const kept = saleAfter(actions.restorePendingReceiptTPE({ pendingReceiptTPE: { receipt: sale } }));
      expect(paidVisits(kept)).toEqual(paidVisits(sale));
      return paidVisits(sale).map(({ id }) => id);
    };
    const choose = (customer: ReceiptCustomer | null) => actions.userUpdatedReceiptCustomer({ customer });
    const [anna, berta, nobody] = [choose({ id: 'anna' }), choose({ id: 'berta' }), choose(null)];
    const other = [removed, actions.userAddedAmountToReceipt({ amount: 3400 })];
    expect(visitsAfter('anna', anna, berta)).toEqual(['v']);
    expect(visitsAfter('anna', anna, berta, ...other)).toEqual([]);
    expect(visitsAfter('anna', anna, nobody, berta, ...other)).toEqual([]);
    expect(visitsAfter('anna', anna, choose({ name: 'Cleo' }), ...other)).toEqual([]);
    // She was chosen by mistake, or the visit was nobody's.
    expect(visitsAfter('anna', anna, berta, anna, ...other)).toEqual(['v']);
    expect(visitsAfter('anna', anna, berta, ...other, anna)).toEqual(['v']);
    expect(visitsAfter(undefined, choose({ name: 'Cleo' }), ...other)).toEqual(['v']);
  });
});

describe('discounts', () => {
  it('of single lines stay with their lines', () => {
    const lines = { 0: { type: 'amount', value: 100 }, 2: { type: 'amount', value: 50 } } as const;
    const receipt = saleAfter(
      sale([service(1000), service(2000), service(3000)], [{ lines }]),
      actions.userRemovedReceiptLine({ lineIndex: 0 }),
    );
    expect(linesWithDiscounts(receipt).map(({ price }) => price)).toEqual([2000, 2950]);
    const sorted = actions.userResolvedStockWarnings({ receiptOps: [{ lineIndex: 0, quantity: 0 }] });
    expect(linesWithDiscounts(currentReceiptReducer(receipt, sorted)).map(({ price }) => price)).toEqual([2950]);
  });

  it('keep their figure when euros become percent, at most 100', () => {
    const change = (type: 'percent' | 'amount') => actions.userUpdatedReceiptDiscountType({ discountIndex: 0, type });
    const values = (...done: readonly Action[]) => saleAfter(...done).discounts?.map(({ value }) => value);
    expect(values(sale([], [{ type: 'amount', value: 500 }]), change('percent'))).toEqual([5]);
    expect(values(sale([], [{ type: 'amount', value: 500 }]), change('percent'), change('amount'))).toEqual([500]);
    expect(values(sale([], [{ type: 'amount', value: 15_000 }]), change('percent'))).toEqual([100]);
  });

  it('never make a sale dearer', () => {
    const typed = actions.userUpdatedReceiptDiscountValue({ discountIndex: 0, value: -10 });
    expect(totalOf(saleAfter(sale([service(1000)], [{ type: 'percent' }]), typed))).toBe(900);
  });

  it('that are rewards shrink and grow with the sale', () => {
    const reward = (applicableValue: number, restrict?: 'services'): ReceiptDiscount => ({
      type: 'amount',
      value: applicableValue,
      reward: { loyaltyId: 'l', applicableValue, restrict },
    });
    const values = ({ discounts }: CurrentReceipt) => discounts?.map(({ value }) => value);
    const add = (...discounts: readonly ReceiptDiscount[]) => actions.userAddedDiscountsToReceipt({ discounts });
    const more = actions.userAddedAmountToReceipt({ amount: 1000 });
    const small = saleAfter(sale([service(600)]), more, add(reward(1000, 'services'), reward(2000)));
    expect(values(small)).toEqual([600, 1000]);
    expect(values(currentReceiptReducer(small, more))).toEqual([600, 2000]);
    const removed = actions.userRemovedReceiptLine({ lineIndex: 0 });
    expect(values(currentReceiptReducer(small, removed))).toEqual([0, 1000]);
    const typed = { ...reward(2000), handSet: true };
    expect(values(saleAfter(sale([service(600)]), add(typed), more))).toEqual([2000]);
  });
});

const cure: ApplicableCure = {
  id: 'cure',
  quantity: 1,
  unitPrice: 3333,
  lastVisitPrice: 3334,
  services: { s: 1 },
  lines: { 1: { quantity: 1 } },
};
const pay = (changes: Partial<ApplicableCure> = {}, amount = 3333) =>
  actions.paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cure', amount, cure: { ...cure, ...changes } } });

describe('a package of visits', () => {
  const packageLine = { cureId: 'm', price: 10_000, quantity: 1, emittedCuresId: ['cure'] };

  it('pays some pieces of a line, and costs what its own line really costs', () => {
    const receipt = saleAfter(
      sale([packageLine, service(8000, { quantity: 2 })]),
      pay({ isNew: true, originalQuantity: 3 }, 0),
    );
    expect(receipt.lines.slice(1)).toMatchObject([
      { price: 3333, quantity: 1, paymentCureId: 'cure', defaultUnitPrice: 4000 },
      { price: 4000, quantity: 1 },
    ]);
    expect(receipt.paymentMethods).toMatchObject([{ amount: 3333, emittedCureId: 'cure', usedCureQuantity: 1 }]);
    // Without the line that sells it, nothing is paid by it.
    const removed = currentReceiptReducer(receipt, actions.userRemovedReceiptLine({ lineIndex: 0 }));
    expect([pricesOf(removed), removed.paymentMethods]).toEqual([[4000, 4000], []]);
  });

  it('costs the same when it pays as when it is stored, though the line that it pays bears no discount', () => {
    const discount: ReceiptDiscount = { type: 'amount', value: 1500 };
    const receipt = saleAfter(
      sale([packageLine, service(5000)], [discount]),
      pay({ isNew: true, originalQuantity: 3 }, 0),
    );
    expect(linesWithDiscounts(receipt).map(({ price }) => price)).toEqual([8500, 2833]);
    expect(receipt.paymentMethods[0]?.amount).toBe(2833);
  });

  it('leaves a reward to what it does not pay', () => {
    const reward: ReceiptDiscount = { type: 'amount', value: 1000, reward: { loyaltyId: 'l', applicableValue: 1000 } };
    const receipt = saleAfter(sale([service(600), service(5000)], [reward]), pay());
    expect([receipt.discounts?.[0]?.value, totalOf(receipt)]).toEqual([600, 3333]);
  });

  it('gives the rest of its price with the last visit', () => {
    const all = { isNew: true, originalQuantity: 3, quantity: 3 };
    const receipt = saleAfter(
      sale([packageLine, service(12_000, { quantity: 3 })]),
      pay({ ...all, lines: { 1: { quantity: 3, willBeThelastUse: true } } }),
    );
    expect(pricesOf(receipt)).toEqual([10_000, 3334, 6666]);
    expect(receipt.paymentMethods[0]?.amount).toBe(10_000);
  });

  it('is taken off alone, and only when another customer is chosen', () => {
    const other = { id: 'other', lines: { 0: { quantity: 1 } } };
    const paid = saleAfter(sale([service(5000), service(4000)]), pay(), pay(other));
    expect(pricesOf(paid)).toEqual([3333, 3333]);
    const removed = actions.paymentMethodWasRemovedFromReceipt({ paymentMethodIndex: 0 });
    expect(pricesOf(currentReceiptReducer(paid, removed))).toEqual([3333, 4000]);
    const choose = (id: string) =>
      currentReceiptReducer(paid, actions.userUpdatedReceiptCustomer({ customer: { id, email: 'a@b.example' } }));
    expect(choose('anna')).toMatchObject({ paymentMethods: paid.paymentMethods, customerWas: { id: 'anna' } });
    expect(choose('anna').customerWas?.email).toBeUndefined();
    expect([pricesOf(choose('berta')), choose('berta').paymentMethods]).toEqual([[5000, 4000], []]);
  });
});

test('a customer who is chosen again is compared with the cards that she has by then, one whose points are typed with those before', () => {
  const anna = (points: number, isPicked: boolean) =>
    actions.userUpdatedReceiptCustomer({ customer: { id: 'anna', loyalty: { card: { points } } }, isPicked });
  const points = (...done: readonly Action[]) => saleAfter(...done).customerWas?.loyalty?.['card']?.points;
  expect(points(anna(9, true), anna(10, true))).toBe(10);
  expect(points(anna(9, true), anna(12, false))).toBe(9);
});

test('payments are removed by the places that they had', () => {
  const paid = [1, 2, 3, 4].map((amount) =>
    actions.paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cash', amount } }),
  );
  const removed = actions.paymentMethodWasRemovedFromReceipt({ paymentMethodIndexes: [0, 2] });
  expect(saleAfter(...paid, removed).paymentMethods.map(({ amount }) => amount)).toEqual([2, 4]);
});
