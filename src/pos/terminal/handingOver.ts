import { call, put, select } from 'typed-redux-saga';
import { localeInferredFromLanguage } from '../../core/business/countryGates';
import { currentBusiness, currentBusinessCountryCode, currentBusinessLanguage } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { clearPendingReceiptTPE } from '../../core/localSettings';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import type { Charge } from '../../data/paymentPlatform';
import { FALLBACK_LANGUAGE, isLanguage } from '../../i18n/languages';
import { loadLanguage, translatorOf } from '../../i18n/translation';
import { printChangeMachineReceipt } from '../printer/bridge';
import type { Validation } from '../sale/actions';
import type { CurrentReceipt } from '../sale/records';
import { RemovePaymentIntent } from './actions';
import { cardCharges, formatChargeToReceipt, getReceipt } from './cardTickets';
import { selectPrintMerchantReceiptTPESettings } from './state';

/** The customer's copy where a ticket is printed, the salon's copy where the salon wants one. */
function* printCardTickets(charges: readonly Charge[], printsForCustomer: boolean) {
  const business = yield* select(currentBusiness);
  const copies = [
    ...(printsForCustomer ? [true] : []),
    ...((yield* select(selectPrintMerchantReceiptTPESettings)) ? [false] : []),
  ];
  if (!business || copies.length === 0) return;
  const language = yield* select(currentBusinessLanguage);
  const spoken = isLanguage(language) ? language : FALLBACK_LANGUAGE;
  yield* call(loadLanguage, spoken);
  const translate = translatorOf(spoken);
  for (const charge of charges) {
    for (const isClient of copies) {
      const text = getReceipt({ charge, business, isClient, translate });
      yield* call(attempt, () => printChangeMachineReceipt(business.name ?? '', text));
    }
  }
}

function* mailCardTickets(charges: readonly Charge[], email: string) {
  const business = yield* select(currentBusiness);
  if (!business) return;
  const request = {
    ...{ template: 'sendCBReceiptEmail', email, businessId: yield* select(currentBusinessId) },
    token: yield* call(getAuthToken),
    locale: yield* select(localeInferredFromLanguage),
    countryCode: yield* select(currentBusinessCountryCode),
    paymentIntentIds: charges.flatMap(({ payment_intent }) => payment_intent ?? []),
  };
  const send = (charge: Charge) =>
    callLambda('sendEmail', { ...request, receipt: formatChargeToReceipt(charge, business) });
  yield* call(() => Promise.all(charges.map(send)));
}

/** What follows for the cards that paid a sale, once it is stored: their tickets, and nothing more to keep. */
export function* handOverCardTickets(
  { print, email }: Validation,
  sale: Pick<CurrentReceipt, 'paymentMethods' | 'customer' | 'keptId'>,
) {
  const intents = yield* select((state) => state.tpe.paymentIntents);
  const charges = cardCharges(sale.paymentMethods, intents);
  const businessId = yield* select(currentBusinessId);
  if (sale.keptId && businessId) {
    yield* call(attempt, clearPendingReceiptTPE, { businessId, saleId: sale.keptId });
  }
  if (charges.length === 0) return;
  yield* call(attempt, printCardTickets, charges, Boolean(print));
  if (email && sale.customer?.email) yield* call(attempt, mailCardTickets, charges, sale.customer.email);
  for (const { paymentIntentId } of sale.paymentMethods) {
    if (paymentIntentId) yield* put(RemovePaymentIntent({ paymentIntentId }));
  }
}
