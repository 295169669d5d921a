/*
 * Checks two orderings of the listeners with a faked client: changes wait for first contents, and
 * a listener that ends during its start is not set up. The function given to `startWith` answers
 * calls by their number and reports events, so each test decides what arrives when.
 */
import { expect, test, vi } from 'vitest';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import { FirebaseEmitter } from './events';
import { leaveSalon, monitorBusiness, monitorRecurringVevents } from './monitors';

vi.mock('../platform/settings', () => ({
  readSettings: async () => ({ databases: { vevents: [], default: 'main' } }),
}));

test('a series that changes while the others are on their way arrives after them', async () => {
  const heard: string[] = [];
  FirebaseEmitter.addListener('FIREBASE_EVENT', ({ type }) => heard.push(type));
  BVFirebaseManager.startWith(async (receive) => ({ call, name, args: [listener] }) => {
    if (name !== 'listenToChildren') return;
    // Changes are held back only while connected: without this event the change would be heard
    // before `weekly`.
    receive({ event: { about: 'connection', connected: true } });
    receive({ answer: call, result: { weekly: { title: 'Team meeting' } } });
    receive({
      event: {
        about: 'child',
        listener: Number(listener),
        key: 'weekly',
        value: { title: 'Training' },
        isRemoved: false,
      },
    });
  });
  const series = await monitorRecurringVevents('ada');
  heard.push(...Object.keys(series));
  await vi.waitFor(() => expect(heard).toHaveLength(3));
  // The entry left out is the event of the connection.
  expect(heard.slice(1)).toEqual(['weekly', 'RECURRING_VEVENT_ADDED_OR_UPDATED']);
});

test('a salon that is left while its listeners start leaves none behind', async () => {
  const listening = new Set<unknown>();
  BVFirebaseManager.startWith(async (receive) => ({ call, name, args: [listener] }) => {
    if (name === 'stopListening') listening.delete(listener);
    else listening.add(listener);
    receive({ answer: call });
  });
  const starts = [monitorRecurringVevents('ada'), monitorBusiness('salon')];
  // Opening the salon has already ended the listener of the series. This ends the one of the
  // salon, before either has its database.
  leaveSalon();
  await Promise.allSettled(starts);
  expect([...listening]).toEqual([]);
});
