/*
 * Answers a salon's requests about card terminals, online payments and card tickets. The first two
 * find their operation by the name in the request and run it inside `asPlatform`, with the
 * database and the salon's id. A terminal request carries its fields at the top level, an online
 * one inside `actions`, the salon's id included. A ticket runs no such operation: it is written
 * from the charges of a stored payment intent, and the request gives just the intent's id and the
 * address.
 */
import type { Language } from '../../src/i18n/languages';
import { loadLanguage, translatorOf } from '../../src/i18n/translation';
import { getReceipt } from '../../src/pos/terminal/cardTickets';
import { looksLikeEmail } from '../accounts/accounts';
import { checkKey } from '../database/paths';
import { isRecord, Refusal } from '../http/exchange';
import { intentOf } from '../payments/ledger';
import { asPlatform } from '../payments/mode';
import { onlineOperations } from '../payments/onlineOperations';
import { terminalOperations } from '../payments/terminalOperations';
import { businessOf } from '../pos/records';
import { readSalon, textIn } from '../salons';
import { type FunctionRequest, forSalon, requiredKey, requiredText } from './function';

/** The operation that a request names, among those of one function. */
function operationIn<Operation>(operations: Readonly<Record<string, Operation | undefined>>, type: string): Operation {
  // The name comes from the request, so inherited keys must not count: a plain lookup of
  // "toString" would find a function of `Object.prototype` and run it as an operation.
  const operation = Object.hasOwn(operations, type) ? operations[type] : undefined;
  if (!operation) throw new Refusal(400, `There is no operation "${type}".`);
  return operation;
}

const actionIn = ({ actions }: FunctionRequest): FunctionRequest => {
  if (!isRecord(actions)) throw new Refusal(400, '"actions" is missing.');
  return actions;
};

/**
 * Keyed by `Language`, so a language added there doesn't compile until it has a subject here.
 */
const cardTicketSubjects: Readonly<Record<Language, (salon: string) => string>> = {
  fr: (salon) => `Votre ticket de carte bancaire – ${salon}`,
  de: (salon) => `Ihr Kartenbeleg – ${salon}`,
  nl: (salon) => `Uw kaartticket – ${salon}`,
};

/** They stand in for a payment platform: everything can be seen and tried, and no money moves. */
export const paymentsFunctions = {
  stripeTpe: forSalon((request, businessId, _caller, { database }) => {
    // The prefix may be left out: "stripeTpe.x" and "x" name the same operation.
    const type = requiredText(request, 'type').replace(/^stripeTpe\./, '');
    const operation = operationIn(terminalOperations, type);
    return asPlatform(database, () => operation({ database, businessId }, request));
  }),

  onlinePayment: forSalon(
    (request, businessId, _caller, { database }) => {
      const action = actionIn(request);
      const operation = operationIn(onlineOperations, requiredText(action, 'type'));
      return asPlatform(database, () => operation({ database, businessId }, action));
    },
    (request) => requiredKey(actionIn(request), 'businessId'),
  ),

  /** Sends the ticket of a card. What stands on it comes from the payment itself. */
  sendEmail: forSalon(async (request, businessId, _caller, { database, outbox }) => {
    const to = requiredText(request, 'email');
    if (request['template'] !== 'sendCBReceiptEmail' || !looksLikeEmail(to)) {
      throw new Refusal(400, 'This message is not known.');
    }
    const salon = readSalon(database, businessId);
    // Must be awaited before `translatorOf`, which gives its translator at once and has no way to
    // wait for the texts.
    await loadLanguage(salon.language);
    const translate = translatorOf(salon.language);
    const business = businessOf(database, salon);
    const intentId = checkKey(textIn(request['receipt'], 'payment_intent_id'));
    const { data } = intentOf({ database, businessId }, intentId).charges;
    // An intent with two charges gives two tickets in one message, each in the version for the
    // client.
    const text = data.map((charge) => getReceipt({ charge, business, isClient: true, translate })).join('\n');
    await outbox.send({ to, subject: cardTicketSubjects[salon.language](salon.name), text });
    return {};
  }),
};
