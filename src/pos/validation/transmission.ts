/*
 * Turns a finished sale into something the customer can take away. Both ways use the same
 * vocabulary of receipt types: printTicket builds a paper ticket from the store and hands it to
 * the printer, while digitalReceiptRequest writes nothing itself and returns the values that its
 * caller has to persist.
 */
import { call, type SagaGenerator, select } from 'typed-redux-saga';
import { businessAllCustomPaymentMethods } from '../../catalogue/paymentMethods/state';
import {
  currentBusiness,
  currentBusinessCountryCode,
  currentBusinessLanguage,
  isHidingReceiptDeletion,
} from '../../core/business/selectors';
import { RECEIPT_TYPES, type ReceiptType } from '../../core/vocabulary';
import { FALLBACK_LANGUAGE, isLanguage } from '../../i18n/languages';
import { loadLanguage, type Translate, translatorOf } from '../../i18n/translation';
import { businessAllLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import { printReceipt } from '../printer/bridge';
import { type PrintedReceipt, paperReceipt } from '../printer/paperReceipt';
import type { ReceiptCustomer } from '../sale/records';
import type { CBReceipt } from '../terminal/cardTickets';
import type { SaleAtHand } from './consequences/sale';
import type { Values } from './consequences/values';

/** What is handed over speaks the language of the salon, whatever the interface speaks. */
export function* salonTranslator(): SagaGenerator<Translate> {
  // A language that isLanguage doesn't accept, a missing one included, gives way to
  // FALLBACK_LANGUAGE, and the texts are loaded before a translator is handed out.
  const language = yield* select(currentBusinessLanguage);
  const spoken = isLanguage(language) ? language : FALLBACK_LANGUAGE;
  yield* call(loadLanguage, spoken);
  return translatorOf(spoken);
}

/**
 * The state is read after the translator has been waited for, so the ticket shows the store as it
 * is by then. Without a current business nothing is printed.
 */
export function* printTicket(receipt: PrintedReceipt, receiptType: ReceiptType = RECEIPT_TYPES.SOLD) {
  const translate = yield* call(salonTranslator);
  const state = yield* select();
  const business = currentBusiness(state);
  if (!business) return;
  const ticket = paperReceipt({
    receipt,
    business,
    loyaltyPrograms: businessAllLoyaltyPrograms(state),
    customPaymentMethods: businessAllCustomPaymentMethods(state),
    translate,
    countryCode: currentBusinessCountryCode(state),
    receiptType,
    isHidingReceiptDeletion: isHidingReceiptDeletion(state),
  });
  // A ticket name of nothing but spaces counts as empty, and the business name takes its place.
  yield* call(printReceipt, ticket.name.trim() ? ticket.name : (business.name ?? ''), ticket);
}

interface Addressed {
  readonly email?: boolean;
  readonly sms?: boolean;
}

interface Sent {
  readonly periodId: string | null;
  readonly receiptId: string | null;
  /** Whole, when it isn't kept anywhere. */
  readonly receipt: PrintedReceipt | null;
  readonly paymentMethodReceipts?: readonly CBReceipt[];
}

/** Asks the server to send a ticket by e-mail or SMS. */
export function digitalReceiptRequest(
  { businessId, state, newId }: Pick<SaleAtHand, 'businessId' | 'state' | 'newId'>,
  { email, sms }: Addressed,
  customer: ReceiptCustomer | null,
  sent: Sent,
): Values {
  // Without a channel the result is empty and can be merged into other values without effect. With
  // both, e-mail wins and no phone number is sent; a missing address becomes null.
  if (!email && !sms) return {};
  const queue = currentBusinessCountryCode(state) === 'DE' ? 'pos_de_digital_receipts' : 'pos_digital_receipts';
  return {
    [`${queue}/${businessId}/${newId()}`]: {
      ...sent,
      receiptType: RECEIPT_TYPES.SOLD,
      ...(email ? { email: customer?.email ?? null } : { phoneNumber: customer?.phone ?? null }),
    },
  };
}
