// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, it, vi } from 'vitest';
import { DropdownWrapper } from '../../../components/layers/DropdownWrapper';
import { businessHasLoaded } from '../../../core/business/actions';
import { currentBusinessChanged } from '../../../core/globalUI/state';
import { startStore } from '../../../shell/store.fake';
import { userCreatedService } from '../actions';
import { Service } from './Service';

vi.mock('../../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

afterEach(cleanup);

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
  const typeIn = (name: string, value: string) =>
    fireEvent.change(screen.getByRole('textbox', { name }), { target: { value } });
  const save = () => fireEvent.click(screen.getByLabelText('actions/validate'));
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
