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

it('new rates of some services leave alone whether these are paid online; without new rates the switch counts', () => {
  const store = startStore();
  const prices = { default: 3000 };
  const children = {
    cut: { name: 'Cut', prices, onlinePayment: true },
    wash: { name: 'Wash', prices },
    dry: { name: 'Dry', prices },
  };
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
  const asked = () => store.passed.findLast(({ type }) => type === updateServiceOnlinePayment.type)?.payload;
  expect(asked()).toEqual({ serviceIds: { hair: ['cut'] }, rateCancel: 40, rateNoShow: 40 });

  for (const name of ['Cut', 'Wash']) fireEvent.click(screen.getByRole('checkbox', { name }));
  const next = within(screen.getByRole('region'));
  expect(next.getByRole('switch').getAttribute('aria-checked')).toBe('false');
  fireEvent.click(next.getByText('common/apply'));
  expect(asked()).toMatchObject({ serviceIds: { hair: ['cut', 'wash'] }, isOnlinePayment: false });
  store.stop();
});
