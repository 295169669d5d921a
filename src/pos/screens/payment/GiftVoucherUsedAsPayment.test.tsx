// @vitest-environment happy-dom
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { beforeAll, expect, it, vi } from 'vitest';
import { DropdownWrapper } from '../../../components/layers/DropdownWrapper';
import { loadSalonTexts } from '../../../i18n/translation';
import { startStore } from '../../../shell/store.fake';
import { emittedGiftVouchersHaveChanged } from '../../../vouchers/giftVouchers';
import { newReceiptWasAddedToStack } from '../../sale/actions';
import { GiftVoucherUsedAsPayment } from './GiftVoucherUsedAsPayment';

vi.mock('../../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

beforeAll(() => loadSalonTexts(), 60_000);

it('a number that was typed in full needs no look at the list: one press leaves the field, the next one pays', () => {
  const store = startStore();
  const emittedGiftVouchers = { gift: { id: 93441889, amount: 8000 }, other: { id: 93441880, amount: 500 } };
  store.dispatch(emittedGiftVouchersHaveChanged({ emittedGiftVouchers }));
  store.dispatch(newReceiptWasAddedToStack({ lines: [{ serviceId: 'cut', title: 'Brushing', price: 5000 }] }));
  render(
    <Provider store={store}>
      <GiftVoucherUsedAsPayment paymentRouteProps={{}} />
      <DropdownWrapper />
    </Provider>,
  );
  const payments = () => store.getState().pos.receiptsStack.currentReceipt?.paymentMethods;
  const type = (number: string) => {
    fireEvent.change(screen.getByRole('combobox'), { target: { value: number } });
    fireEvent.keyDown(document, { key: 'Escape' });
    expect(screen.queryByRole('combobox')).toBeNull();
  };
  const submit = () => fireEvent.click(screen.getByRole('button', { name: 'Valider' }));
  type('93 44 18');
  submit();
  expect(payments()).toEqual([]);

  fireEvent.click(screen.getByRole('button', { name: /carte cadeau/i }));
  type('93 44 18 89');
  submit();
  expect(payments()).toMatchObject([{ method: 'giftVoucher', giftVoucherId: 'gift', amount: 5000 }]);
});
