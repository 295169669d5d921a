import { all, call, delay, put, race } from 'typed-redux-saga';
import { currentPromptHasChanged } from '../core/globalUI/state';
import { closeModalNamed, openModal } from '../core/modals';
import { fetchVevent } from '../data/database';
import {
  type requestVevents,
  veventAddedOrUpdated,
  type veventsAreMissing,
  veventsFetched,
  veventTimeout,
} from './actions';
import { idsOf } from './records';

const PATIENCE = 5000;

/** Fetches a visit that is not followed. One that does not come in time, or not at all, counts as missing. */
function* fetchWithPatience(veventId: string, calendars: string) {
  const [first = ''] = idsOf(calendars);
  const { vevent } = yield* race({ vevent: call(fetchVevent, veventId, first), isLate: delay(PATIENCE) });
  if (!vevent) yield* put(veventTimeout({ veventId }));
  else yield* all(idsOf(calendars).map((calendarId) => put(veventAddedOrUpdated({ veventId, calendarId, vevent }))));
}

export function* fetchRequestedVevents({ payload: { veventIds } }: ReturnType<typeof requestVevents>) {
  yield* all(Object.entries(veventIds).map(([id, calendars]) => call(fetchWithPatience, id, calendars)));
}

const fetchEntry = async ([id, calendars]: readonly [string, string]) => {
  const vevent = await fetchVevent(id, idsOf(calendars)[0] ?? '');
  return vevent?.createdAt ? { [id]: vevent } : undefined;
};

/** Fetches the visits of a receipt that is to be cancelled. Without them it can't be, and its screen closes. */
export function* fetchMissingVevents({ payload }: ReturnType<typeof veventsAreMissing>) {
  const { veventsEntries, customerId, whenRead } = payload;
  try {
    const entries = veventsEntries.flatMap((entry) => Object.entries(entry));
    const vevents = yield* call(() => Promise.all(entries.map(fetchEntry)));
    yield* put(veventsFetched({ vevents: vevents.filter((entry) => entry !== undefined) }));
    whenRead?.();
  } catch {
    yield* put(currentPromptHasChanged({ localizedText: 'pos/receiptCancellation/noOfflineRefund' }));
    yield* put(customerId ? openModal('CustomerForm', { customerId }) : closeModalNamed('POSReceiptCancellation'));
  }
}
