import { createSelector } from '@reduxjs/toolkit';
import { currentTimeSelector, isConnected } from '../globalUI/state';
import type { State } from '../store/state';

/** Whole minutes since the connection was lost, at least one; absent while there is a connection. */
export const minutesOffline = createSelector(
  [isConnected, ({ globalUI }: State) => globalUI.lostConnectionAt, currentTimeSelector],
  (connected, lostConnectionAt, currentTime): number | undefined =>
    connected || !lostConnectionAt
      ? undefined
      : Math.max(1, Math.floor(currentTime.diff(lostConnectionAt).as('minutes'))),
);
