/*
 * Runs the printer error side effects in a test store and checks that opening the drawer without a
 * printer raises the prompt only when it was asked for by hand.
 */
import { expect, it, vi } from 'vitest';
import { startStore } from '../../shell/store.fake';
import { openCashDrawer } from './bridge';
import { PrinterErrorPrompt } from './PrinterErrorPrompt';
import { printerErrorsSideEffects } from './sideEffects';

vi.mock('../../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));

it('in a salon without a printer, only who opens the drawer by hand is told', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const store = startStore(printerErrorsSideEffects);
  const told = () => store.getState().globalUI.currentPrompt?.component;
  // This must come first: nothing here takes the prompt away again.
  await openCashDrawer();
  expect(told()).toBeUndefined();
  await openCashDrawer({ byHand: true });
  expect(told()).toBe(PrinterErrorPrompt);
  store.stop();
});
