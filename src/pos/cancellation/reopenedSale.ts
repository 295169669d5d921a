import { idsOf } from '../../calendar/records';
import { stepsOfVisit } from '../../calendar/state';
import { customerSelector } from '../../customers/state';
import { emittedCuresSelector } from '../../vouchers/cures';
import type { StoredReceipt, StoredReceiptLine } from '../receipt';
import type { newReceiptWasAddedToStack } from '../sale/actions';
import { customerAtTill } from '../sale/customerAtTill';
import type { CurrentReceiptLine, ReceiptCustomer, SaleVisit } from '../sale/records';
import { chosenVisit, ownVisit, sharesSteps } from '../sale/visits';
import { creditedCures } from '../validation/consequences/cures';
import { cardsAfterCancellation } from '../validation/consequences/customer';
import type { CancellationAtHand } from '../validation/consequences/sale';

/** Somebody who has sold a line alone stands on it as its seller. */
function soleSeller(calendars: StoredReceiptLine['calendars']): string | undefined {
  const [sole, ...others] = Object.entries(calendars ?? {});
  return others.length === 0 && sole?.[1] === 1 ? sole[0] : undefined;
}

function reopenedLine(line: StoredReceiptLine, newId: () => string): CurrentReceiptLine {
  const { serviceId, productId, giftVoucherId, cureId, emittedCuresId } = line;
  const { title, vatRate, steps, calendars, priceBeforeDiscount, defaultUnitPrice } = line;
  const quantity = line.quantity || 1;
  const seller = line.seller ?? (steps?.length ? undefined : soleSeller(calendars));
  const price = defaultUnitPrice ? defaultUnitPrice * quantity : priceBeforeDiscount || line.price || 0;
  return {
    ...{ title, vatRate, quantity, price },
    ...(steps && { steps }),
    ...(calendars && (line.seller || !seller) && { calendars }),
    ...(serviceId && { serviceId }),
    ...(productId && { productId }),
    ...(giftVoucherId && { giftVoucherId }),
    ...(cureId && { cureId }),
    ...(seller && { seller }),
    ...(emittedCuresId && { emittedCuresId: Object.values(emittedCuresId).map(newId) }),
  };
}

/** For whom a package was bought, as the file has her now: the package knows who she is, also when she was new. */
function receiverNow({ state }: CancellationAtHand, line: StoredReceiptLine): Partial<CurrentReceiptLine> {
  if (!line.cureCustomer) return {};
  const [soldId = ''] = Object.values(line.emittedCuresId ?? {});
  const cureCustomerId = emittedCuresSelector(state).get(soldId)?.customerId ?? line.cureCustomerId;
  // The stored number is whole, and has its country in it.
  const { phoneCountry: _, ...asSold } = line.cureCustomer;
  const cureCustomer = customerAtTill(state, cureCustomerId) ?? asSold;
  return { cureCustomerId, cureCustomer, cureCustomerWas: cureCustomer };
}

/**
 * The visit of somebody else that brought the line to the till: it leaves again with its lines. Where several people had the
 * same service, the line of the sale's own customer comes first.
 */
function visitOfAnother({ state, sale }: CancellationAtHand, line: StoredReceiptLine): SaleVisit | undefined {
  if (!line.comingFromAppointment) return undefined;
  const alike = sale.lines.filter((each) => each.comingFromAppointment && each.serviceId === line.serviceId);
  const ofOthers = stepsOfVisit(state, Object.keys(sale.appointment ?? {})).filter(
    ({ customer, service, serviceOrigin = service, serviceOriginIndex = 1 }) =>
      customer?.id && customer.id !== sale.customer?.id && serviceOrigin === line.serviceId && serviceOriginIndex === 1,
  );
  const found = ofOthers.at(alike.indexOf(line) - alike.length);
  const ids = idsOf(found?.sequence);
  const ofVisit = Object.entries(sale.appointment ?? {}).filter(([id]) => ids.includes(id));
  return found && chosenVisit({ appointment: Object.fromEntries(ofVisit) });
}

/** The customer as the cancellation leaves him. */
function reopenedCustomer(cancellation: CancellationAtHand): ReceiptCustomer | null {
  const { state, sale, request } = cancellation;
  if (!sale.customer) return null;
  const held = customerSelector(state, { customerId: sale.customer.id });
  // The file alone: a refusal that was taken back is missing there, and the ticket still has it.
  const now = held ?? sale.customer;
  const { name, createdAt, phone, email, gender, birthday, comment, skipReminders, skipMarketingSMS } = now;
  const loyalty = cardsAfterCancellation(state, sale);
  const taken = (request.purchasedCures ?? []).map((cure) => cure.id);
  const cures = Object.fromEntries(Object.entries(held?.cures ?? {}).filter(([cureId]) => !taken.includes(cureId)));
  for (const { id: cureId, cure, visits, amount } of creditedCures(cancellation)) {
    if (!cures[cureId]) continue;
    cures[cureId] = {
      ...cure,
      quantity: (cure.quantity ?? 0) + visits,
      remainingAmount: (cure.remainingAmount ?? 0) + amount,
      deletedAt: 0,
    };
  }
  return {
    ...{ id: now.id ?? sale.customer.id, name, createdAt, phone, email, gender, birthday },
    ...{ comment, skipReminders, skipMarketingSMS, loyalty, cures },
  };
}

const reopenedDiscounts = ({ discounts }: StoredReceipt) =>
  Object.values(discounts ?? {}).filter(({ reward }) => !reward?.loyaltyId);

/** The sale that was cancelled, to be corrected and made once more. Rewards are proposed anew. */
export function reopenedSale(cancellation: CancellationAtHand): Parameters<typeof newReceiptWasAddedToStack>[0] {
  const { sale, newId } = cancellation;
  const ofOthers = sale.lines.map((line) => visitOfAnother(cancellation, line));
  const visits = [...new Map(ofOthers.flatMap((visit) => (visit ? [[visit.id, visit]] : []))).values()];
  const own = Object.entries(sale.appointment ?? {}).filter(([id]) => !sharesSteps(visits, [id]));
  return {
    visits: own.length > 0 ? [ownVisit({ appointment: Object.fromEntries(own) }), ...visits] : visits,
    discounts: reopenedDiscounts(sale),
    lines: sale.lines.map((line, index) => ({
      ...reopenedLine(line, newId),
      ...receiverNow(cancellation, line),
      visit: ofOthers[index]?.id,
    })),
    customer: reopenedCustomer(cancellation),
  };
}
