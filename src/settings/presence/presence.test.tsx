// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../../core/business/actions';
import type { LoadedBusiness } from '../../core/business/records';
import { currentBusinessChanged } from '../../core/globalUI/state';
import { fetch, persist, updateMap } from '../../data/database';
import { callLambda } from '../../data/functions';
import { startStore } from '../../shell/store.fake';
import { userUpdatedPicture, userUpdatedPictures } from './actions';
import { BusinessDescription } from './BusinessDescription';
import { CovidMessage } from './CovidMessage';
import { descriptionsSideEffects } from './descriptions';
import { EmailsActivation } from './EmailsActivation';
import { EshopActivation } from './EshopActivation';
import { presenceSideEffects } from './sideEffects';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../../data/accounts', () => ({ getUserToken: async () => 'token' }));
vi.mock('../../data/functions', () => ({ callLambda: vi.fn(async () => ({})) }));
vi.mock('../../data/database', () => ({
  fetch: vi.fn(async () => null),
  persist: vi.fn(async () => {}),
  updateMap: vi.fn(async () => {}),
}));

let store: ReturnType<typeof startStore>;
const load = (business: LoadedBusiness) =>
  act(async () => void store.dispatch(businessHasLoaded({ id: 'salon', business })));

async function draw(page: ReactElement, business: LoadedBusiness) {
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  await load(business);
  await act(async () => void render(<Provider store={store}>{page}</Provider>));
}

beforeEach(() => {
  vi.clearAllMocks();
  store = startStore(presenceSideEffects, descriptionsSideEffects);
});
afterEach(() => {
  cleanup();
  store.stop();
});

const type = (text: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value: text } });
const typed = () => screen.getByRole<HTMLTextAreaElement>('textbox').value;
const press = (name: string) => act(async () => void fireEvent.click(screen.getByText(name)));
const written = () => vi.mocked(updateMap).mock.calls.map(([, fields]) => fields);

it('goes on with bullets, and cuts a message to what is accepted', async () => {
  await draw(<CovidMessage />, { covidMessage: 'Hello' });
  type('• One\n');
  expect(typed()).toBe('• One\n• ');
  type(`• ${'x'.repeat(397)}\n`);
  expect(typed()).toHaveLength(400);
  await press('ACTIONS/SUBMIT');
  expect(written()).toEqual([{ covidMessage: typed() }]);
});

it('needs a message as long as one is to be shown', async () => {
  await draw(<CovidMessage />, {});
  fireEvent.click(screen.getByRole('checkbox'));
  await press('ACTIONS/SUBMIT');
  expect(screen.getByRole('alert').textContent).toBe('covidMessage/errors/MISSING_MESSAGE_ERROR');
  await load({ covidMessage: 'Of a colleague' });
  expect(typed()).toBe('Of a colleague');
  fireEvent.click(screen.getByRole('checkbox'));
  await press('ACTIONS/SUBMIT');
  expect(written()).toEqual([{ covidMessage: null }]);
});

it('keeps what is typed of a description when the waiting one arrives', async () => {
  let answer = (_: object) => {};
  vi.mocked(callLambda).mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  await draw(<BusinessDescription />, { description: { text: ['One', 'Two'] } });
  expect(typed()).toBe('One\nTwo');
  type('Typed');
  await act(async () => answer({ description: 'Waiting' }));
  expect(typed()).toBe('Typed');
  screen.getByText('businessDescription/pendingMessage');

  vi.mocked(callLambda).mockRejectedValueOnce('offline');
  await press('ACTIONS/SUBMIT');
  expect(store.getState().toasts).toMatchObject([{ type: 'error' }]);
  expect(typed()).toBe('Typed');
});

it.each([
  { bvStatus: 4, stored: undefined, isChecked: false, next: false },
  { bvStatus: 4, stored: false, isChecked: true, next: true },
  { bvStatus: 3, stored: false, isChecked: false, next: undefined },
])(
  'mails are switched by their opposite, and only where the salon is online: %o',
  async ({ bvStatus, stored, ...expected }) => {
    await draw(<EmailsActivation />, { bvStatus, settings: { notification: { skipMailAfterVeventCreation: stored } } });
    const box = screen.getByRole('checkbox');
    expect(box.getAttribute('aria-checked')).toBe(String(expected.isChecked));
    await act(async () => void fireEvent.click(box));
    const name = 'settings/notification/skipMailAfterVeventCreation';
    expect(written()).toEqual(expected.next === undefined ? [] : [{ [name]: expected.next }]);
  },
);

it('leaves the chosen products out of the e-shop', async () => {
  vi.mocked(callLambda).mockResolvedValue({
    Care: [
      { id: 'soap', productName: 'Soap' },
      { id: 'oil', productName: 'Oil' },
    ],
  });
  vi.mocked(fetch).mockResolvedValue(['oil']);
  await draw(<EshopActivation />, { settings: { eshop: true } });
  await act(async () => void fireEvent.click(screen.getByRole('checkbox', { name: 'Soap' })));
  await press('eshop/products/validate');
  expect(persist).toHaveBeenCalledExactlyOnceWith('/', { 'eshop_products/salon': { 0: 'oil', 1: 'soap' } });
});

it('writes pictures in their order, and one thumbnail without the others', async () => {
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(userUpdatedPictures({ pictures: [{ a: 1 }, { b: 2 }] }));
  store.dispatch(userUpdatedPicture({ pictureIndex: 1, transformationId: 'small', transformation: { url: 'u' } }));
  store.dispatch(userUpdatedPicture({ pictureIndex: 1, transformationId: 'd_main', allTransformation: { big: 'v' } }));
  await vi.waitFor(() =>
    expect(written()).toEqual([
      { pictures: { 0: { a: 1 }, 1: { b: 2 } } },
      { 'pictures/1/thumbs/small/url': 'u' },
      { 'pictures/1/thumbs/big': 'v' },
    ]),
  );
});
