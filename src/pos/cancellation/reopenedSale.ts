import { idsOf } from '../../calendar/records';
import { stepsOfVisit } from '../../calendar/state';
import type { State } from '../../core/store/state';
import type { Customer } from '../../customers/records';
import { emittedCuresSelector } from '../../vouchers/cures';
import type { StoredReceipt, StoredReceiptLine } from '../receipt';
import type { newReceiptWasAddedToStack } from '../sale/actions';
import { customerAtTill } from '../sale/customerAtTill';
import type { CurrentReceiptLine, ReceiptCustomer, SaleVisit } from '../sale/records';
import { ownVisit, sharesSteps } from '../sale/visits';
import { creditedCures } from '../validation/consequences/cures';
import { cardsAfterCancellation } from '../validation/consequences/customer';
import type { CancellationAtHand } from '../validation/consequences/sale';

/** Somebody who has sold a line alone stands on it as its seller. */
function soleSeller(calendars: StoredReceiptLine['calendars']): string | undefined {
  const [sole, ...others] = Object.entries(calendars ?? {});
  return others.length === 0 && sole?.[1] === 1 ? sole[0] : undefined;
}

function reopenedLine(line: StoredReceiptLine, newId: () => string): CurrentReceiptLine {
  const { serviceId, productId, giftVoucherId, cureId, emittedCuresId, visit } = line;
  const { title, vatRate, steps, calendars, priceBeforeDiscount, defaultUnitPrice } = line;
  const quantity = line.quantity || 1;
  const seller = line.seller ?? (steps?.length ? undefined : soleSeller(calendars));
  const price = defaultUnitPrice ? defaultUnitPrice * quantity : priceBeforeDiscount || line.price || 0;
  return {
    ...{ title, vatRate, quantity, price },
    // From now on the till says who did them, not the agenda.
    ...(steps && { steps: steps.map(({ comingFromAppointment: _, ...step }) => step) }),
    ...(calendars && (line.seller || !seller) && { calendars }),
    ...(serviceId && { serviceId }),
    ...(productId && { productId }),
    ...(giftVoucherId && { giftVoucherId }),
    ...(cureId && { cureId }),
    ...(seller && { seller }),
    ...(visit && { visit }),
    ...(emittedCuresId && { emittedCuresId: Object.values(emittedCuresId).map(newId) }),
  };
}

/** Somebody on the ticket, as her file is now. */
function customerNow(state: State, customerId: string | null | undefined, sold: Customer): ReceiptCustomer {
  // The stored number is whole, and has its country in it.
  const { phoneCountry: _, ...asSold } = sold;
  return customerAtTill(state, customerId) ?? asSold;
}

/** For whom a package was bought: the package knows who she is, also when she was new. */
function receiverNow({ state }: CancellationAtHand, line: StoredReceiptLine): Partial<CurrentReceiptLine> {
  if (!line.cureCustomer) return {};
  const [soldId = ''] = Object.values(line.emittedCuresId ?? {});
  const cureCustomerId = emittedCuresSelector(state).get(soldId)?.customerId ?? line.cureCustomerId;
  const cureCustomer = customerNow(state, cureCustomerId, line.cureCustomer);
  return { cureCustomerId, cureCustomer, cureCustomerWas: cureCustomer };
}

/**
 * The visits that the sale has paid. What was done at that of its customer can have been another service; those of others
 * leave with their lines.
 */
function reopenedVisits({ state, sale }: CancellationAtHand): readonly SaleVisit[] {
  const steps = Object.entries(sale.appointment ?? {});
  const named = [...new Set(sale.lines.flatMap(({ visit }) => visit ?? []))].map((id) => {
    const appointment = Object.fromEntries(steps.filter(([step]) => idsOf(id).includes(step)));
    return { id, appointment, customerId: stepsOfVisit(state, idsOf(id))[0]?.customer?.id };
  });
  const rest = steps.filter(([step]) => !sharesSteps(named, [step]));
  if (rest.length > 0) return [ownVisit({ appointment: Object.fromEntries(rest) }), ...named];
  const own =
    named.find(({ customerId }) => customerId === sale.customer?.id) ?? named.find(({ customerId }) => !customerId);
  return named.map((visit) => ({ ...visit, isOwn: visit === own }));
}

/** The customer as the cancellation leaves him. */
function reopenedCustomer(cancellation: CancellationAtHand): ReceiptCustomer | null {
  const { state, sale, request } = cancellation;
  if (!sale.customer) return null;
  const customer = customerNow(state, sale.customer.id, sale.customer);
  const loyalty = cardsAfterCancellation(state, sale);
  const taken = (request.purchasedCures ?? []).map((cure) => cure.id);
  const cures = Object.fromEntries(Object.entries(customer.cures ?? {}).filter(([cureId]) => !taken.includes(cureId)));
  for (const { id: cureId, cure, visits, amount } of creditedCures(cancellation)) {
    if (!cures[cureId]) continue;
    cures[cureId] = {
      ...cure,
      quantity: (cure.quantity ?? 0) + visits,
      remainingAmount: (cure.remainingAmount ?? 0) + amount,
      deletedAt: 0,
    };
  }
  return { ...customer, loyalty, cures };
}

const reopenedDiscounts = ({ discounts }: StoredReceipt) =>
  Object.values(discounts ?? {}).filter(({ reward }) => !reward?.loyaltyId);

/** The sale that was cancelled, to be corrected and made once more. Rewards are proposed anew. */
export function reopenedSale(cancellation: CancellationAtHand): Parameters<typeof newReceiptWasAddedToStack>[0] {
  const { sale, newId } = cancellation;
  return {
    visits: reopenedVisits(cancellation),
    discounts: reopenedDiscounts(sale),
    lines: sale.lines.map((line) => ({ ...reopenedLine(line, newId), ...receiverNow(cancellation, line) })),
    customer: reopenedCustomer(cancellation),
  };
}
