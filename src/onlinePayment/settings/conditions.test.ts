import { expect, it } from 'vitest';
import { changeDeposit, changeServices, depositRate, isPaidOnline } from './conditions';

const sets = {
  hair: {
    children: {
      cut: { name: 'Cut', onlinePayment: true, cancelRate: 20, noshowRate: 30 },
      wash: { name: 'Wash' },
      old: { name: 'Old', onlinePayment: true, deletedAt: 1 },
    },
  },
  nails: { children: { gel: { name: 'Gel', noshowRate: 40 } } },
};

it.each([
  [20, 30, 30],
  [10, 15, 25],
  [undefined, 40, 25],
])('makes of the rates %s and %s a deposit of %s %%', (cancel, noShow, rate) =>
  expect(depositRate(cancel, noShow)).toBe(rate),
);

it('levels the rates of the salon and of every service for a deposit', () => {
  const values = changeDeposit(sets, { lateCancellationRate: 10, noShowRate: 50 }, true);
  expect(values).toMatchObject({
    'settings/onlinePayment/isDeposit': true,
    'settings/onlinePayment/lateCancellationRate': 50,
    'services/hair/children/cut/cancelRate': 30,
    'services/nails/children/gel/noshowRate': 25,
  });
});

it('gives all services new rates that are paid online once it is written', () => {
  const rates = { rateCancel: 50, rateNoShow: 0 };
  const onlyRates = changeServices(sets, rates);
  expect(onlyRates.quantity).toBe(1);
  expect(onlyRates.values).toMatchObject({ 'services/hair/children/cut/noshowRate': 0 });
  expect(onlyRates.values).not.toHaveProperty(['services/hair/children/wash/cancelRate']);

  const all = changeServices(sets, { ...rates, isOnlinePayment: true });
  expect(all.quantity).toBe(3);
  expect(all.values).toMatchObject({
    'settings/onlinePayment/onlinePayment': true,
    'services/nails/onlinePayment': true,
    'services/nails/children/gel/onlinePayment': true,
    'services/nails/children/gel/cancelRate': 50,
  });
});

it('changes chosen services alone, whatever they were', () => {
  const serviceIds = { hair: ['wash'], nails: ['gel'] };
  expect(changeServices(sets, { serviceIds, isOnlinePayment: false, rateCancel: 40 })).toEqual({
    quantity: 2,
    values: {
      'services/hair/children/wash/onlinePayment': false,
      'services/hair/children/wash/cancelRate': 40,
      'services/nails/children/gel/onlinePayment': false,
      'services/nails/children/gel/cancelRate': 40,
    },
  });
});

it('asks the service, then its set, then the salon whether it is paid online', () => {
  const salon = { onlinePayment: true };
  expect(isPaidOnline({ onlinePayment: true }, { onlinePayment: false }, undefined)).toBe(true);
  expect(isPaidOnline({}, { onlinePayment: false }, salon)).toBe(false);
  expect(isPaidOnline({}, {}, salon)).toBe(true);
});
