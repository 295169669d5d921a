import { DateTime } from 'luxon';
import { call } from 'typed-redux-saga';
import { currentUserId } from '../../auth/state';
import { hasPOS } from '../../core/business/countryGates';
import { deviceInfo } from '../../core/deviceInformation';
import { currentBusinessId } from '../../core/globalUI/state';
import { getOrigin } from '../../core/localSettings';
import type { State } from '../../core/store/state';
import { pushId, updateMap } from '../../data/database';
import { formatDate } from '../../helpers/dates';

export interface TechnicalEvent {
  readonly code: number;
  readonly description: string;
  readonly payload?: unknown;
  readonly timestamp?: string;
}

export interface JournalAuthor {
  readonly businessId: string;
  readonly userId?: string;
  readonly origin?: string;
}

const journalOf = (businessId: string): string => `business_pos_technical_events/${businessId}`;

/** The id of an event that will be written, with what it tells of. */
export const newTechnicalEventId = (businessId: string): Promise<string> => pushId(journalOf(businessId));

/** An event as the journal keeps it, by its path: it can be written in one go with what it tells of. */
export const technicalEventValues = (
  { businessId, userId, origin }: JournalAuthor,
  eventId: string,
  event: TechnicalEvent,
) => ({
  [`${journalOf(businessId)}/${eventId}`]: {
    timestamp: formatDate(DateTime.now(), 'digitsSecond'),
    userId,
    device: deviceInfo.device,
    origin,
    ...event,
  },
});

/** Writes events of the register's technical journal, in their order. What stands there is never changed. */
export function* pushTechnicalEvent(author: JournalAuthor, ...events: readonly TechnicalEvent[]) {
  for (const event of events) {
    const id = yield* call(newTechnicalEventId, author.businessId);
    for (const [path, record] of Object.entries(technicalEventValues(author, id, event))) {
      yield* call(updateMap, path, record);
    }
  }
}

/** Notes that the professional leaves a salon that has the register. */
export function* closeTerminalSession(open: State) {
  const businessId = currentBusinessId(open);
  if (!businessId || !hasPOS(open)) return;
  const author = { businessId, userId: currentUserId(open), origin: yield* call(getOrigin) };
  yield* call(pushTechnicalEvent, author, { code: 40, description: 'Arrêt (session) du terminal' });
}
