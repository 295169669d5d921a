/*
 * Feeds short lists of actions to `stateAfter` and compares the remote control and maintenance
 * slices that come out. The order within a row makes the case: an answer first, then what the user
 * does with it, then perhaps another answer.
 */
import { expect, it, vi } from 'vitest';
import type { Action } from '../../core/store/action';
import { stateAfter } from '../store.fake';
import {
  maintenanceModeHasChanged,
  remoteControlAnswered,
  userConsentedToTerms,
  userDismissedConsentedToTerms,
  userDismissedRemoteControlUpdate,
} from './state';

// Vitest hoists this call above the imports, so the modules under test load with an empty `env`.
vi.mock('../../core/environment', () => ({ env: {} }));

/**
 * The key '1' makes a second dispatch of this answer a repeat.
 */
const update = remoteControlAnswered({ status: 'update', idempotencyKey: '1' });
const requiredUpdate = remoteControlAnswered({ status: 'update', updateIsRequired: true });
const terms = remoteControlAnswered({ status: 'consentToTerms', termsId: 't' });
const requiredTerms = remoteControlAnswered({ status: 'consentToTerms', consentIsRequired: true });
/**
 * Keeps the action type and the key of `update`; what differs is a status that the reducer does
 * not know.
 */
const unknown = { ...update, payload: { status: 'reboot' } };

it.each<[string, readonly Action[], object]>([
  ['an update is put off', [update, userDismissedRemoteControlUpdate()], { updateWasDismissed: true }],
  [
    'the same answer again changes nothing',
    [update, userDismissedRemoteControlUpdate(), update],
    { updateWasDismissed: true },
  ],
  [
    'an answer without a key always counts',
    [update, userDismissedRemoteControlUpdate(), remoteControlAnswered({ status: 'update' })],
    { status: 'update', updateWasDismissed: false },
  ],
  ['an unknown order changes nothing', [update, unknown], { status: 'update', idempotencyKey: '1' }],
  [
    'terms are put off',
    [terms, userDismissedConsentedToTerms()],
    { status: 'consentToTerms', consentWasDismissed: true },
  ],
  [
    'accepted terms are done with',
    [requiredTerms, userConsentedToTerms()],
    { status: 'idle', consentIsRequired: false },
  ],
])('%s', (_, actions, expected) => {
  expect(stateAfter(...actions).remoteControl).toMatchObject(expected);
});

// Compares the whole slice with the one after the order alone, so the dismissal may leave no trace
// in it.
it.each([
  [requiredUpdate, userDismissedRemoteControlUpdate()],
  [requiredTerms, userDismissedConsentedToTerms()],
])('what is required can not be put off', (order, dismissal) => {
  expect(stateAfter(order, dismissal).remoteControl).toEqual(stateAfter(order).remoteControl);
});

it('a maintenance is hard, light or off, and nothing else', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const mode = (maintenanceMode: string) => maintenanceModeHasChanged({ maintenanceMode });
  expect(stateAfter(mode('hard')).maintenanceMode).toBe('hard');
  // 'HARD' differs from 'hard' in case alone: it is refused with a warning, and 'light' stays.
  expect(stateAfter(mode('light'), mode('HARD')).maintenanceMode).toBe('light');
  expect(warn).toHaveBeenCalledWith('UNKNOWN_MAINTENANCE_MODE_ERROR');
});
