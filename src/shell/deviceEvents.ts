import type { Dispatch } from '@reduxjs/toolkit';
import { currentTimeChanged, onlineStatusChanged } from '../core/globalUI/state';
import type { Action } from '../core/store/action';
import { monitorAuth } from '../data/accounts';
import { FirebaseEmitter } from '../data/events';
import { monitorAppUpdates, monitorPresence, monitorUpdates } from '../data/monitors';
import { onApplicationState } from '../platform/applicationState';
import { bundle } from '../platform/bundle';
import { onNextFrame } from '../platform/frames';
import { onNetworkStatus } from '../platform/network';

const MINUTE = 60_000;
const PAUSE_BEFORE_KEEPING = 5_000;

/** Connects the store to the world outside: what the device and the database tell becomes actions. */
export function followDevice(dispatch: Dispatch): () => void {
  dispatch(currentTimeChanged());
  const events = [
    FirebaseEmitter.addListener('FIREBASE_EVENT', (event: Action) => dispatch({ ...event, isFirebaseEvent: true })),
  ];
  // The clock of a hidden page may have stood still.
  const stopWatching = onApplicationState((state) => {
    if (state === 'active') dispatch(currentTimeChanged());
  });
  const stopNetwork = onNetworkStatus((online) => dispatch(onlineStatusChanged(online)));
  let keeping: ReturnType<typeof setTimeout>;
  const keepApplication = (pause: number) => {
    keeping = setTimeout(() => {
      bundle.notifyReady().catch((error: unknown) => {
        console.warn('The application was not kept on the device.', error);
        // A connection that was lost meanwhile may be back by then.
        keepApplication(MINUTE);
      });
    }, pause);
  };
  // Keeping the application on the device fetches all of it: the first screen comes first.
  keepApplication(PAUSE_BEFORE_KEEPING);
  const clock = setInterval(() => onNextFrame(() => dispatch(currentTimeChanged())), MINUTE);
  for (const monitor of [monitorAuth, monitorPresence, monitorAppUpdates, monitorUpdates]) {
    monitor().catch((error: unknown) => console.warn(`${monitor.name} failed.`, error));
  }
  return () => {
    stopWatching();
    stopNetwork();
    clearInterval(clock);
    clearTimeout(keeping);
    for (const event of events) event.remove();
  };
}
