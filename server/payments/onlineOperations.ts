/*
 * Answers the operations of the online payment function by turning a request's fields into calls
 * on the ledger and wrapping what comes back in the answer that each operation promises. Charging
 * takes the longest path: the link in the request is resolved to the stored steps of a visit, the
 * card and any earlier charge are checked against them, and the id of the new charge is written
 * back to the copies. Links, payouts, balances and transfers are given only to a request that
 * names the salon's own account, which `connect.create` opens in exchange for a registration code.
 */
import type { Charge, ChargeMetadata, OnlineOperations } from '../../src/data/paymentPlatform';
import { checkKey } from '../database/paths';
import { type FunctionRequest, requiredKey, requiredText } from '../functions/function';
import { parseRecord, Refusal } from '../http/exchange';
import { textIn } from '../salons';
import {
  accountOf,
  type Books,
  balanceBetween,
  balanceOfPayout,
  chargeMadeBy,
  chargeOf,
  makeCharge,
  openAccount,
  payoutsOf,
  refundCharge,
  takeInHand,
  transfersFrom,
} from './ledger';
import { paymentMode } from './mode';
import { accountAddress, takeRegistrationCode } from './pages';
import { changeVisit, copiesOf } from './visits';

const MOST_CALENDARS = 500;

/** The visit that a charge is for: all copies of its steps, of which the request names one. */
function visitOf({ database, businessId }: Books, request: FunctionRequest) {
  // The link has three parts, of which the first is ignored: "x/a,b/s1,s2" names the calendars a
  // and b and the steps s1 and s2.
  const [, calendars = '', steps = ''] = requiredText(request, 'linkToVevent').split('/');
  // The field holds JSON text, by default an empty list. It is wrapped in an object because
  // `parseRecord` reads records, not bare lists.
  const listed = Object.values(parseRecord(`{"calendars":${textIn(request, 'calendars') || '[]'}}`)['calendars'] ?? {});
  // An entry may itself be a list with commas, so "a,b" in the link and ["b", "c"] in the field
  // give a, b and c, each once.
  const named = new Set([calendars, ...listed].flatMap((each) => String(each).split(',')));
  // Empty names go before the cut, so they use up none of the places; the calendars of the link
  // come first and are the last to be cut.
  const all = [...named].filter(Boolean).slice(0, MOST_CALENDARS);
  const [first] = copiesOf(database, businessId, { [checkKey(steps.split(',')[0] ?? '')]: all });
  if (!first) throw new Refusal(404, 'There is no such visit.');
  const ids = textIn(first.step, 'sq').split(',').filter(Boolean);
  // The second search follows the ids that the found step lists, not those of the link, so steps
  // that the request left out are found as well, in the same calendars.
  return { step: first.step, copies: copiesOf(database, businessId, Object.fromEntries(ids.map((id) => [id, all]))) };
}

const texts = (request: FunctionRequest, ...fields: (keyof ChargeMetadata)[]): ChargeMetadata =>
  Object.fromEntries(fields.flatMap((field) => (textIn(request, field) ? [[field, textIn(request, field)]] : [])));

/**
 * A declined card is an answer, not an error. Nothing is written to the ledger, so the key stays
 * free and a later try under it can still make the charge.
 */
const declined = (amount: number): Charge => ({
  ...{ id: '', status: 'failed', created: Math.floor(Date.now() / 1000), amount },
  ...{ amount_captured: 0, amount_received: 0, amount_refunded: 0 },
  payment_method_details: { type: 'card' },
  metadata: {},
});

/** Charges the card that a customer has left with a visit. */
async function create(books: Books, request: FunctionRequest): Promise<Charge> {
  // The prefix keeps these keys apart from those of refunds, which the ledger begins with
  // "refund".
  const key = `charge ${requiredText(request, 'idempotent')}`;
  const { step, copies } = visitOf(books, request);
  const made = chargeMadeBy(books, key);
  // A repeated order skips these checks: its own charge may already stand in the visit and would
  // be refused as a second one. It still runs on below, where `makeCharge` returns the first
  // charge and the visit gets its id again.
  if (!made) {
    if (textIn(step, 'oppm') !== requiredText(request, 'customerPaymentMethod')) {
      throw new Refusal(403, 'This card was not left with this visit.');
    }
    // A visit that holds a charge can be charged again only by a request that names this very
    // charge as the one it knows.
    const held = textIn(step, 'opcid');
    if (step['r'] || (held && held !== request['knownChargeId']))
      throw new Refusal(409, 'This visit has been charged meanwhile.');
    if (paymentMode(books.database) === 'decline') return declined(Number(request['amount']));
  }
  // Not awaited yet on purpose: an async function runs up to its first await at once, so the
  // charge and its key are already written when `chargeMadeBy` looks for them below. An invalid
  // amount leaves no charge to find, the visit stays untouched, and the refusal comes out of
  // `Promise.all`.
  const making = makeCharge(books, {
    key,
    amount: Number(request['amount']),
    customerPaysFee: request['userPaysFees'] === true,
    metadata: texts(request, 'transactionType', 'alterationType', 'customerName'),
  });
  // In the same turn: another tablet that asks a moment later finds the charge in the visit.
  const opcid = chargeMadeBy(books, key)?.id;
  const open = copies.filter((copy) => !copy.step['r']);
  const [charge] = await Promise.all([making, opcid && changeVisit(books.database, open, () => ({ opcid }))]);
  return charge;
}

const charge = async (books: Books, request: FunctionRequest) => ({
  response: chargeOf(books, requiredKey(request, 'chargeId')),
});

/**
 * A salon that has no account yet gets the same refusal as a wrong id.
 */
function checkAccount(books: Books, request: FunctionRequest) {
  const accountId = accountOf(books);
  if (!accountId || textIn(request, 'accountId') !== accountId)
    throw new Refusal(403, 'This is not the salon’s account.');
}

/** Every operation of the server function `onlinePayment`, for a salon to which the caller belongs. */
export const onlineOperations: {
  readonly [Type in keyof OnlineOperations]: (
    books: Books,
    request: FunctionRequest,
  ) => Promise<OnlineOperations[Type]['answer']>;
} = {
  'charge.create': async (books, request) => ({ response: await create(books, request) }),

  async 'charge.refund'(books, request) {
    const { refundedBefore } = request;
    // Without a receipt, the sum refunded so far tells a retry from a new refund: "after 2000"
    // sent twice gives back money once, while the next partial refund says "after 3500". Zero
    // counts too, hence the test for a number. With neither, no key is kept and every request is a
    // new refund.
    const key = textIn(request, 'receiptId') || (typeof refundedBefore === 'number' && `after ${refundedBefore}`);
    // Null must stay null, which means all that is left; `Number(null)` would be 0, and the ledger
    // refuses that.
    const amount = request['amount'] ?? null;
    const type = textIn(request, 'refundType') || textIn(request, 'transactionType');
    const response = await refundCharge(books, {
      chargeId: requiredKey(request, 'chargeId'),
      amount: amount === null ? null : Number(amount),
      returnsFee: request['noHandleFees'] !== true,
      metadata: { ...texts(request, 'alterationType'), ...(type && { transactionType: type }) },
      ...(key && { key }),
    });
    return { response };
  },

  'charge.retrieve': charge,

  async 'charge.retrieve_actual_charge'(books, request) {
    // Naming a tablet also reserves the charge for it, and fails with 409 while another tablet has
    // it in hand; otherwise the charge is merely read.
    return textIn(request, 'tablet')
      ? { response: await takeInHand(books, requiredKey(request, 'chargeId'), requiredKey(request, 'tablet')) }
      : charge(books, request);
  },

  async 'connect.create'(books, request) {
    // The code is spent before the account is opened, so a code that is unknown or another salon's
    // opens nothing. A salon that already has an account keeps it.
    await takeRegistrationCode(books, requiredText(request, 'code'));
    await openAccount(books);
    return { response: { url: await accountAddress(books) } };
  },

  async 'connect.getLink'(books, request) {
    checkAccount(books, request);
    return { response: { url: await accountAddress(books) } };
  },

  async 'connect.getPayout'(books, request) {
    checkAccount(books, request);
    return { payouts: payoutsOf(books) };
  },

  /** A payout is asked for by its id, whatever days come along. */
  async 'connect.retrieveStripe'(books, request) {
    checkAccount(books, request);
    const payoutId = textIn(request, 'payoutId');
    if (payoutId) return { balances: balanceOfPayout(books, payoutId) };
    // Both days are included and are compared as text with the ledger's day keys.
    return { balances: balanceBetween(books, requiredText(request, 'startDate'), requiredText(request, 'endDate')) };
  },

  async 'connect.retrieve'(books, request) {
    checkAccount(books, request);
    return { tranfers: { data: transfersFrom(books, requiredText(request, 'date')) } };
  },
};
