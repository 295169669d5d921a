import { expect, test, vi } from 'vitest';
import { currentBusinessChanged } from '../../core/globalUI/state';
import type { Action } from '../../core/store/action';
import { customerHasBeenAddedOrUpdated } from '../../customers/state';
import { stateAfter } from '../../shell/store.fake';
import { emittedCuresHaveChanged } from '../../vouchers/cures';
import { exampleLine, exampleReceipt } from '../periods/examples.fake';
import type { StoredReceipt } from '../receipt';
import { newReceiptWasAddedToStack, userAddedAmountToReceipt, userRemovedReceiptLine } from '../sale/actions';
import { currentReceiptReducer, EMPTY_RECEIPT } from '../sale/currentReceipt';
import { paidVisits, stepsOf } from '../sale/visits';
import { reopenedSale } from './reopenedSale';

vi.mock('../../core/environment', () => ({ env: {} }));

const reopen = (sale: StoredReceipt, ...known: readonly Action[]) => {
  const place = { periodId: 'today', receiptId: 'sold' };
  return reopenedSale({
    ...{ ...place, sale, businessId: 'salon', at: 1, origin: '', newId: () => 'new' },
    state: stateAfter(...known),
    request: { ...place, paymentMethods: [] },
    ...{ paymentMethods: [], keepsCharge: false, keptCures: [] },
  });
};

test('each visit of a corrected sale leaves with its own lines, and any service pays the one with which it began', () => {
  const visitsAfter = (visits: readonly (string | undefined)[], ...done: readonly Action[]) => {
    const sale = exampleReceipt({
      customer: { id: 'anna' },
      appointment: { anna: ['lea'], 'anna-2': ['max'], berta: ['lea'] },
      lines: visits.map((visit) => exampleLine({ serviceId: 'cut', visit })),
    });
    const changed = [newReceiptWasAddedToStack(reopen(sale)), ...done].reduce(currentReceiptReducer, EMPTY_RECEIPT);
    return Object.keys(stepsOf(paidVisits(changed)) ?? {});
  };
  const without = (lineIndex: number) => userRemovedReceiptLine({ lineIndex });
  const other = userAddedAmountToReceipt({ amount: 3400 });

  const fromAgenda = [undefined, 'berta'];
  expect(visitsAfter(fromAgenda)).toEqual(['anna', 'anna-2', 'berta']);
  expect(visitsAfter(fromAgenda, without(1), other)).toEqual(['anna', 'anna-2']);
  expect(visitsAfter(fromAgenda, without(0))).toEqual(['berta']);
  expect(visitsAfter(fromAgenda, without(0), other)).toEqual(['anna', 'anna-2', 'berta']);

  const fromTill = ['anna,anna-2', 'berta'];
  expect(visitsAfter(fromTill)).toEqual(['anna', 'anna-2', 'berta']);
  expect(visitsAfter(fromTill, without(1), other)).toEqual(['anna', 'anna-2']);
  expect(visitsAfter(fromTill, without(0), other)).toEqual(['berta']);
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

test('a corrected sale shows its customer as her file is now, and her number with its country', () => {
  const sold = { id: 'anna', name: 'Anna', comment: 'Thé', skipReminders: true };
  const file = { name: 'Anna', comment: 'Café', skipMarketingSMS: true, phone: '0470123456', phoneCountry: 'BE' };
  const sale = exampleReceipt({ customer: sold });
  const known = customerHasBeenAddedOrUpdated({ businessId: 'salon', customerId: 'anna', customer: file });
  const { customer } = reopen(sale, currentBusinessChanged({ businessId: 'salon' }), known);
  const phone = { phone: '0470 12 34 56', phoneCountry: { countryCode: 'BE' } };
  expect(customer).toMatchObject({ id: 'anna', ...file, ...phone });
  expect(customer?.skipReminders).toBeFalsy();
  expect(reopen(sale).customer).toMatchObject(sold);
});
