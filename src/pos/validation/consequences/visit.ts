import { idsOf, type Vevent } from '../../../calendar/records';
import { stepsOfVisit } from '../../../calendar/state';
import type { State } from '../../../core/store/state';
import { below } from '../../../helpers/records';
import { otherSales } from '../../periods/receiptSelector';
import type { CancellationAtHand, Consequence, SaleAtHand } from './sale';
import { joinedValues, type Values } from './values';

type Visit = Readonly<Record<string, readonly string[]>> | null | undefined;

const onEveryCalendar = (visit: Visit, values: Values): Values =>
  joinedValues(
    Object.entries(visit ?? {}).flatMap(([veventId, calendars]) =>
      Object.values(calendars).map((calendarId) => below(`calendar_vevents/${calendarId}/${veventId}`, values)),
    ),
  );

/** What was added to a visit while that was at the till, and is cashed later. */
const laterSteps = (state: State, cashed: Visit): readonly Vevent[] => {
  const sequences = stepsOfVisit(state, Object.keys(cashed ?? {})).flatMap(({ sequence }) => idsOf(sequence));
  return stepsOfVisit(state, [...new Set(sequences)]).filter(({ id, receipt }) => !receipt && !(id in (cashed ?? {})));
};

/** The visit carries the receipt that cashed it. What its cards have paid until then stands on that one. */
export function visitCashed({ at, state, receipt, periodId, receiptId }: SaleAtHand): Consequence {
  const later = laterSteps(state, receipt.appointment).filter(({ chargeId, tpeChargeIds }) => chargeId || tpeChargeIds);
  return {
    values: joinedValues([
      onEveryCalendar(receipt.appointment, { r: { periodId, id: receiptId }, uat: at }),
      onEveryCalendar(Object.fromEntries(later.map(({ id, calendars }) => [id, idsOf(calendars)])), {
        ...{ opcid: null, optpecid: null, uat: at },
      }),
    ]),
  };
}

const PREPAYMENT_FIELDS = ['oppm', 'oppp', 'opd', 'opuf', 'opl4', 'opcr', 'oplcd', 'opnsr', 'abs'];

/**
 * The visit can be cashed again, unless another receipt tells of it: two tablets can have cashed it, one of them without a
 * network. It lies in another database than the sale, where the write holds only while the visit carries the receipt that
 * it names: it may have been cashed anew meanwhile.
 */
export function visitReopened({ at, state, sale, request, receiptId, keepsCharge }: CancellationAtHand): Values {
  const others = otherSales(state, { receiptId });
  const unpaid = {
    ...{ r: null, optpecid: null },
    ...(!keepsCharge && { opcid: null }),
    ...(request.isPrePayment && !keepsCharge && Object.fromEntries(PREPAYMENT_FIELDS.map((field) => [field, null]))),
  };
  return joinedValues(
    Object.entries(sale.appointment ?? {}).map(([veventId, calendars]) => {
      const other = others.find(({ receipt }) => veventId in (receipt.appointment ?? {}));
      const left = other ? { r: { periodId: other.periodId, id: other.receiptId } } : unpaid;
      return onEveryCalendar({ [veventId]: calendars }, { ...left, cr: receiptId, uat: at });
    }),
  );
}
