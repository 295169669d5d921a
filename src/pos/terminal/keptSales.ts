import { call, put, type SagaGenerator, select } from 'typed-redux-saga';
import { currentBusinessId } from '../../core/globalUI/state';
import { clearPendingReceiptTPE, getPendingReceiptsTPE, setPendingReceiptTPE } from '../../core/localSettings';
import { STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import { fetch, waiting } from '../../data/database';
import type { PaymentIntent } from '../../data/paymentPlatform';
import { windowName } from '../../data/thisWindow';
import { isPlainRecord } from '../../helpers/records';
import { uuid } from '../../platform/identifiers';
import type { ReceiptReference } from '../receipt';
import { saleIsKeptOnDevice } from '../sale/actions';
import type { ChosenVisit, CurrentReceipt, ReceiptAppointment } from '../sale/records';
import {
  currentReceipt,
  currentReceiptComputedAmountByPaymentMethod,
  currentReceiptwithPaymentMethodTPE,
  visitsOfSale,
} from '../sale/selectors';
import { ownVisit } from '../sale/visits';
import { selectPaymentIntents } from './state';

/** A sale in which a card was read. The device keeps it, so that a page that closes loses no payment. */
export interface KeptSale {
  readonly receipt: CurrentReceipt;
  readonly totalPrice: number;
  readonly paymentIntents: readonly PaymentIntent[];
  /** The window in which it is sold. */
  readonly owner: string;
  /** Where its receipt was about to be stored. */
  readonly storedAs?: ReceiptReference;
}

const isKeptSale = (value: unknown): value is KeptSale =>
  isPlainRecord(value) && isPlainRecord(value['receipt']) && Array.isArray(value['paymentIntents']);

/** Up to version 11.0.1 a sale kept the steps of its visits, and each line a copy of its own visit. */
function withVisits({ receipt, ...sale }: KeptSale): KeptSale {
  if (receipt.visits) return { ...sale, receipt };
  const { appointment, onlineCharge, userPaysFees, ...others }: CurrentReceipt & Partial<ChosenVisit> = receipt;
  const lines = receipt.lines.map(({ visit: _, ...line }) => line);
  const visits = appointment ? [ownVisit({ appointment, onlineCharge, userPaysFees })] : [];
  return { ...sale, receipt: { ...others, lines, visits } };
}

export async function keptSales(businessId: string): Promise<ReadonlyMap<string, KeptSale>> {
  const entries = Object.entries(await getPendingReceiptsTPE({ businessId }));
  return new Map(
    entries.flatMap(([id, sale]): [string, KeptSale][] => (isKeptSale(sale) ? [[id, withVisits(sale)]] : [])),
  );
}

/** Keeps the sale at hand as it is now, or forgets it when no card pays it any more. Waits for the device. */
export function* keepSale(): SagaGenerator<void> {
  const businessId = yield* select(currentBusinessId);
  if (!businessId || !(yield* select(currentReceipt))) return;
  if (!(yield* select(currentReceipt))?.keptId) yield* put(saleIsKeptOnDevice({ keptId: uuid() }));
  const receipt = yield* select(currentReceiptwithPaymentMethodTPE);
  if (!receipt?.keptId) return;
  const sale = { businessId, saleId: receipt.keptId };
  if (receipt.paymentMethods.length === 0) {
    yield* call(clearPendingReceiptTPE, sale);
    return;
  }
  const method = { paymentMethod: STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD };
  const pendingReceiptTPE: KeptSale = {
    receipt,
    totalPrice: yield* select(currentReceiptComputedAmountByPaymentMethod, method),
    paymentIntents: yield* select(selectPaymentIntents),
    owner: yield* call(windowName),
  };
  yield* call(setPendingReceiptTPE, { ...sale, pendingReceiptTPE });
}

/** Noted just before a receipt is stored: a page that closes in that moment makes no second one. */
export async function noteReceiptOfKeptSale(businessId: string, saleId: string, place: ReceiptReference) {
  const storedAs = { periodId: place.periodId, receiptId: place.receiptId };
  const sale = (await keptSales(businessId)).get(saleId);
  if (sale) await setPendingReceiptTPE({ businessId, saleId, pendingReceiptTPE: { ...sale, storedAs } });
}

async function isStored(businessId: string, { periodId, receiptId }: ReceiptReference): Promise<boolean> {
  const path = `pos_periods/${businessId}/${periodId}/receipts/${receiptId}`;
  return Object.keys(await waiting(path)).length > 0 || (await fetch(`${path}/number`)) !== null;
}

export const cardsOf = ({ paymentMethods }: Pick<CurrentReceipt, 'paymentMethods'>): readonly string[] =>
  paymentMethods.flatMap(({ paymentIntentId }) => paymentIntentId || []);

/** The receipts that have cashed a visit, as the server knows them. */
export async function receiptsOfVisit(appointment: ReceiptAppointment | null): Promise<readonly ReceiptReference[]> {
  const links = Object.entries(appointment ?? {}).flatMap(([id, calendars]) =>
    Object.values(calendars).map((calendarId) => `calendar_vevents/${calendarId}/${id}/r`),
  );
  const held = await Promise.all(links.map((path) => fetch<{ periodId: string; id: string }>(path)));
  const receipts = held.flatMap((link) => (link ? [{ periodId: link.periodId, receiptId: link.id }] : []));
  return [...new Map(receipts.map((receipt) => [receipt.receiptId, receipt])).values()];
}

/** Those of the cards that no receipt of the visit names: a visit can have been paid in another way meanwhile. */
export async function cardsWithoutReceipt(
  businessId: string,
  appointment: ReceiptAppointment | null,
  paymentIntentIds: readonly string[],
): Promise<readonly string[]> {
  const receipts = await receiptsOfVisit(appointment);
  const named = await Promise.all(
    receipts.map(({ periodId, receiptId }) =>
      fetch<readonly string[]>(`pos_periods/${businessId}/${periodId}/receipts/${receiptId}/paymentIntentIds`),
    ),
  );
  const settled = new Set(named.flatMap((ids) => Object.values(ids ?? {})));
  return paymentIntentIds.filter((id) => !settled.has(id));
}

/** The cards that have paid a kept sale and stand on no receipt, neither of this tablet nor of another one. */
export function* cardsToSettle(businessId: string, { receipt, storedAs }: KeptSale): SagaGenerator<readonly string[]> {
  if (storedAs && (yield* call(isStored, businessId, storedAs))) return [];
  return yield* call(cardsWithoutReceipt, businessId, yield* select(visitsOfSale, receipt), cardsOf(receipt));
}
