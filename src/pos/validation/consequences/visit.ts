import { below } from '../../../helpers/records';
import type { CancellationAtHand, Consequence, SaleAtHand } from './sale';
import { joinedValues, type Values } from './values';

type Visit = Readonly<Record<string, readonly string[]>> | null | undefined;

const onEveryCalendar = (visit: Visit, values: Values): Values =>
  joinedValues(
    Object.entries(visit ?? {}).flatMap(([veventId, calendars]) =>
      Object.values(calendars).map((calendarId) => below(`calendar_vevents/${calendarId}/${veventId}`, values)),
    ),
  );

/** The visit carries the receipt that cashed it. */
export const visitCashed = ({ at, receipt, periodId, receiptId }: SaleAtHand): Consequence => ({
  values: onEveryCalendar(receipt.appointment, { r: { periodId, id: receiptId }, uat: at }),
});

const PREPAYMENT_FIELDS = ['oppm', 'oppp', 'opd', 'opuf', 'opl4', 'opcr', 'oplcd', 'opnsr', 'abs'];

/**
 * The visit can be cashed again. It lies in another database than the sale, where the write holds only while the visit
 * carries the receipt that it names: it may have been cashed anew meanwhile.
 */
export const visitReopened = ({ at, sale, request, receiptId, keepsCharge }: CancellationAtHand): Values =>
  onEveryCalendar(sale.appointment, {
    ...{ r: null, cr: receiptId, optpecid: null, uat: at },
    ...(!keepsCharge && { opcid: null }),
    ...(request.isPrePayment && !keepsCharge && Object.fromEntries(PREPAYMENT_FIELDS.map((field) => [field, null]))),
  });
