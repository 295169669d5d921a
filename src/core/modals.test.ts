import { expect, it } from 'vitest';
import { canOpen, offerScreens, openModal } from './modals';

it('a screen opens by its name, with its properties and the right that it needs', () => {
  expect(openModal('CustomerForm', { customerId: 'lea' }, 'customers-edit').payload).toEqual({
    route: { name: 'CustomerForm', props: { customerId: 'lea' }, accessPath: 'customers-edit' },
  });
  expect(openModal('LanguageSelector').payload).toEqual({ route: { name: 'LanguageSelector' } });
  // @ts-expect-error no screen has this name
  openModal('Custommer');
  // @ts-expect-error the receipt has no such property, and needs two others
  openModal('POSReceipt', { receipt: 'a' });
  // @ts-expect-error a payment method is edited by its id
  openModal('EditPaymentMethod');
});

it('only screens that are there can be opened', () => {
  offerScreens({ CustomerForm: {} });
  expect([canOpen('CustomerForm'), canOpen('POSPayment')]).toEqual([true, false]);
});
