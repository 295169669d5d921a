// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen, within } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { updateServiceOnlinePayment } from './actions';
import { OnlinePaymentDashboard } from './OnlinePaymentDashboard';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

it('new rates of some services leave alone whether these are paid online', () => {
  const store = startStore();
  const prices = { default: 3000 };
  const children = { cut: { name: 'Cut', prices, onlinePayment: true }, wash: { name: 'Wash', prices } };
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', business: { services: { hair: { name: 'Hair', children } } } }));
  render(
    <Provider store={store}>
      <OnlinePaymentDashboard />
    </Provider>,
  );
  fireEvent.click(screen.getByRole('checkbox', { name: 'Cut' }));
  const bar = within(screen.getByRole('region'));
  expect(bar.getByRole('switch').getAttribute('aria-checked')).toBe('true');
  for (const field of bar.getAllByRole('textbox')) fireEvent.change(field, { target: { value: '40' } });
  fireEvent.click(bar.getByText('common/apply'));
  const asked = store.passed.find(({ type }) => type === updateServiceOnlinePayment.type);
  expect(asked).toEqual(updateServiceOnlinePayment({ serviceIds: { hair: ['cut'] }, rateCancel: 40, rateNoShow: 40 }));
  store.stop();
});
