import { expect, test, vi } from 'vitest';
import { veventAddedOrUpdated } from '../../calendar/actions';
import { businessProductsHaveChanged } from '../../catalogue/products/state';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import type { Cards } from '../../customers/records';
import { customerHasBeenAddedOrUpdated } from '../../customers/state';
import { countriesByCode } from '../../helpers/countries';
import { stateAfter } from '../../shell/store.fake';
import { businessCuresHaveChanged, emittedCuresHaveChanged } from '../../vouchers/cures';
import { businessLoyaltyProgramsHaveChanged } from '../../vouchers/loyaltyPrograms';
import * as actions from './actions';
import { currentApplicableCures } from './applicableCures';
import { amountOfCure } from './cureAmounts';
import {
  currentReceiptCustomer,
  currentReceiptEarnablePoints,
  currentReceiptLines,
  currentReceiptLinesWithStockError,
  currentReceiptLinesWithStockWarnings,
  currentReceiptTotalPriceBeforeDiscount,
  currentReceiptUsableRewards,
  currentReceiptUsedRewardSelector,
} from './selectors';
import { ownVisit } from './visits';

vi.mock('../../core/environment', () => ({ env: {} }));

test('lines that want more than there is, and products that run low', () => {
  const children = { a: { stock: 3, stockThreshold: 2 }, b: { stock: 1 }, c: { stock: 5, stockThreshold: 1 } };
  const lines = [
    { productId: 'a', quantity: 1 },
    { productId: 'a' },
    { productId: 'a', quantity: 0 },
    { productId: 'b', quantity: 2, price: 500 },
    { productId: 'b', quantity: 0 },
    { productId: 'c' },
    { productId: 'gone' },
  ];
  const state = stateAfter(
    businessProductsHaveChanged({ products: { set: { children } } }),
    actions.newReceiptWasAddedToStack({ lines }),
  );
  expect(currentReceiptLinesWithStockError(state).map(({ originalLineIndex }) => originalLineIndex)).toEqual([3]);
  expect(currentReceiptLinesWithStockWarnings(state).toObject()).toEqual({ a: 1 });
  expect(currentReceiptTotalPriceBeforeDiscount(state)).toBe(500);
});

test('rewards that can be used, points to earn, and what a reward leaves over', () => {
  const loyaltyPrograms = {
    visits: {
      type: 'visits',
      collects: { condition: 1, points: 1 },
      reward: { condition: 2, discountType: 'percent' },
    },
    care: { type: 'amountSpent', restrict: 'services', collects: { condition: 1000, points: 1 } },
    shop: { type: 'amountSpent', restrict: 'products', collects: { condition: 1000, points: 1 } },
    short: {
      type: 'visits',
      reward: { condition: 2, discountType: 'amount', amount: 500 },
      validity: { expires: true, duration: 1, unit: 'months', renew: true },
    },
    deleted: { type: 'amountSpent', deletedAt: 1 },
    takenAway: { type: 'amountSpent' },
  } as const;
  const loyalty = {
    ...{ visits: { points: 2 }, care: { amount: 500 }, shop: { amount: 500 }, gone: { amount: 1 } },
    ...{ short: { amount: 500, points: 9, createdAt: 1 }, deleted: { amount: 300 } },
    takenAway: { amount: 500, deletedAt: 1 },
  };
  const reward = { loyaltyId: 'visits', applicableValue: 2000 };
  const state = stateAfter(
    businessLoyaltyProgramsHaveChanged({ loyaltyPrograms }),
    actions.newReceiptWasAddedToStack({
      lines: [{ serviceId: 's', price: 4500 }],
      customer: { id: 'anna', loyalty },
      discounts: [{ type: 'amount', value: 1500, handSet: true, reward }],
    }),
  );
  expect(currentReceiptUsableRewards(state)).toMatchObject([
    { loyaltyId: 'care', previouslyEarned: true, amount: 500 },
    { loyaltyId: 'deleted', previouslyEarned: true, amount: 300 },
    { loyaltyId: 'visits', type: 'percent', pointsUsed: 2 },
  ]);
  expect(currentReceiptEarnablePoints(state).toObject()).toEqual({ visits: 1, care: 3, shop: null, short: null });
  expect(currentReceiptUsedRewardSelector()(state, { loyaltyId: 'visits' })).toEqual({
    rewardWasApplied: true,
    usedAmount: 0,
    yieldedAmount: 500,
  });
});

test('packages pay lines: the oldest first, those sold now last, each visit once', () => {
  const cure = { services: { s: true }, unitPrice: 2900, lastVisitPrice: 2900 } as const;
  const emittedCures = {
    b: { ...cure, quantity: 2, remainingAmount: 5800 },
    a: { ...cure, quantity: 1, remainingAmount: 2900 },
    old: { ...cure, quantity: 5, expires: 1000 },
    used: { ...cure, quantity: 0 },
  };
  const open = [
    currentBusinessChanged({ businessId: 'salon' }),
    customerHasBeenAddedOrUpdated({
      businessId: 'salon',
      customerId: 'anna',
      customer: { name: 'Anna', cures: { b: {}, a: {}, old: {}, used: {} } },
    }),
    emittedCuresHaveChanged({ emittedCures }),
    businessCuresHaveChanged({ cures: { model: { quantity: 5, price: 14_500, services: { s: true } } } }),
  ];
  const line = { serviceId: 's', price: 12_000, quantity: 4 };
  const sold = { cureId: 'model', price: 14_500, emittedCuresId: ['new'] };
  const start = actions.newReceiptWasAddedToStack({ lines: [line, sold], customer: { id: 'anna' } });
  const cures = currentApplicableCures(stateAfter(...open, start));
  expect(cures.map(({ quantity, lines }) => [quantity, lines[0]?.willBeThelastUse]).toObject()).toEqual({
    a: [1, true],
    b: [2, true],
    new: [1, undefined],
  });
  const [first] = cures.values();
  expect(first && amountOfCure(first)).toBe(2900);

  const paid = actions.paymentMethodWasAddedToReceipt({ paymentMethod: { method: 'cure', amount: 2900, cure: first } });
  const left = currentApplicableCures(stateAfter(...open, start, paid));
  expect([...left.keys()]).toEqual(['b', 'new']);
  const forAnother = actions.newReceiptWasAddedToStack({ lines: [line, { ...sold, cureCustomer: { name: 'Berta' } }] });
  expect(currentApplicableCures(stateAfter(...open, forAnother)).size).toBe(0);
});

test('a card that changes while the sale waits is shown as it is now, and what was typed on it comes on top', () => {
  const anna = (points: number) => ({ id: 'anna', name: 'Anna', loyalty: { card: { points } } });
  const inFile = (points: number) =>
    customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'anna', customer: anna(points) });
  const begun = [
    currentBusinessChanged({ businessId: 'salon' }),
    inFile(1),
    actions.newReceiptWasAddedToStack({ lines: [{ serviceId: 's', price: 100 }], customer: anna(1) }),
    inFile(5),
  ];
  const shown = (...done: readonly Action[]) => currentReceiptCustomer(stateAfter(...begun, ...done)).customer?.loyalty;
  const type = (points: number, shownCards: Cards | undefined) =>
    actions.userUpdatedReceiptCustomer({ customer: anna(points), shownCards });
  const now = shown();
  expect(now).toMatchObject({ card: { points: 5 } });
  expect(shown(type(7, now))).toMatchObject({ card: { points: 7 } });
  // The form of the cards was open while they changed once more.
  expect(shown(inFile(8), type(7, now))).toMatchObject({ card: { points: 10 } });
});

const business = {
  calendars: {
    staff: { system: 'people' as const, children: { lea: { name: 'Léa' }, max: { name: 'Max' } } },
    rooms: { children: { cabin: {} } },
  },
};
const book = (veventId: string, calendars: string, sequence = veventId) => {
  const vevent = { start: '2026-03-10 10:00', duration: 30, service: 'cut', sequence, calendars };
  return veventAddedOrUpdated({ veventId, calendarId: 'lea', vevent });
};
const cutBy = (seller: string) => {
  return { serviceId: 'cut', comingFromAppointment: true, price: 5200, seller, calendars: { [seller]: 1 } };
};

test.each([
  ['somebody else', 'max', [{ seller: 'max', calendars: { max: 1 } }, { seller: 'lea' }]],
  ['two people', 'lea,max', [{ sellers: ['lea', 'max'], calendars: { lea: 0.5, max: 0.5 } }, { seller: 'lea' }]],
  ['a cabin only', 'cabin', [{ seller: 'lea' }, { seller: 'lea' }]],
])('a service that is given to %s in the agenda is sold by them, also when its sale waits', (_, calendars, sold) => {
  const state = stateAfter(
    currentBusinessChanged({ businessId: 'salon' }),
    businessHasLoaded({ id: 'salon', isCurrent: true, business }),
    ...[book('anna', 'lea'), book('berta', 'lea')],
    actions.newReceiptWasAddedToStack({
      lines: [cutBy('lea')],
      visits: [ownVisit({ appointment: { anna: ['lea'] } })],
    }),
    actions.appointmentWasAddedToReceipt({ lines: [cutBy('lea')], appointment: { berta: ['lea'] } }),
    book('anna', calendars),
  );
  expect(currentReceiptLines(state)).toMatchObject(sold);
});

test('of two people who do the same service, the one who stays on the sale keeps her line', () => {
  const appointment = { first: ['lea'], second: ['max'] };
  const begun = [
    currentBusinessChanged({ businessId: 'salon' }),
    businessHasLoaded({ id: 'salon', isCurrent: true, business }),
    ...[book('first', 'lea', 'first,second'), book('second', 'max', 'first,second')],
    actions.newReceiptWasAddedToStack({ lines: [cutBy('lea'), cutBy('max')], visits: [ownVisit({ appointment })] }),
  ];
  const sellersAfter = (...done: readonly Action[]) =>
    currentReceiptLines(stateAfter(...begun, ...done)).map(({ seller }) => seller);
  const without = (lineIndex: number) => actions.userRemovedReceiptLine({ lineIndex });
  expect([sellersAfter(without(0)), sellersAfter(without(1))]).toEqual([['max'], ['lea']]);
  expect(sellersAfter(book('first', 'max', 'first,second'))).toEqual(['max', 'max']);
});

test('a country that is chosen before there is a number stays', () => {
  const choose = (countryCode: string, phone?: string) =>
    actions.userUpdatedReceiptCustomer({
      customer: phone ? { phone } : null,
      phoneCountry: countriesByCode[countryCode],
    });
  const countryAfter = (...done: readonly Action[]) =>
    currentReceiptCustomer(stateAfter(...done)).phoneCountry?.countryCode;
  expect([countryAfter(choose('BE')), countryAfter(choose('BE'), choose('FR'))]).toEqual(['BE', 'FR']);
});
