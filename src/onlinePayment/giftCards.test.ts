import { expect, it, vi } from 'vitest';
import { currentBusinessChanged } from '../core/globalUI/state';
import { updateMap } from '../data/database';
import { startStore } from '../shell/store.fake';
import { giftCardsSideEffects, userChangedGiftCardValidity } from './giftCards';

vi.mock('../core/environment', () => ({ env: {} }));
vi.mock('../data/database', async (original) => ({ ...(await original<object>()), updateMap: vi.fn(async () => {}) }));

it.each([
  [6, 6],
  [-6, 6],
  [0, 12],
  [null, 12],
])('gift cards for %s months last %s', async (months, stored) => {
  const store = startStore(giftCardsSideEffects);
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(userChangedGiftCardValidity({ months }));
  await vi.waitFor(() =>
    expect(updateMap).toHaveBeenLastCalledWith('businesses/salon', { 'settings/gift_cards/validity': stored }),
  );
  store.stop();
});
