import { businessesOf } from '../accounts/rights';
import type { Access, Right } from './access';
import { calendarsIn } from './calendars';
import { addsToPeriod } from './periodRights';
import { moderatesReview } from './reviewRights';
import { type Value, within } from './values';
import { changesPresentVisit } from './visitRights';
import { isBackedByReceipt } from './voucherRights';

export interface Identity {
  uid: string;
  /** When the client must have shown a new token. */
  expiresAt?: number;
}

const nobody: Right = () => false;
const anyone: Right = () => true;
const signedIn: Right = ({ uid }) => uid !== undefined;
const owner: Right = ({ uid, keys }) => uid !== undefined && uid === keys['uid'];

/** Tablets note each of their writes: one that comes a second time is refused whole, and changes nothing again. */
const ownerOnce: Right = (access) => owner(access) && (access.record() === null || access.recordAfter() === null);

const worksAt = ({ tree, uid }: Access, businessId: unknown) =>
  uid !== undefined && typeof businessId === 'string' && businessesOf(tree, uid).has(businessId);

const salon: Right = (access) => worksAt(access, access.keys['businessId']);

/** What the salon has noted stays as it is. */
const salonOnce: Right = (access) => salon(access) && access.record() === null;

/** The right holds for a period and everything in it. */
const salonInPeriod: Right = (access) => salon(access) && addsToPeriod(access);

const salonWithReceipt: Right = (access) => salon(access) && isBackedByReceipt(access);

/** A calendar belongs to the salon that lists it. */
const salonOfCalendar: Right = (access) => worksAt(access, access.calendars.salonOf(access.keys['calendarId'] ?? ''));

const salonWithVisits: Right = (access) => salonOfCalendar(access) && changesPresentVisit(access);

/** A salon may list new calendars and its own, and so never gets at those of others. */
const salonWithItsCalendars: Right = (access) => {
  const { calendars, keys, recordAfter } = access;
  const named = keys['calendarId'] === undefined ? calendarsIn(recordAfter()) : [keys['calendarId']];
  return salon(access) && named.every((id) => (calendars.salonOf(id) ?? keys['businessId']) === keys['businessId']);
};

/** The record says whose it is, before and after a write. */
const salonOfRecord: Right = (access) =>
  access.uid !== undefined &&
  [access.record(), access.recordAfter()]
    .filter((record) => record !== null)
    .every((record) => worksAt(access, within(record, ['businessId'])));

/** A salon may change how long what a buyer holds of it can be used, while there is such a thing. */
const salonExtends: Right = (access) => salonOfRecord(access) && access.below.join('/') === 'expires';

const salonOfNewRecord: Right = (access) => access.record() === null && salonOfRecord(access);

/**
 * A visit that names no salon belongs to the salon that knows the customer. Where several do, nobody can tell whose it is:
 * to name a customer of others must open nothing.
 */
const salonOfVisit: Right = (access) => {
  const { tree, name, uid, keys } = access;
  if (uid === undefined) return false;
  if (within(access.record() ?? access.recordAfter(), ['businessId']) !== null) return salonOfRecord(access);
  const knowing = tree
    .keys(name, 'business_customers')
    .filter((businessId) => tree.valueAt(name, ['business_customers', businessId, keys['customerId'] ?? '']) !== null);
  const own = businessesOf(tree, uid);
  return knowing.length > 0 && knowing.every((businessId) => own.has(businessId));
};

const nextStatuses: Readonly<Record<string, readonly string[]>> = {
  scheduled: ['suspended', 'stopped'],
  suspended: ['scheduled', 'stopped'],
};

/** A standing campaign is suspended, taken up again and stopped for good. All else about it is the server's. */
const salonSetsStatus: Right = (access) => {
  const [former, next] = [access.record(), access.recordAfter()];
  return salon(access) && (former === next || nextStatuses[String(former)]?.includes(String(next)) === true);
};

const salonRemoves: Right = (access) => salon(access) && access.recordAfter() === null;

const salonModerates: Right = (access) => salon(access) && moderatesReview(access);

/** People note that they have seen a notification as long as it is there. */
const salonReadsNews: Right = (access) => {
  const { uid, below, record } = access;
  return salonRemoves(access) || (salon(access) && record() !== null && below.join('/') === `readBy/${uid}`);
};

/** An instalment is paid once: what another tablet has taken before stays in the books. */
const salonPaysOnce: Right = (access) => {
  const paidAt = (payments: Value, id: string) => within(payments, [id, 'paidAt']);
  const [former, next] = [access.record('payments'), access.recordAfter('payments')];
  const paid = Object.keys(former ?? {}).filter((id) => paidAt(former, id) !== null);
  return salon(access) && paid.every((id) => paidAt(next, id) === paidAt(former, id));
};

/**
 * Who reads and who writes what. The lowest line that a path passes holds, with everything below it. A place above lines
 * with another right is read or written part by part. What no line names is refused.
 */
export const rules: readonly (readonly [pattern: string, read: Right, write: Right])[] = [
  // The application
  ['app_settings', anyone, nobody],
  ['absence_reasons', signedIn, nobody],
  ['brand_content_localized', signedIn, nobody],
  ['applied_writes/$uid', owner, owner],
  ['applied_writes/$uid/$writer/$number', owner, ownerOnce],

  // The professional
  ['pros/$uid', owner, nobody],
  ['pros_acls/$uid', owner, nobody],
  ['pros_password_resets/$uid', owner, nobody],

  // The salon
  ['businesses/$businessId', salon, salon],
  ['businesses/$businessId/calendars', salon, salonWithItsCalendars],
  // What decides on the law that holds for the register, and where its books lie.
  ['businesses/$businessId/countryCode', salon, nobody],
  ['businesses/$businessId/db', salon, nobody],
  ['businesses/$businessId/settings/pos/isHidingReceiptDeletion', salon, nobody],
  // What somebody else decides: the operator, and those who have rated a visit.
  ['businesses/$businessId/modules', salon, nobody],
  ['businesses/$businessId/description', salon, nobody],
  ['businesses/$businessId/rating', salon, nobody],
  ['lockdown_businesses/$businessId', salon, salon],
  ['business_websites/$businessId', salon, nobody],
  ['eshop_products/$businessId', salon, salon],
  ['business_click_and_collect_notifications/$businessId', salon, salon],
  ['business_pending_calendars/$businessId', salon, nobody],
  ['business_pending_calendars/$businessId/$calendarId', salon, salonWithItsCalendars],
  ['business_access_codes/$businessId', salon, salon],
  ['business_cleared_deleted_vevents_at/$businessId', salon, salon],
  ['business_time_logs/$logId', nobody, salonOfNewRecord],
  ['sms_queue/$veventId', nobody, salonOfRecord],
  ['sms_usage/businesses/crawledDays', signedIn, nobody],
  ['sms_usage/businesses/$businessId', salon, nobody],
  ['business_sms_campaigns/$businessId', salon, nobody],
  ['business_sms_campaigns_automated/$businessId', salon, nobody],
  ['business_sms_campaigns_automated/$businessId/$campaignId/status', salon, salonSetsStatus],
  ['tiny_urls/slugs/$slug', signedIn, nobody],
  ['stripe_relations/accounts/$businessId', salon, nobody],
  ['business_brivane_invoices/$businessId', salon, nobody],
  ['business_reviews/$businessId', salon, nobody],
  ['business_reviews/$businessId/$reviewId', salon, salonModerates],
  ['business_pending_reviews/$businessId', salon, nobody],
  ['business_pending_reviews/$businessId/$reviewId', salon, salonRemoves],
  ['business_rejected_reviews/$businessId', salon, nobody],
  ['business_rejected_reviews/$businessId/$reviewId', salon, salonModerates],
  ['business_notifications/$businessId', salon, nobody],
  ['business_notifications/$businessId/$notificationId', salon, salonReadsNews],

  // Calendars
  ['calendar_vevents/$calendarId', salonOfCalendar, salonWithVisits],
  ['calendar_recurring_vevents/$calendarId', salonOfCalendar, salonOfCalendar],
  ['calendar_bindings/$calendarId', salonOfCalendar, salonOfCalendar],
  ['calendar_recurring_bindings/$calendarId', salonOfCalendar, salonOfCalendar],
  ['calendar_attendances/$calendarId', salonOfCalendar, salonOfCalendar],
  ['calendar_recurring_attendances/$calendarId', salonOfCalendar, salonOfCalendar],
  ['timeclocks_businesses/$businessId', salon, salon],
  ['timeclock_codes/$businessId', salon, salon],

  // Customers
  ['business_customers/$businessId', salon, salon],
  ['business_blacklisted_phone_numbers/$businessId', salon, salon],
  ['phone_number_blacklisting_businesses/$phone/$businessId', salon, salon],
  ['customer_nacrelle_loyalty/$businessId', salon, salon],
  ['user_vevents/$customerId/$sequence', salonOfVisit, salonOfVisit],
  ['user_buyings/$userId/$key', nobody, salonExtends],

  // The register and its catalogue
  ['pos_periods/$businessId', salon, nobody],
  ['pos_periods/$businessId/$periodId', salon, salonInPeriod],
  ['business_pos_technical_events/$businessId', salon, nobody],
  ['business_pos_technical_events/$businessId/$eventId', salon, salonOnce],
  ['business_receipt_duplicates/$businessId', salon, nobody],
  ['business_receipt_duplicates/$businessId/$periodId/$duplicateId', salon, salonOnce],
  ['business_export_emails/$businessId', salon, salon],
  ['business_products/$businessId', salon, salon],
  ['business_stock_movements/$businessId', salon, nobody],
  ['business_stock_movements/$businessId/$productId/$movementId', salon, salonOnce],
  ['business_discounts/$businessId', salon, salon],
  ['business_loyalty_programs/$businessId', salon, salon],
  ['business_gift_vouchers/$businessId', salon, salon],
  ['business_emitted_gift_vouchers/$businessId', salon, nobody],
  ['business_emitted_gift_vouchers/$businessId/$voucherId', salon, salonWithReceipt],
  ['business_cures/$businessId', salon, salon],
  ['business_emitted_cures/$businessId', salon, nobody],
  ['business_emitted_cures/$businessId/$cureId', salon, salonWithReceipt],
  ['business_payment_methods/$businessId', salon, salon],
  ['business_deferred_payments/$businessId', salon, nobody],
  ['business_deferred_payments/$businessId/$planId', salon, salonPaysOnce],
  ['business_goods_tags/$businessId', salon, salon],

  // What the server is asked to send
  ['pos_exports/$businessId/$requestId', nobody, salonOnce],
  ['appointments_exports/$businessId/$requestId', nobody, salonOnce],
  ['pos_digital_receipts/$businessId/$requestId', nobody, salonOnce],
  ['pos_de_digital_receipts/$businessId/$requestId', nobody, salonOnce],
  ['pending_deferred_payments_notifications/$businessId/$requestId', nobody, salonOnce],
];
