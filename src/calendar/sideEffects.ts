/*
 * Carries out the calendar's write requests strictly one after another, while its two kinds of
 * fetch run beside them. An action whose type stands in the request table is buffered in a
 * channel, taken from it by an endless loop and handed to the matching row's work. The outcome
 * goes back to the sender through the callbacks in the action's own payload. An error of the work
 * is caught within the row, so the loop goes on to the next request.
 */
import { buffers } from 'redux-saga';
import { actionChannel, call, put, type SagaGenerator, take, takeEvery } from 'typed-redux-saga';
import { attempt } from '../core/guarded';
import type { Action, ActionCreator } from '../core/store/action';
import { PushToastAction } from '../core/toasts/state';
import { formatDate, parseDate } from '../helpers/dates';
import { handleError } from '../helpers/errors';
import {
  createBinding,
  createVevent,
  deleteBinding,
  deleteVevent,
  requestVevents,
  updateBinding,
  updateVevent,
  updateVeventHonoredStatus,
  veventsAreMissing,
} from './actions';
import { createBindings, deleteBindings, updateBindings } from './bindings';
import { createVevents } from './creating';
import { fetchMissingVevents, fetchRequestedVevents } from './fetching';
import { NoAnswer, VisitIsGone, VisitIsPaid } from './gone';
import { deleteVevents, updateHonoredStatus } from './removing';
import type { Answered, NamedVisit } from './requests';
import { updateVevents } from './updating';

/**
 * One row of the request table: the action type to listen for, and the saga that the loop calls
 * for it.
 */
interface Line {
  readonly type: string;
  readonly work: (action: Action) => SagaGenerator<void>;
}

/** It can come long after the edit, and for several visits at once. */
function noticeOf(reason: VisitIsGone) {
  // Without a start there is no date to tell, so the toast has only a title. Otherwise the body
  // reads "name, date time"; a missing name is filtered out and leaves no stray comma.
  const { visit } = reason;
  const title = reason instanceof VisitIsPaid ? 'pos/validation/visitIsCashed' : 'calendar/visitIsGone';
  if (!visit?.start) return PushToastAction({ type: 'error', title });
  const start = parseDate(visit.start, 'isoMinute');
  const when = `${formatDate(start, 'shortWeekdayDate')} ${formatDate(start, 'LT')}`;
  const bodyArgs = { visit: [visit.customer?.name, when].filter(Boolean).join(', ') };
  return PushToastAction({ type: 'error', title, body: 'calendar/whichVisit', bodyArgs });
}

/** How a request is carried out; its sender hears how it ended. */
const answers = <Payload extends Answered>(
  creator: ActionCreator<never, Payload>,
  work: (payload: Payload) => SagaGenerator<NamedVisit | undefined> | SagaGenerator<void>,
): Line => ({
  type: creator.type,
  *work(action) {
    const payload = action.payload as Payload;
    try {
      const written = yield* call(work, payload);
      payload.onSucceed?.(written ?? undefined);
    } catch (error) {
      // The sender hears of the failure first. Then a visit that is gone gets a toast, NoAnswer is
      // left to the sender alone, and whatever remains goes to handleError.
      payload.onFailed?.(error);
      if (error instanceof VisitIsGone) yield* put(noticeOf(error));
      else if (!(error instanceof NoAnswer)) handleError(error);
    }
  },
});

/**
 * Both the channel's pattern and the lookup in the loop are taken from this table, so a new kind
 * of request needs a row here and nothing else.
 */
const REQUESTS: readonly Line[] = [
  answers(createVevent, createVevents),
  answers(updateVevent, updateVevents),
  answers(deleteVevent, deleteVevents),
  answers(updateVeventHonoredStatus, updateHonoredStatus),
  answers(createBinding, createBindings),
  answers(updateBinding, updateBindings),
  answers(deleteBinding, deleteBindings),
];

/** Requests wait in line: each works with what the one before has written, and none is lost. */
export function* calendarSideEffects(): Generator {
  yield* takeEvery(requestVevents, (action) => attempt(fetchRequestedVevents, action));
  yield* takeEvery(veventsAreMissing, fetchMissingVevents);
  // Opened before the loop, so that actions dispatched during a long write are kept. The buffer
  // grows as needed instead of dropping any.
  const requests = yield* actionChannel<Action>(
    REQUESTS.map(({ type }) => type),
    buffers.expanding(),
  );
  while (true) {
    const action = yield* take(requests);
    const line = REQUESTS.find(({ type }) => type === action.type);
    // `call` holds the loop until the work has ended. With `fork`, a second write could start from
    // a state that lacks the first.
    if (line) yield* call(line.work, action);
  }
}
