// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { takeEvery } from 'typed-redux-saga';
import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { askActionAccessCode } from '../../auth/accessCodes/actions';
import { updateVevent, veventAddedOrUpdated } from '../../calendar/actions';
import { businessHasLoaded } from '../../core/business/actions';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { loadLanguage } from '../../i18n/translation';
import { startStore } from '../../shell/store.fake';
import { businessLoyaltyProgramsHaveChanged } from '../../vouchers/loyaltyPrograms';
import { VeventForm } from './VeventForm';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

beforeAll(() => loadLanguage('fr'));
afterEach(cleanup);

const PAID = { receipt: { periodId: 'today', id: 'receipt' } };

function openVisit(fields: object, readOnly = false) {
  const store = startStore(function* () {
    yield* takeEvery(askActionAccessCode, ({ payload }) => payload.callBackAfter?.(true));
  });
  const vevent = {
    ...{ start: '2026-03-09 10:00', duration: 30, service: 'colour', sequence: 'visit', calendars: 'lea' },
    ...{ customer: { id: 'anna', name: 'Anna' }, ...fields },
  };
  const settings = { birthdayAndGender: true };
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', business: { settings, modules: { pos: true } } }));
  store.dispatch(businessLoyaltyProgramsHaveChanged({ loyaltyPrograms: { tenth: { type: 'visits' } } }));
  store.dispatch(veventAddedOrUpdated({ veventId: 'visit', calendarId: 'lea', vevent }));
  render(
    <Provider store={store}>
      <VeventForm initialVevent={{ id: 'visit', sequence: ['visit'] }} readOnly={readOnly} dismiss={vi.fn()} />
    </Provider>,
  );
  return store;
}

it('a paid visit takes a title and a note, whatever its customer lacks, and nothing else', async () => {
  const { passed } = openVisit(PAID);
  expect(screen.queryByText('Ajouter une prestation')).toBeNull();
  fireEvent.click(screen.getByText('Ajouter un titre'));
  fireEvent.click(screen.getByText('Ajouter une note'));
  const type = (row: string, text: string) =>
    fireEvent.change(screen.getByRole('group', { name: row }).querySelector('input, textarea') ?? document, {
      target: { value: text },
    });
  type('Titre', 'Couleur');
  type('Note', '6.1 et 7.1, 30 minutes');
  fireEvent.click(screen.getByLabelText('Valider'));
  const saved = () => passed.find(({ type: name }) => name === updateVevent.type)?.payload;
  await vi.waitFor(() =>
    expect(saved()).toMatchObject({ vevent: { title: 'Couleur', comment: '6.1 et 7.1, 30 minutes' } }),
  );
});

it('a visit that can only be looked at offers nothing to add, since nothing is saved there', () => {
  openVisit(PAID, true);
  screen.getByDisplayValue('Anna');
  expect(screen.queryByText(/^Ajouter/)).toBeNull();
});

it.each([
  ['not paid', {}, 1],
  ['paid online', { chargeId: 'charge' }, 0],
  ['cashed', PAID, 0],
])('a visit that was booked online can be repeated unless it is paid: %s', (_, fields, links) => {
  openVisit({ createdBy: 'website', ...fields });
  screen.getByRole('group', { name: 'Date' });
  expect(screen.queryAllByText('Répéter')).toHaveLength(links);
});
