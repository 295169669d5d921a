import { expect, test, vi } from 'vitest';
import { veventAddedOrUpdated } from '../../calendar/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import { customerHasBeenAddedOrUpdated } from '../../customers/state';
import { stateAfter } from '../../shell/store.fake';
import { emittedCuresHaveChanged } from '../../vouchers/cures';
import { exampleLine, exampleReceipt } from '../periods/examples.fake';
import type { StoredReceipt } from '../receipt';
import { newReceiptWasAddedToStack, userAddedAmountToReceipt, userRemovedReceiptLine } from '../sale/actions';
import { currentReceiptReducer, EMPTY_RECEIPT } from '../sale/currentReceipt';
import { paidVisits } from '../sale/visits';
import { reopenedSale } from './reopenedSale';

vi.mock('../../core/environment', () => ({ env: {} }));

const visit = (id: string, service: string) =>
  veventAddedOrUpdated({
    veventId: id,
    calendarId: 'lea',
    vevent: { start: '2026-03-10 10:00', duration: 30, sequence: id, calendars: 'lea', service, customer: { id } },
  });

const reopen = (sale: StoredReceipt, ...known: readonly Action[]) => {
  const place = { periodId: 'today', receiptId: 'sold' };
  return reopenedSale({
    ...{ ...place, sale, businessId: 'salon', at: 1, origin: '', newId: () => 'new' },
    state: stateAfter(...known),
    request: { ...place, paymentMethods: [] },
    ...{ paymentMethods: [], keepsCharge: false, keptCures: [] },
  });
};

test('a corrected sale stays that of its customer, and the visit of somebody else leaves with its line', () => {
  const sale = exampleReceipt({
    customer: { id: 'anna' },
    appointment: { anna: ['lea'], berta: ['lea'], cleo: ['lea'] },
    lines: ['cut', 'colour', 'cut'].map((serviceId) => exampleLine({ serviceId, comingFromAppointment: true })),
  });
  const reopened = reopen(sale, visit('anna', 'cut'), visit('berta', 'colour'), visit('cleo', 'cut'));
  const visitsAfter = (...done: readonly Action[]) =>
    paidVisits([newReceiptWasAddedToStack(reopened), ...done].reduce(currentReceiptReducer, EMPTY_RECEIPT)).map(
      ({ id }) => id,
    );
  const without = (lineIndex: number) => userRemovedReceiptLine({ lineIndex });
  expect(visitsAfter(without(1))).toEqual(['anna', 'cleo']);
  expect(visitsAfter(without(2))).toEqual(['anna', 'berta']);
  expect(visitsAfter(without(0))).toEqual(['berta', 'cleo']);
  expect(visitsAfter(without(0), userAddedAmountToReceipt({ amount: 3400 }))).toEqual(['anna', 'berta', 'cleo']);
});

test('a package for somebody who was new when it was sold is corrected for her, as her file is now', () => {
  const line = exampleLine({ cureId: 'five', emittedCuresId: ['sold'], cureCustomer: { name: 'Berta', email: '' } });
  const berta = { name: 'Berta', email: 'berta@example.org' };
  const { lines } = reopen(
    exampleReceipt({ lines: [line] }),
    currentBusinessChanged({ businessId: 'salon' }),
    customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'berta', customer: berta }),
    emittedCuresHaveChanged({ emittedCures: { sold: { customerId: 'berta' } } }),
  );
  const named = expect.objectContaining({ id: 'berta', ...berta });
  expect(lines).toMatchObject([{ cureCustomerId: 'berta', cureCustomer: named, cureCustomerWas: named }]);
});

test('a corrected sale shows the note and the refusals that its customer has by now', () => {
  const sold = { id: 'anna', name: 'Anna', comment: 'Thé', skipReminders: true };
  const file = { name: 'Anna', comment: 'Café', skipMarketingSMS: true };
  const sale = exampleReceipt({ customer: sold });
  const known = customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'anna', customer: file });
  const { customer } = reopen(sale, currentBusinessChanged({ businessId: 'salon' }), known);
  expect(customer).toMatchObject({ id: 'anna', ...file });
  expect(customer?.skipReminders).toBeFalsy();
  expect(reopen(sale).customer).toMatchObject(sold);
});
