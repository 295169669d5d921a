/*
 * Turns what happens in the store into technical events, written in the name of one salon and
 * user. The exported saga completes the author, starts the listeners, then writes the start and
 * hands over to the pending events. Listeners pick up actions, build an event from payload and
 * state, and pass it to `pushTechnicalEvent`. They are attached forks: the saga lasts as long as
 * they do, and cancelling it ends them too.
 */
import { DateTime } from 'luxon';
import { call, fork, select, take, takeEvery } from 'typed-redux-saga';
import {
  type ExportRequest,
  userRequestedAccountingPeriodExport,
  userRequestedAccountingStripeExport,
  visibleAccountingPeriodSelector,
} from '../accounting/state';
import { deviceInfo } from '../core/deviceInformation';
import { presenceStatusChanged } from '../core/globalUI/state';
import { attempt } from '../core/guarded';
import { getOrigin } from '../core/localSettings';
import type { ActionCreator } from '../core/store/action';
import type { State } from '../core/store/state';
import { formatDate } from '../helpers/dates';
import { BVSign } from '../platform/BVSign';
import { journalPendingEvents } from '../pos/periods/pendingEvents';
import { type JournalAuthor, pushTechnicalEvent, type TechnicalEvent } from '../pos/periods/technicalEvents';
import { starPrinterConnectionError } from '../pos/printer/state';
import { receiptWasRemovedFromStack } from '../pos/sale/actions';
import type { CurrentReceipt } from '../pos/sale/records';
import { paidVisits, stepsOf } from '../pos/sale/visits';

/**
 * The author comes in only when the saga starts, so the list of listeners can be built once, when
 * the module loads.
 */
type Journalling = (author: JournalAuthor) => Generator;

/** Notes an action in the journal, by the event that is made from its payload, if any. */
const notes = <Payload>(
  creator: ActionCreator<never, Payload>,
  eventOf: (payload: Payload, state: State) => TechnicalEvent | undefined,
): Journalling =>
  function* (author) {
    // Each action gets a task of its own, so one that arrives during a slow write is not missed.
    yield* takeEvery(creator.type, function* ({ payload }: { type: string; payload: Payload }) {
      // The reducers have already handled the action, so this is the state after it.
      const event = eventOf(payload, yield* select((state: State) => state));
      // No event means no line, as for a sale removed from the stack without its receipt.
      if (event) yield* call(attempt, pushTechnicalEvent, author, event);
    });
  };

function exportEvent({ format, emails }: ExportRequest, state: State): TechnicalEvent {
  // The request names no period; the one visible in the state at that moment is noted.
  const { id: periodId, type: periodType } = visibleAccountingPeriodSelector(state);
  const recipients = emails.filter(({ selected }) => selected).map(({ email }) => email);
  return {
    code: 110,
    description: 'Exportation de données',
    payload: { format, periodId, periodType, emails: recipients },
  };
}

const ABANDONED_SALE = {
  code: 320,
  description: 'Abandon d’une opération de vente (transaction) commerciale non encore enregistrée',
};

/** It names its visits as a stored receipt does. */
const abandonedSale = ({ visits, ...sale }: CurrentReceipt) => ({
  ...sale,
  appointment: stepsOf(paidVisits({ ...sale, visits })),
});

/** What the journal keeps of the register's work, one line an action. */
const JOURNALLED: readonly Journalling[] = [
  notes(starPrinterConnectionError, () => ({ code: 150, description: 'Imprimante indisponible' })),
  notes(userRequestedAccountingPeriodExport, exportEvent),
  notes(userRequestedAccountingStripeExport, exportEvent),
  notes(receiptWasRemovedFromStack, ({ receipt }) => receipt && { ...ABANDONED_SALE, payload: abandonedSale(receipt) }),
];

/** The key that comes with it lets anybody check what this browser signs from now on. */
function* noteStart(author: JournalAuthor) {
  // The key is fetched before the event is written. Neither call is wrapped here, because the
  // caller runs the whole function through `attempt`.
  const payload = { online: true, appVersion: deviceInfo.version, publicKey: yield* call(BVSign.publicKey) };
  yield* call(pushTechnicalEvent, author, { code: 80, description: "Démarrage de l'application", payload });
}

/**
 * In whole seconds, and itself still too short: 60.9 is cut to 60 and dropped, 61 is noted.
 */
const SHORTEST_SPELL = 60;

/** Notes how long the register worked without a connection. */
function* notePresence(author: JournalAuthor) {
  // Undefined as long as no loss is waiting for its end.
  let lostAt: DateTime | undefined;
  while (true) {
    const { payload } = yield* take(presenceStatusChanged);
    if (!payload.connected) {
      // A further loss without a return between moves the beginning: losses at 0 and 30 seconds
      // and a return at 90 make a spell of 60, which is not noted.
      lostAt = DateTime.now();
      continue;
    }
    const since = lostAt;
    // Cleared before the length is checked, so a short spell is forgotten as well and a repeated
    // return finds nothing to end.
    lostAt = undefined;
    if (!since || Math.floor(DateTime.now().diff(since).as('seconds')) <= SHORTEST_SPELL) continue;
    // Both ends of the spell are written together, after the return. Only the first carries a
    // timestamp, since it lies in the past.
    yield* call(
      attempt,
      pushTechnicalEvent,
      author,
      { code: 70, description: 'Début mode dégradé (hors connexion)', timestamp: formatDate(since, 'digitsSecond') },
      { code: 120, description: 'Fin mode dégradé' },
    );
  }
}

export function* technicalEventsSideEffects(context: { businessId: string; userId?: string }): Generator {
  const author = { ...context, origin: yield* call(getOrigin) };
  // The listeners start before the writes below, so actions that arrive during those writes are
  // heard.
  for (const journalling of JOURNALLED) yield* fork(journalling, author);
  yield* fork(notePresence, author);
  // `call` waits for the start to be dealt with, so its line comes before the pending events.
  yield* call(attempt, noteStart, author);
  yield* call(attempt, journalPendingEvents, author);
}
