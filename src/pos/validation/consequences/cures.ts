/*
 * Turns the packages of a sale or a cancellation into values to be written, keyed by database
 * path, and writes nothing itself. For a sale, one step builds whole records for the packages sold
 * and another lowers the balances of packages that paid. For a cancellation, packages sold are
 * emptied and packages that paid get their visits and money back. A package can be sold and used
 * on the same receipt: its visits are then taken off while its record is built, and the lowering
 * step writes nothing for it. Otherwise they would count twice.
 */
import { DateTime } from 'luxon';
import type { State } from '../../../core/store/state';
import { customerChanges } from '../../../customers/changes';
import { currentCustomerId, customerSelector } from '../../../customers/state';
import { increment } from '../../../data/values';
import { below } from '../../../helpers/records';
import { businessAllCures, type EmittedCure, emittedCuresSelector, valueOfVisits } from '../../../vouchers/cures';
import { expiryOf } from '../../../vouchers/validity';
import { equalAmounts, type ReceiptPayment } from '../../receipt';
import { visitPrices } from '../../sale/cureAmounts';
import { curePrompt } from '../../sale/itemPrompts';
import type { SoldLine } from '../preparation';
import { type CancellationAtHand, type Consequence, inWholeSeconds, type SaleAtHand, summed } from './sale';
import { joinedValues, type Values } from './values';

/**
 * Both the copies of a package and the paths of a customer's file start here, so the two have to
 * stay in step.
 */
const customerPath = (businessId: string, customerId: string): string =>
  `business_customers/${businessId}/${customerId}`;

/** A package stands twice: with the salon's packages, and in the file of its customer. */
const pathsOf = (businessId: string, cureId: string, customerId: string | null | undefined): string[] => [
  `business_emitted_cures/${businessId}/${cureId}`,
  ...(customerId ? [`${customerPath(businessId, customerId)}/cures/${cureId}`] : []),
];

/**
 * Payments with other packages add nothing, and one without a used quantity counts as 0 visits.
 * Two payments with the same package for 1 and 2 visits give 3.
 */
const visitsPaidBy = (payments: readonly ReceiptPayment[], cureId: string): number =>
  payments.reduce(
    (sum, payment) => (payment.emittedCureId === cureId ? sum + (payment.usedCureQuantity ?? 0) : sum),
    0,
  );

/** Who gets the packages of a line: somebody who was named there, perhaps new, else the customer of the sale. */
function receiverOf(line: SoldLine, { businessId, receipt, newId, state, at }: SaleAtHand) {
  const { cureCustomer, cureCustomerWas, cureCustomerId } = line;
  // An empty id on the line falls through to the id of the named customer, hence || and not ??.
  const knownId = cureCustomerId || cureCustomer?.id;
  if (!cureCustomer && !knownId) return { customerId: receipt.customer?.id, name: receipt.customer?.name, values: {} };
  // The id that the state holds as current wins over the one on the line. A new id is drawn only
  // when neither is there, which makes the person a new customer.
  const customerId = currentCustomerId(state, { customerId: knownId }) ?? (knownId || newId());
  // Null tells customerChanges that there is nothing to compare with, as for a customer without an
  // id.
  const customerWas = knownId ? (cureCustomerWas ?? cureCustomer) : null;
  const present = customerSelector(state, { customerId });
  const changes = cureCustomer && customerChanges({ customerId, customer: cureCustomer, customerWas, present, at });
  // Only this branch returns cureCustomerId. A package that simply goes to the customer of the
  // sale is therefore stored with null there.
  return {
    customerId,
    cureCustomerId: customerId,
    name: cureCustomer?.name ?? present?.name,
    values: below(`business_customers/${businessId}`, changes ?? {}),
  };
}

/** The packages of the sale, less the visits that they have paid on it already. */
export function curesSold(sale: SaleAtHand): Consequence {
  const { businessId, at, state, newId, receipt, lines } = sale;
  const definitions = businessAllCures(state);
  const values = lines.flatMap((line): Values[] => {
    const definition = definitions.get(line.cureId ?? '');
    // Lines that sell no package, or one whose definition is not in the state, leave no record.
    if (!line.cureId || !definition) return [];
    const receiver = receiverOf(line, sale);
    const visits = definition.quantity ?? 1;
    const records = equalAmounts(line.price, line.quantity ?? 1).map((price, index): Values => {
      // An id that the line already carries must be kept, because payments on this receipt may
      // name it. A freshly drawn id matches no payment, so such a package starts with all its
      // visits.
      const id = line.emittedCuresId?.[index] ?? newId();
      const prices = visitPrices(price, visits);
      // With 10 visits of which 3 paid on this receipt, 7 are stored and the remaining amount is
      // the value of those 7. With all 10 used, quantity is 0 and the record is marked deleted
      // from the start.
      const quantity = visits - visitsPaidBy(receipt.paymentMethods, id);
      const cure: EmittedCure = {
        ...{ id, modelId: line.cureId ?? '', price, ...prices, quantity },
        customerId: receiver.customerId ?? undefined,
        cureCustomerId: receiver.cureCustomerId ?? null,
        customerName: receiver.name ?? null,
        remainingAmount: valueOfVisits(prices, quantity),
        services: definition.services,
        seller: line.seller ?? null,
        boughtAt: inWholeSeconds(at),
        expires: expiryOf(definition, DateTime.fromMillis(at)) ?? null,
        deletedAt: quantity > 0 ? null : inWholeSeconds(at),
      };
      // The same record goes to both places. Without a customer id only the salon's path is
      // written.
      return Object.fromEntries(pathsOf(businessId, id, receiver.customerId).map((path) => [path, cure]));
    });
    // The receiver's own changes go in once for the line, however many packages it sells.
    return [receiver.values, ...records];
  });
  return { values: joinedValues(values) };
}

/** Where a package stands. The path of the customer's copy is left out when there is none to change. */
export function copiesOf(state: State, businessId: string, cureId: string, { customerId }: EmittedCure): string[] {
  // The cure is looked up in the customer's file first, and null makes pathsOf leave that path
  // out.
  const holds = customerSelector(state, { customerId })?.cures?.[cureId];
  return pathsOf(businessId, cureId, holds ? currentCustomerId(state, { customerId }) : null);
}

/**
 * Payments are grouped by package first, so one that paid several times gets a single change and a
 * single prompt. Prompts are made for packages new on this receipt too, though their balance is
 * not touched here.
 */
export function curesUsed({ businessId, at, state, receipt }: SaleAtHand): Consequence {
  const emitted = emittedCuresSelector(state);
  const definitions = businessAllCures(state);
  const payments = receipt.paymentMethods.filter(({ emittedCureId }) => emittedCureId);
  const paid = summed(payments.map(({ emittedCureId, amount }) => [emittedCureId ?? '', amount]));
  const used = [...paid].map(([id, amount]) => {
    const payment = payments.find(({ emittedCureId }) => emittedCureId === id);
    const definition = definitions.get(payment?.cureId ?? '');
    // A package sold on this receipt stays undefined here, since curesSold has already taken its
    // visits off.
    const cure = payment?.isNewCure ? undefined : emitted.get(id);
    const visits = visitsPaidBy(payments, id);
    // Serves the prompt and the deletion mark. The stored balance itself changes by increments: 5
    // visits known and 2 used gives 3 left, and is written as -2.
    const left = (cure?.quantity ?? definition?.quantity ?? 0) - visits;
    return { id, amount, cure, definition, visits, left };
  });
  return {
    values: joinedValues(
      used.flatMap(({ id, amount, cure, visits, left }) =>
        cure
          ? copiesOf(state, businessId, id, cure).map((path) =>
              below(path, {
                quantity: increment(-visits),
                remainingAmount: increment(-amount),
                ...(left <= 0 && { deletedAt: at }),
              }),
            )
          : [],
      ),
    ),
    prompts: used.map(({ cure, definition, left }) =>
      curePrompt({
        name: definition?.name,
        quantity: left,
        expires: cure ? cure.expires : definition && expiryOf(definition, DateTime.fromMillis(at)),
      }),
    ),
  };
}

/** Packages that a cancelled sale had sold hold nothing any more. */
export function curesTakenBack({ businessId, at, state, request }: CancellationAtHand): Values {
  // Balances are set to 0 outright instead of being lowered, so visits used since the sale make no
  // difference. Ids that the state does not know are skipped.
  const emitted = emittedCuresSelector(state);
  return joinedValues(
    (request.purchasedCures ?? []).flatMap(({ id }) => {
      const cure = emitted.get(id);
      return cure
        ? copiesOf(state, businessId, id, cure).map((path) =>
            below(path, { quantity: 0, remainingAmount: 0, deletedAt: inWholeSeconds(at) }),
          )
        : [];
    }),
  );
}

/** The packages that had paid a cancelled sale, with the visits and the money that they get back. */
export function creditedCures({ state, request, sale, keptCures }: CancellationAtHand) {
  const emitted = emittedCuresSelector(state);
  // Packages bought on the cancelled sale must not be credited: curesTakenBack sets the same
  // fields to 0. Kept packages are left out because their visits stay used.
  const left = [...keptCures, ...(request.purchasedCures ?? []).map(({ id }) => id)];
  const payments = (sale.paymentMethods ?? []).filter(({ emittedCureId }) => !left.includes(emittedCureId ?? ''));
  // Two payments of 30 and 20 with one package become a single entry of 50, with the visits of
  // both.
  const amounts = summed(payments.map(({ emittedCureId, amount }) => [emittedCureId ?? '', amount]));
  return [...amounts].flatMap(([id, amount]) => {
    const cure = emitted.get(id);
    return cure ? [{ id, cure, amount, visits: visitsPaidBy(payments, id) }] : [];
  });
}

/**
 * Mirrors curesUsed: a package lowered there by 2 visits and 60 is raised here by 2 and 60, in
 * each copy that copiesOf finds.
 */
export const curesCredited = (cancellation: CancellationAtHand): Values =>
  joinedValues(
    creditedCures(cancellation).flatMap(({ id, cure, amount, visits }) =>
      copiesOf(cancellation.state, cancellation.businessId, id, cure).map((path) =>
        below(path, { quantity: increment(visits), remainingAmount: increment(amount), deletedAt: 0 }),
      ),
    ),
  );
