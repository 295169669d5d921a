import { buffers } from 'redux-saga';
import { actionChannel, call, delay, flush, fork, put, select, take } from 'typed-redux-saga';
import { businessAllCalendars } from '../core/business/calendars';
import { appHasLoaded, appLoadedStateChanged, currentBusinessId } from '../core/globalUI/state';
import { type Action, action } from '../core/store/action';
import type { State } from '../core/store/state';
import { endWrite, fetchVevent } from '../data/database';
import { raise } from '../data/events';
import { ifPossible } from '../helpers/errors';
import { NoAnswer } from './gone';
import type { Answered } from './requests';

interface Overtaken {
  readonly businessId: string;
  readonly request: Action<Answered>;
  /** The refused write, which is kept until the request was carried out. */
  readonly write?: string;
  /** When that was made. */
  readonly at?: number;
}

/** Others had changed a visit before this request arrived, which was refused. */
export const requestWasOvertaken = action<Overtaken>('VEVENT_REQUEST_WAS_OVERTAKEN');

/** What the others have written is on its way to the store. */
const ARRIVING = 800;

/**
 * Visits lie in several databases, and after a lost connection each of them comes back in its own time. What was missed
 * comes before the answer to a question, also to one about a visit that doesn't exist.
 */
function* allDatabasesAnswer() {
  const calendars = [...(yield* select(businessAllCalendars)).keys()];
  const ask = () => Promise.all(calendars.map((calendarId) => fetchVevent('none', calendarId)));
  while (!(yield* call(ifPossible, ask()))) yield* delay(ARRIVING);
}

type Refusal = ReturnType<typeof requestWasOvertaken>;

const isOpen = (state: State, businessId: string): boolean =>
  appHasLoaded(state) && currentBusinessId(state) === businessId;

/** The page may have been closed meanwhile, or another salon opened. */
function* waitForSalon(refusal: Refusal) {
  while (!(yield* select(isOpen, refusal.payload.businessId))) yield* take(appLoadedStateChanged);
  yield* put(refusal);
}

/** Asks again for what others were faster with, in the order in which it was done: so it is done to what is there now. */
export function* overtakenRequestsSideEffects(): Generator {
  const refusals = yield* actionChannel<Refusal>(requestWasOvertaken.type, buffers.expanding());
  while (true) {
    const first = yield* take(refusals);
    yield* call(allDatabasesAnswer);
    yield* delay(ARRIVING);
    const all = [first, ...(yield* flush(refusals))];
    for (const refusal of all.sort((one, other) => (one.payload.at ?? 0) - (other.payload.at ?? 0))) {
      const { businessId, request, write = '' } = refusal.payload;
      const end = () => endWrite(write);
      const onFailed = (error: unknown) => (error instanceof NoAnswer ? raise(refusal.type, refusal.payload) : end());
      if (!(yield* select(isOpen, businessId))) yield* fork(waitForSalon, refusal);
      else yield* put({ ...request, payload: { ...request.payload, onSucceed: end, onFailed } });
    }
  }
}
