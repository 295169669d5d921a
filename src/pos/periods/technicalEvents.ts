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

interface TechnicalEvent {
  readonly code: number;
  readonly description: string;
  readonly payload?: unknown;
  readonly timestamp?: string;
}

interface Author {
  readonly businessId: string;
  readonly userId?: string;
  readonly origin?: string;
}

/** Writes an event of the register's technical journal. Records of the journal are never changed afterwards. */
export function* pushTechnicalEvent({ businessId, userId, origin }: Author, event: TechnicalEvent) {
  const path = `business_pos_technical_events/${businessId}`;
  const id = yield* call(pushId, path);
  const timestamp = formatDate(DateTime.now(), 'digitsSecond');
  yield* call(updateMap, `${path}/${id}`, {
    timestamp,
    userId,
    device: deviceInfo.device,
    origin,
    ...event,
  });
}

/** Notes that the professional leaves a salon that has the register. */
export function* closeTerminalSession(open: State) {
  const businessId = currentBusinessId(open);
  if (!businessId || !hasPOS(open)) return;
  const author = { businessId, userId: currentUserId(open), origin: yield* call(getOrigin) };
  yield* call(pushTechnicalEvent, author, { code: 40, description: 'Arrêt (session) du terminal' });
}
