// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { France } from '../../helpers/countries';
import { startStore } from '../../shell/store.fake';
import type { Customer } from '../records';
import { CustomerField } from './CustomerField';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

it('the name of a customer is open for corrections until somebody else is chosen', () => {
  const store = startStore();
  const field = (customer: Customer | null) => (
    <Provider store={store}>
      <CustomerField
        customer={customer}
        customerPhoneCountry={France}
        setCustomer={vi.fn()}
        setCustomerPhoneCountry={vi.fn()}
        canEdit
        askForPhone={vi.fn()}
      />
    </Provider>
  );
  const { rerender } = render(field({ id: 'anna', name: 'Anna' }));
  fireEvent.click(screen.getByText('Anna'));
  act(() => store.getState().globalUI.currentPrompt?.actions?.at(-1)?.onPress?.(vi.fn(), vi.fn()));
  expect(screen.queryByDisplayValue('Anna')).not.toBeNull();
  rerender(field(null));
  rerender(field({ id: 'zoe', name: 'Zoé' }));
  expect([screen.queryByDisplayValue('Zoé'), screen.queryByText('Zoé')]).toEqual([null, expect.anything()]);
});
