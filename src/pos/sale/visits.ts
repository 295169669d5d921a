import type { ChosenVisit, CurrentReceipt, CurrentReceiptLine, ReceiptAppointment, SaleVisit } from './records';

/** Nothing was chosen for the line, or its last piece was taken off again. */
export function sellsNothing({ appointmentId, quantity, price, ...line }: CurrentReceiptLine): boolean {
  if (appointmentId !== undefined || quantity === 0) return true;
  return !price && [line.serviceId, line.productId, line.giftVoucherId, line.cureId].includes(null);
}

/** A service, or an amount of which nobody says what it is for. */
const canBeOfVisit = ({ serviceId, productId, giftVoucherId, cureId, isDeliveryFees }: CurrentReceiptLine): boolean =>
  Boolean(serviceId) || !(productId || giftVoucherId || cureId || isDeliveryFees);

export type SaleWithVisits = Pick<CurrentReceipt, 'lines' | 'visits' | 'customer'>;

/** Whatever was done pays the visit with which the sale began, unless it is somebody else who stands at the till. */
const takesAnyService = ({ isOwn, customerId }: SaleVisit, { customer }: SaleWithVisits): boolean =>
  Boolean(isOwn) && (!customerId || !customer || customer.id === customerId);

/** The visits that the sale pays: one of their lines is sold, or something else that was done at the one it began with. */
export function paidVisits(sale: SaleWithVisits): readonly SaleVisit[] {
  const sold = sale.lines.filter((line) => !sellsNothing(line));
  return sale.visits.filter((visit) =>
    sold.some((line) => (line.visit ? line.visit === visit.id : takesAnyService(visit, sale) && canBeOfVisit(line))),
  );
}

/** With those that it would pay if it sold a service. */
export const heldVisits = (receipt: CurrentReceipt): readonly SaleVisit[] => {
  const paid = paidVisits(receipt);
  return receipt.visits.filter((visit) => takesAnyService(visit, receipt) || paid.includes(visit));
};

/** The steps of some visits; nothing when there is none. */
export const stepsOf = (visits: readonly ChosenVisit[]): ReceiptAppointment | null =>
  visits.length > 0 ? Object.assign({}, ...visits.map(({ appointment }) => appointment)) : null;

export const sharesSteps = (visits: readonly ChosenVisit[], veventIds: readonly string[]): boolean =>
  visits.some(({ appointment }) => veventIds.some((id) => id in appointment));

export const chosenVisit = (visit: ChosenVisit): SaleVisit => ({
  ...visit,
  id: Object.keys(visit.appointment)[0] ?? '',
});

/** With which a sale begins. */
export const ownVisit = (visit: ChosenVisit): SaleVisit => ({ ...chosenVisit(visit), isOwn: true });

/** The lines with which a sale begins. Those that its own visit has brought name it, like those of a chosen one. */
export function linesAtStart({ lines = [], visits = [] }: Partial<CurrentReceipt>): readonly CurrentReceiptLine[] {
  const own = visits.find(({ isOwn }) => isOwn)?.id;
  return lines.map((line) => (own && line.comingFromAppointment && !line.visit ? { ...line, visit: own } : line));
}

/**
 * The visit with which the sale began can have been the wrong one: unless something of it is sold, to this customer or to the
 * next one, it is left.
 */
export function withoutUnpaidVisit(receipt: CurrentReceipt, next = receipt.customer): CurrentReceipt {
  const paid = [...paidVisits(receipt), ...paidVisits({ ...receipt, customer: next })];
  const visits = receipt.visits.map((visit) => (paid.includes(visit) ? visit : { ...visit, isOwn: false }));
  return { ...receipt, visits };
}

/** The steps under the ids that they have now. */
export const withOtherSteps = (receipt: CurrentReceipt, ids: Readonly<Record<string, string>>): CurrentReceipt =>
  sharesSteps(receipt.visits, Object.keys(ids))
    ? {
        ...receipt,
        visits: receipt.visits.map(({ appointment, ...visit }) => ({
          ...visit,
          appointment: Object.fromEntries(
            Object.entries(appointment).map(([id, calendars]) => [ids[id] ?? id, calendars]),
          ),
        })),
      }
    : receipt;
