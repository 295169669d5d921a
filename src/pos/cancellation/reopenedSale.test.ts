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

test('each visit of a corrected sale leaves with its lines, and any service pays that of its customer', () => {
  const book = (veventId: string, customerId?: string) => {
    const customer = { id: customerId };
    const vevent = { start: '2026-03-10 10:00', duration: 30, sequence: veventId, calendars: 'lea', customer };
    return veventAddedOrUpdated({ veventId, calendarId: 'lea', vevent });
  };
  const agenda = [book('first', 'anna'), book('second', 'anna'), book('daughter', 'berta'), book('nobody')];
  const visitsAfter = (visits: readonly (string | undefined)[], ...done: readonly Action[]) => {
    const sold = visits.flatMap((visit) => visit?.split(',') ?? []);
    const sale = exampleReceipt({
      customer: { id: 'anna' },
      appointment: Object.fromEntries(sold.map((id) => [id, ['lea']])),
      lines: visits.map((visit) => exampleLine({ serviceId: 'cut', visit })),
    });
    const begun = newReceiptWasAddedToStack(reopen(sale, ...agenda));
    return Object.keys(stepsOf(paidVisits([begun, ...done].reduce(currentReceiptReducer, EMPTY_RECEIPT))) ?? {});
  };
  const without = (lineIndex: number) => userRemovedReceiptLine({ lineIndex });
  const other = userAddedAmountToReceipt({ amount: 3400 });

  expect(visitsAfter(['first', 'second'])).toEqual(['first', 'second']);
  expect(visitsAfter(['first', 'second'], without(1), other)).toEqual(['first']);
  expect(visitsAfter(['daughter', 'first,second'], without(0), other)).toEqual(['first', 'second']);
  expect(visitsAfter(['daughter', 'first,second'], without(1), other)).toEqual(['daughter', 'first', 'second']);
  expect(visitsAfter(['daughter', undefined], without(0))).toEqual([]);
  expect(visitsAfter(['nobody'], without(0), other)).toEqual(['nobody']);
  expect(visitsAfter(['nobody', 'first'], without(1), other)).toEqual(['nobody', 'first']);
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

test('who did a part of a composed service can be corrected, though its visit has named somebody', () => {
  const steps = [{ serviceId: 'tint', seller: 'romane', comingFromAppointment: true }];
  const { lines } = reopen(exampleReceipt({ lines: [exampleLine({ serviceId: 'colour', steps })] }));
  expect(lines?.[0]?.steps).toEqual([{ serviceId: 'tint', seller: 'romane' }]);
});
