import { beforeEach, expect, it, vi } from 'vitest';
import { fetch, updateMap } from '../../data/database';
import { startStore } from '../../shell/store.fake';
import { nacrelleLoyaltySideEffects } from './sideEffects';
import { userLeftNacrelleLoyalty, userRequestedNacrelleLoyalty, userUpdatedNacrelleLoyalty } from './state';

vi.mock('../../core/environment', () => ({ env: {} }));
vi.mock('../../data/database', async (original) => ({
  ...(await original<object>()),
  fetch: vi.fn(),
  updateMap: vi.fn(async () => {}),
}));

const anna = { businessId: 'salon', customerId: 'anna' };

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

it('a kitty is read for an open form, and changes by differences', async () => {
  const { dispatch, getState, stop } = startStore(nacrelleLoyaltySideEffects);
  const kitties = async () => {
    await Promise.resolve();
    await Promise.resolve();
    return getState().nacrelleLoyalty;
  };
  vi.mocked(fetch).mockResolvedValueOnce({ points: 100 });
  dispatch(userRequestedNacrelleLoyalty(anna));
  expect(await kitties()).toEqual({ anna: { points: 100 } });
  dispatch(userUpdatedNacrelleLoyalty({ ...anna, points: -95, gains: 5 }));
  expect(await kitties()).toEqual({ anna: { points: 5, gains: 5 } });
  expect(updateMap).toHaveBeenCalledWith('customer_nacrelle_loyalty/salon/anna', {
    points: { '.sv': { increment: -95 } },
    gains: { '.sv': { increment: 5 } },
  });
  vi.mocked(fetch).mockRejectedValueOnce(new Error('offline'));
  dispatch(userRequestedNacrelleLoyalty({ ...anna, customerId: 'bea' }));
  expect(await kitties()).toEqual({ bea: null });
  dispatch(userLeftNacrelleLoyalty());
  expect(await kitties()).toEqual({});
  stop();
});
