// @vitest-environment happy-dom
import { act, cleanup, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { veventAddedOrUpdated } from '../../calendar/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { loadLanguage } from '../../i18n/translation';
import { startStore } from '../../shell/store.fake';
import { Fee } from './Fee';

vi.mock('../../core/environment', () => ({
  env: { enable_user_pays_fees: true },
  waitEnvToBeDefined: async () => 'LAB',
}));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  fetch: async () => ({ FR: { card: { brivane_fee: 1, brivane_flat: 0, stripe_fee: 0, stripe_flat: 0.25 } } }),
}));
vi.mock('../../data/paymentPlatform', async (original) => ({
  ...(await original<object>()),
  askOnlinePayment: async () => ({
    response: { amount: 5200, amount_refunded: 0, payment_method_details: { type: 'card' }, metadata: {} },
  }),
}));

beforeAll(() => loadLanguage('fr'));
afterEach(cleanup);

async function openFee(booking: object) {
  const store = startStore();
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  const visit = {
    sequence: 'v',
    start: '2026-03-10 10:00',
    duration: 30,
    calendars: 'lea',
    price: 5200,
    noshowRate: 50,
  };
  const change = (vevent: object) =>
    store.dispatch(veventAddedOrUpdated({ veventId: 'v', calendarId: 'lea', vevent: { ...visit, ...vevent } }));
  change(booking);
  render(
    <Provider store={store}>
      <Fee type="noshow" ids={['v']} dismiss={() => undefined} />
    </Provider>,
  );
  return (more: object) => act(() => void change({ ...booking, ...more }));
}

it('names what leaves the card of a customer who bears the costs', async () => {
  await openFee({ paymentMethod: 'pm', userPaysFees: true });
  screen.getByText(/frais de non venu sont de 26\s€/);
  await screen.findByText(/26,51\s€ avec les frais de service/);
});

it('gives back no fee of which the receipt stands', async () => {
  const change = await openFee({ paymentMethod: 'pm', chargeId: 'ch' });
  const whole = () => screen.queryByRole('button', { name: /vous ne conservez pas les frais/ });
  await screen.findByRole('button', { name: /26\s€ \(vous conservez les frais\)/i });
  expect(whole()).toBeTruthy();
  change({ receipt: { id: 'r', periodId: 'p' } });
  expect(whole()).toBeNull();
  screen.getByText(/annulez ensuite ce ticket/);
  screen.getByRole('button', { name: /26\s€ \(vous conservez les frais\)/i });
});
