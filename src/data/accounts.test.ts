/*
 * Plays account events into the listener that accounts.ts registers and checks which payloads it
 * raises.
 */
import { expect, it, vi } from 'vitest';
import type { FirebaseEvent } from '../platform/firebase/protocol';
import { FirebaseEmitter } from './events';

const client = vi.hoisted(() => ({ tell: [] as ((event: FirebaseEvent) => void)[] }));

vi.mock('../platform/firebase/BVFirebaseManager', () => ({
  BVFirebaseManager: { listen: (listener: (event: FirebaseEvent) => void) => client.tell.push(listener) },
}));

it('reports a sign-out between two professionals, also when another window changed them unseen', async () => {
  await import('./accounts');
  const reports: unknown[] = [];
  FirebaseEmitter.addListener('FIREBASE_EVENT', ({ payload }) => reports.push(payload));
  // Going from lea to max gives two reports, an empty one and then max, so three events make four
  // reports.
  for (const uid of ['lea', 'max', null]) for (const tell of client.tell) tell({ about: 'account', uid });
  expect(reports).toEqual([{ uid: 'lea' }, {}, { uid: 'max' }, {}]);
});
