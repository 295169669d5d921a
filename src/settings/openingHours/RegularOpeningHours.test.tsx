// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, test, vi } from 'vitest';
import { businessHasLoaded, userUpdatedOpeningHours } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { startStore } from '../../shell/store.fake';
import { RegularOpeningHours } from './RegularOpeningHours';

// Vitest moves this call above the imports, so the modules loaded there already get the empty
// environment.
vi.mock('../../core/environment', () => ({ env: {} }));

afterEach(cleanup);

test('a save takes back neither the days nor the online booking that a colleague has changed meanwhile', () => {
  const store = startStore();
  // Stands for the business arriving from the database, both at first and after the colleague's
  // change.
  const stored = (openingHours: string, ica: boolean) =>
    businessHasLoaded({ id: 'salon', business: { bvStatus: 3, openingHours, ica } });
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(stored('Tu-Th 09:00-18:00', true));
  render(
    <Provider store={store}>
      <RegularOpeningHours />
    </Provider>,
  );
  const press = (day: string) =>
    fireEvent.click(screen.getByRole('checkbox', { name: `openingHours/days/short/${day}` }));

  const save = () => fireEvent.click(screen.getByText('ACTIONS/SUBMIT'));

  press('Th');
  // Leaves a range without times, which makes the typed hours invalid.
  fireEvent.click(screen.getAllByText('openingHours/addRange')[1] ?? document.body);
  // The colleague opens Monday, alters Tuesday and closes online booking. act has the component
  // render this before the next click.
  act(() => void store.dispatch(stored('Mo-Tu 10:00-12:00;We-Th 09:00-18:00', false)));
  // What is being typed stays.
  save();
  expect(store.types()).not.toContain(userUpdatedOpeningHours.type);
  // Closing Wednesday also drops its unfinished range, so this save goes through.
  press('We');
  save();
  // Monday and Tuesday come from the colleague, and the closed Wednesday and Thursday from this
  // form. Booking wasn't touched here, so it is left undefined rather than sent with its old
  // value.
  expect(store.passed.at(-1)).toMatchObject({
    type: userUpdatedOpeningHours.type,
    payload: { openingHours: 'Mo 10:00-12:00;Tu 10:00-12:00', appointmentsAreOpen: undefined },
  });
});
