import type { DateTime } from 'luxon';
import { parseDate } from '../helpers/dates';
import { initialSteps } from './handOver';
import { idsOf, type Vevent } from './records';
import type { Values } from './veventWrites';

/** What a customer agreed to with a card when a visit was booked online. */

/** Why a visit doesn't take place: it was cancelled, or nobody came. */
export type Absent = 'cancel' | 'noshow';

type Steps = readonly Vevent[];

const HOUR = 3_600_000;

export const startOfVisit = (steps: Steps): DateTime => parseDate(steps[0]?.start ?? '', 'isoMinute');

export const priceOfVisit = (steps: Steps): number =>
  initialSteps(steps).reduce((sum, step) => sum + (step.price ?? 0), 0);

/** What the salon may keep of each service, in whole cents. */
export const feesOfVisit = (steps: Steps, why: Absent): readonly number[] =>
  initialSteps(steps).map(({ price, rates }) => Math.round(((price ?? 0) * (rates?.[why] ?? 0)) / 100));

export const feeOfVisit = (steps: Steps, why: Absent): number =>
  feesOfVisit(steps, why).reduce((sum, fee) => sum + fee, 0);

export const isBookedWithCard = ({ paymentMethod, chargeId }: Pick<Vevent, 'paymentMethod' | 'chargeId'>): boolean =>
  Boolean(paymentMethod || chargeId);

/** The card was charged, or a prepayment kept or given back, when nobody came. */
const isSettled = ({ honored, chargeId }: Vevent, why: Absent): boolean =>
  honored === false && (why === 'noshow' || Boolean(chargeId));

/** Too late to be cancelled for nothing: the start of the first step tells it. */
export const isLate = (steps: Steps, now = Date.now()): boolean =>
  (startOfVisit(steps).toMillis() - now) / HOUR <= (steps[0]?.lateCancellationDelay ?? 0);

/** What becomes of the money when a visit doesn't take place: all goes back unasked, or somebody decides about a fee. */
export function duesOf(steps: Steps, why: Absent): 'none' | 'refund' | 'fee' {
  const [first] = steps;
  if (!first || first.receipt || isSettled(first, why) || !isBookedWithCard(first)) return 'none';
  if ((why === 'noshow' || isLate(steps)) && feeOfVisit(steps, why) > 0) return 'fee';
  return first.chargeId ? 'refund' : 'none';
}

/** Notes a charge on every copy of a visit, or takes the note off. */
export const chargeValues = (steps: Steps, chargeId: string | null, at = Date.now()): Values =>
  Object.fromEntries(
    steps.flatMap(({ id, calendars }) =>
      idsOf(calendars).flatMap((calendarId) => [
        [`calendar_vevents/${calendarId}/${id}/opcid`, chargeId],
        [`calendar_vevents/${calendarId}/${id}/uat`, at],
      ]),
    ),
  );

/** The same in the customer's own copy, with the fee when the customer bore it. */
export function customerChargeValues([first]: Steps, chargeId: string | null, fee: number | null = null): Values {
  const customerId = first?.customer?.d ? undefined : first?.customer?.id;
  if (!first || !customerId) return {};
  const copy = `user_vevents/${customerId}/${first.sequence}`;
  return { [`${copy}/chargeId`]: chargeId, [`${copy}/userPaysFees`]: fee };
}
