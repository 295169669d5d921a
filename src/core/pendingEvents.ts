import { type Action, action } from './store/action';
import type { Reducer } from './store/reducer';
import type { State } from './store/state';

/** What the journal of a register must tell of this tablet, whichever salon is open when it happens. */
const JOURNALLED = [
  'OFFLINE_SAFE_SIGNATURE_MISMATCH',
  'OFFLINE_SAFE_SIGNATURE_MISSING',
  'DEVICE_ORIGIN_CREATION',
  'COMMITTING_OFFLINE_WRITES',
  'COMMITTING_OFFLINE_WRITES_FROM_MEMORY',
  'APP_WAS_UPDATED',
] as const;

export type PendingEvent = Action & { readonly type: (typeof JOURNALLED)[number] };

/** So many of them, from the oldest on, stand in the journal. */
export const pendingEventsWereJournalled = action<{ count: number }>('PENDING_EVENTS_WERE_JOURNALLED');

interface TechnicalEvents {
  readonly pendingActions: readonly PendingEvent[];
}

export const isPendingEvent = (event: { readonly type: string }): event is PendingEvent =>
  JOURNALLED.some((type) => type === event.type);
const countOf = (event: Action): number =>
  event.type === pendingEventsWereJournalled.type ? Object(event.payload).count : 0;

/** In the order in which they came: some come before any salon is open. */
export const technicalEvents: Reducer<TechnicalEvents> = (state = { pendingActions: [] }, event) => {
  if (isPendingEvent(event))
    return { pendingActions: [...state.pendingActions, { type: event.type, payload: event.payload }] };
  const count = countOf(event);
  return count > 0 ? { pendingActions: state.pendingActions.slice(count) } : state;
};

export const pendingEvents = (state: State): readonly PendingEvent[] => state.technicalEvents.pendingActions;
