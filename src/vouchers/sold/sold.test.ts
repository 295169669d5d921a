import { DateTime } from 'luxon';
import { beforeEach, expect, it, vi } from 'vitest';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { customerHasBeenAddedOrUpdated } from '../../customers/state';
import { persist } from '../../data/database';
import { callLambda } from '../../data/functions';
import type { Transfer } from '../../data/paymentPlatform';
import { startStore } from '../../shell/store.fake';
import { userUpdatedEmittedCuresServices } from '../actions';
import { emittedCuresHaveChanged } from '../cures';
import { emittedGiftVouchersHaveChanged } from '../giftVouchers';
import { businessEmittedCuresExtendDate, businessEmittedGiftVouchersExtendDate } from './actions';
import { onlineSalesOf } from './onlineSales';
import { soldItemsSideEffects } from './sideEffects';
import { soldSearch } from './soldSearch';

vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('../../data/functions', () => ({ callLambda: vi.fn(async () => ({})) }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  persist: vi.fn(async () => {}),
  pushIds: vi.fn(async () => []),
}));

const DAY = 1440;
const end = Date.UTC(2027, 0, 1, 10);

beforeEach(() => {
  vi.clearAllMocks();
});

function openStore() {
  const store = startStore(soldItemsSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  return store;
}

it('extends vouchers by their end alone, and tells buyers by writes of their own', async () => {
  const store = openStore();
  const online = { userId: 'buyer', userBuyingKey: 'key' };
  const emittedGiftVouchers = {
    sold: { id: 1, amount: 100, expires: end + 500 },
    online: { id: 2, expires: end, ...online },
  };
  store.dispatch(emittedGiftVouchersHaveChanged({ emittedGiftVouchers }));
  store.dispatch(businessEmittedGiftVouchersExtendDate({ voucherIds: ['sold', 'online', 'gone'], addMinutes: DAY }));
  const expires = end + DAY * 60_000;
  await vi.waitFor(() => expect(callLambda).toHaveBeenCalled());
  expect(vi.mocked(persist).mock.calls.map(([path, value]) => [path, value])).toEqual([
    [
      '/',
      {
        'business_emitted_gift_vouchers/salon/sold/expires': expires,
        'business_emitted_gift_vouchers/salon/online/expires': expires,
      },
    ],
    ['user_buyings/buyer/key/expires', expires],
  ]);
  expect(callLambda).toHaveBeenCalledExactlyOnceWith('extendGiftVoucherPdf', { userId: 'buyer', giftVoucherId: 'key' });
  store.stop();
});

it('changes packages with the copy of their customer, where there still is one', async () => {
  const store = openStore();
  const emittedCures = {
    held: { id: 'held', modelId: 'm', customerId: 'anna', expires: end },
    orphan: { id: 'orphan', modelId: 'm', customerId: 'gone', expires: end },
    other: { id: 'other', modelId: 'n', expires: end },
  };
  store.dispatch(emittedCuresHaveChanged({ emittedCures }));
  const customer = { name: 'Anna', cures: { held: emittedCures.held } };
  store.dispatch(customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'anna', customer }));
  const places = (field: string, value: unknown) => ({
    [`business_emitted_cures/salon/held/${field}`]: value,
    [`business_customers/salon/anna/cures/held/${field}`]: value,
    [`business_emitted_cures/salon/orphan/${field}`]: value,
  });

  store.dispatch(businessEmittedCuresExtendDate({ cureIds: ['held', 'orphan'], addMinutes: -DAY }));
  await vi.waitFor(() => expect(persist).toHaveBeenCalledWith('/', places('expires', end - DAY * 60_000)));
  store.dispatch(userUpdatedEmittedCuresServices({ cureId: 'm', servicesIds: ['a', 'b'] }));
  await vi.waitFor(() => expect(persist).toHaveBeenCalledWith('/', places('services', { a: true, b: true })));
  store.stop();
});

it.each([
  ['', ['one', 'two']],
  ['12 34', ['one']],
  ['34 56', ['one']],
  ['3456', ['one']],
  ['evr', ['two']],
  ['dupont zoé', ['one']],
  ['99', []],
])('finds "%s" by code or name', (query, found) => {
  const rows = [
    { key: 'one', code: 12_345_678, holder: 'Zoé Dupont' },
    { key: 'two', code: 87_654_321, holder: 'Anne Le Evrard' },
  ];
  expect(soldSearch(rows, ({ code, holder }) => ({ code, holder }))(query).map(({ key }) => key)).toEqual(found);
});

it('lists what was paid online for vouchers in the period, and marks what was given back', () => {
  const transfer = (id: string, day: string, more: Partial<Transfer> = {}): Transfer => {
    const created = DateTime.fromISO(`${day}T12:00`).toUnixInteger();
    const metadata = { isGiftVoucher: 'true', customerName: 'Anna' };
    return { id, created, date: created, amount: 5000, status: 'paid', reversals: { data: [] }, metadata, ...more };
  };
  const sales = onlineSalesOf(
    [
      transfer('first', '2026-03-01'),
      transfer('back', '2026-03-31', { reversals: { data: [{ id: 'r', amount: 5000 }] } }),
      transfer('booking', '2026-03-05', { metadata: {} }),
      transfer('later', '2026-04-01'),
    ],
    { periodId: '2026-03', periodType: 'byMonth' },
  );
  expect(sales.map(({ id, status }) => [id, status])).toEqual([
    ['back', 'repaid'],
    ['first', 'paid'],
  ]);
});
