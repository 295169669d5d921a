// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { DropdownWrapper } from '../../../components/layers/DropdownWrapper';
import { businessHasLoaded } from '../../../core/business/actions';
import { currentBusinessChanged } from '../../../core/globalUI/state';
import { startStore } from '../../../shell/store.fake';
import { userCreatedService, userUpdatedServiceInfo } from '../actions';
import { Service } from './Service';

vi.mock('../../../core/environment', () => ({
  env: { display_gift_vouchers: true },
  waitEnvToBeDefined: async () => 'LAB',
}));

afterEach(cleanup);

const typeIn = (name: string, value: string) =>
  fireEvent.change(screen.getByRole('textbox', { name }), { target: { value } });
const save = () => fireEvent.click(screen.getByLabelText('actions/validate'));

it('a new service whose category a colleague has deleted meanwhile goes to another one', async () => {
  const store = startStore();
  const salonArrives = (hair: object) =>
    act(() => void store.dispatch(businessHasLoaded({ id: 'salon', business: { services: { hair, nails } } })));
  const nails = { name: 'Nails' };
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  salonArrives({ name: 'Hair' });
  const dismiss = vi.fn();
  render(
    <Provider store={store}>
      <Service serviceSetId="hair" dismiss={dismiss} />
      <DropdownWrapper />
    </Provider>,
  );
  const created = () => store.passed.filter(({ type }) => type === userCreatedService.type);
  typeIn('services/service/labels/serviceName', 'Manicure');
  typeIn('durations/short/minutes', '30');
  salonArrives({ name: 'Hair', deletedAt: 1 });
  save();
  screen.getByText('services/service/errors/deletedSet');
  expect(created()).toEqual([]);

  fireEvent.click(screen.getByText('Hair'));
  fireEvent.click(await screen.findByText('Nails'));
  expect(screen.queryByText('services/service/errors/deletedSet')).toBeNull();
  save();
  expect(created()).toMatchObject([{ payload: { serviceSetId: 'nails', service: { name: 'Manicure' } } }]);
  expect(dismiss).toHaveBeenCalledOnce();
  store.stop();
});

it('what was typed counts when its fields are hidden again, and is shown when it is refused', () => {
  const store = startStore();
  const cut = {
    name: 'Cut',
    duration: 30,
    formula: null,
    prices: { default: 2900 },
    onlinePayment: true,
    cancelRate: 30,
  };
  const business = {
    services: { hair: { name: 'Hair', children: { cut } } },
    modules: { pos: true, onlinePayment: true },
    settings: { onlinePayment: { prePayment: true, isDeposit: true } },
  };
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', business }));
  render(
    <Provider store={store}>
      <Service serviceSetId="hair" serviceId="cut" dismiss={() => {}} />
    </Provider>,
  );
  const pressOptions = () => fireEvent.click(screen.getByRole('switch', { name: 'services/set/toggleSwitch/options' }));
  pressOptions();
  typeIn('%', '45');
  typeIn('services/service/labels/description', 'wording/pedicure');
  pressOptions();
  save();
  screen.getByText('wording/errors/pedicure');
  typeIn('services/service/labels/description', '');
  pressOptions();
  save();
  const [saved] = store.passed.filter(({ type }) => type === userUpdatedServiceInfo.type);
  expect(saved).toMatchObject({ payload: { service: { cancelRate: 45, noshowRate: 45 } } });
  store.stop();
});
