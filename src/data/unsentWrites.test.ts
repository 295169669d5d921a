import { expect, it, vi } from 'vitest';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import { startStore } from '../shell/store.fake';
import { unsentWritesSideEffects } from './unsentWrites';
import { endWrite, WRITE_WAS_REFUSED } from './writing';

vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
vi.mock('../core/localSettings', () => ({ checkOfflineSafe: async () => {} }));
vi.mock('../platform/leaving', () => ({ askBeforeLeaving: () => {} }));
vi.mock('../platform/settings', () => ({
  readSettings: async () => ({ databases: { default: 'main', vevents: [] } }),
}));
vi.mock('./writing', async (original) => ({
  ...(await original<typeof import('./writing')>()),
  withWaiting: async (_path: string, held: unknown) => held,
  endWrite: vi.fn(),
}));

it.each([
  ['is gone', null, 1, 0],
  ['is there', 1, 0, 1],
])('a refused receipt whose day %s', async (_, createdAt, prompts, notices) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const read = vi.spyOn(BVFirebaseManager, 'call').mockResolvedValue(createdAt);
  const { dispatch, getState, stop } = startStore(unsentWritesSideEffects);
  const receipt = { vatIncludedTotal: 5200, gdhTimestamp: '20260301140500' };
  const values = { 'business_customers/salon/ada/visits': 2, 'pos_periods/salon/day/receipts/one': receipt };
  dispatch({ type: WRITE_WAS_REFUSED, payload: { values, shard: 'DEFAULT', write: 'tablet/7', reason: '' } });
  const shown = () => [getState().globalUI.promptQueue.length, getState().toasts.length];
  await vi.waitFor(() => expect(shown()).toEqual([prompts, notices]));
  expect(read).toHaveBeenLastCalledWith('read', 'main', 'pos_periods/salon/day/createdAt');
  const [prompt] = getState().globalUI.promptQueue;
  if (prompt) {
    expect(prompt.localizedArgs).toEqual({ amount: '52\u00a0€', time: '01 mars 14:05' });
    expect(endWrite).not.toHaveBeenCalled();
    prompt.actions?.[0]?.onPress?.(
      () => {},
      () => {},
    );
    expect(endWrite).toHaveBeenCalledWith('tablet/7');
  }
  stop();
});
