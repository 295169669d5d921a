import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import { businessHasLoaded } from '../../../core/business/actions';
import type { TPESettings } from '../../../core/business/records';
import { currentBusinessChanged } from '../../../core/globalUI/state';
import { startStore } from '../../../shell/store.fake';
import { DisconnectReader, SaveSettings, SetConnectedReader } from '../actions';
import { terminalSettingsSideEffects } from './sideEffects';
import { chosenReader, isStored, shownSettings, type TerminalChoice } from './terminalSettings';

const { updateMap, askTerminal } = vi.hoisted(() => ({ updateMap: vi.fn(), askTerminal: vi.fn() }));
vi.mock('../../../core/environment', () => ({ env: {} }));
vi.mock('../../../data/database', async (original) => ({ ...(await original<object>()), updateMap }));
vi.mock('../../../data/paymentPlatform', async (original) => ({ ...(await original<object>()), askTerminal }));

test.each<[string, TPESettings | undefined, TerminalChoice, boolean]>([
  ['never chosen', undefined, { readerUsed: 'multi', printMerchantReceipt: true, hasTips: false }, false],
  [
    'no word on tickets',
    { readerUsed: 'stripe' },
    { readerUsed: 'stripe', printMerchantReceipt: true, hasTips: false },
    false,
  ],
  [
    'all chosen',
    { readerUsed: 'stripe', printMerchantReceipt: false, hasTips: true },
    { readerUsed: 'stripe', printMerchantReceipt: false, hasTips: true },
    true,
  ],
  [
    'another terminal',
    { readerUsed: 'other' },
    { readerUsed: 'other', printMerchantReceipt: null, hasTips: false },
    true,
  ],
])('shows what is usual where nothing is stored, and can save it: %s', (_, stored, shown, isSaved) => {
  expect(shownSettings(stored)).toEqual(shown);
  expect(isStored(shown, stored)).toBe(isSaved);
});

test('our readers print a ticket for the salon again after another terminal was chosen', () => {
  const other = chosenReader('other', false);
  expect(other.printMerchantReceipt).toBeNull();
  expect(chosenReader('multi', other.printMerchantReceipt).printMerchantReceipt).toBe(true);
});

describe('saving', () => {
  beforeEach(() => {
    vi.clearAllMocks();
    vi.spyOn(console, 'warn').mockImplementation(() => {});
  });

  async function save(choice: Partial<TerminalChoice>) {
    const store = startStore();
    store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
    const settings = { tpe: { readerUsed: 'multi', printMerchantReceipt: true, hasTips: false } as const };
    store.dispatch(businessHasLoaded({ id: 'salon', isCurrent: true, business: { settings } }));
    store.dispatch(SetConnectedReader({ reader: { id: 'r', serialNumber: 's' } }));
    const task = store.run(terminalSettingsSideEffects);
    store.dispatch(SaveSettings({ ...settings.tpe, ...choice }));
    await new Promise((resolve) => setTimeout(resolve));
    task.cancel();
    return { notices: store.getState().toasts.map(({ type }) => type), types: store.types() };
  }

  it('tells the readers of tips first, and stores nothing that they refuse', async () => {
    askTerminal.mockRejectedValueOnce(new Error('refused'));
    expect((await save({ hasTips: true })).notices).toEqual(['error']);
    expect(updateMap).not.toHaveBeenCalled();
    expect((await save({ hasTips: true })).notices).toEqual(['success']);
    expect(updateMap).toHaveBeenCalledOnce();
  });

  it('leaves the readers alone when tips stay as they are, and lets go of one that is used no more', async () => {
    const both = await save({ printMerchantReceipt: false });
    expect(both.types).not.toContain(DisconnectReader.type);
    const other = await save({ readerUsed: 'other', printMerchantReceipt: null });
    expect(other.types).toContain(DisconnectReader.type);
    expect(askTerminal).not.toHaveBeenCalled();
  });
});
