/*
 * Renders a receipt as plain text and hands it to the outbox for an e-mail address or a phone
 * number. The receipt either comes along in the request or is looked up in the register's periods.
 * Whatever is missing throws before the sending, and usage is counted only after it.
 */
import type { Language } from '../../src/i18n/languages';
import { loadLanguage, translatorOf } from '../../src/i18n/translation';
import { paperReceipt } from '../../src/pos/printer/paperReceipt';
import { looksLikeEmail } from '../accounts/accounts';
import { usageOf } from '../campaigns/usage';
import type { CarryOut } from '../requests';
import { readSalon, textIn } from '../salons';
import { businessOf, loyaltyProgramsOf, paymentMethodsOf, receiptAt, receiptIn } from './records';

const subjects: Readonly<Record<Language, (salon: string) => string>> = {
  fr: (salon) => `Votre ticket – ${salon}`,
  de: (salon) => `Ihr Beleg – ${salon}`,
  nl: (salon) => `Uw kasticket – ${salon}`,
};

/** What a card terminal would have printed, shortly. */
const cardTicketsIn = (tickets: unknown): string[] =>
  Object.values(tickets ?? {}).map((ticket) =>
    ['brand', 'last4', 'created', 'amount', 'authorization_response_code', 'payment_intent_id']
      .map((field) => textIn(ticket, field))
      .filter(Boolean)
      .join(' '),
  );

/** Sends a ticket to an e-mail address or a phone, as it would have been printed. */
export const sendDigitalReceipt: CarryOut = async ({ businessId, record }, { database, outbox }) => {
  const salon = readSalon(database, businessId);
  const { language } = salon;
  // A readable receipt within the request wins and is printed as a quotation. Otherwise the period
  // and receipt ids have to lead to a stored one.
  const quotation = receiptIn(record['receipt']);
  const receipt = quotation ?? receiptAt(database, salon, textIn(record, 'periodId'), textIn(record, 'receiptId'));
  if (!receipt) throw new Error('The receipt is not there');
  const [email, phoneNumber] = [textIn(record, 'email'), textIn(record, 'phoneNumber')];
  // The phone number is used only when the e-mail field does not look like an address, so a
  // request with both goes by e-mail.
  const to = looksLikeEmail(email) ? email : phoneNumber;
  if (to === '') throw new Error('Nobody is named to whom the receipt could go');
  await loadLanguage(language);
  const business = businessOf(database, salon);
  const {
    name,
    receipt: articles,
    total,
    subtotal,
  } = paperReceipt({
    receipt: quotation ? { ...receipt, isQuotation: true } : receipt,
    business,
    loyaltyPrograms: loyaltyProgramsOf(database, salon),
    customPaymentMethods: paymentMethodsOf(database, salon),
    translate: translatorOf(language),
    countryCode: business.countryCode ?? 'FR',
    isHidingReceiptDeletion: business.settings?.pos?.isHidingReceiptDeletion === true,
  });
  // The card tickets come last, one line for each, below the totals.
  await outbox.send({
    to,
    subject: subjects[language](salon.name),
    text: [name, articles, total, subtotal, ...cardTicketsIn(record['paymentMethodReceipts'])].join('\n'),
  });
  // Only a message to a phone adds to the usage. If the sending fails, the awaited call above
  // throws and nothing is counted.
  if (to === phoneNumber) await database.update(salon.database, '', usageOf(salon, 'receipts', 1));
};
