/*
 * Carries out what a salon's tablet asks of the server function for card terminals: it takes
 * amounts, names and ids out of the request, checks them and hands them to the ledger or to the
 * readers. Beyond that it keeps the visits in step with the ledger. A captured payment is noted in
 * the optpecid field of the visit's steps, and it is removed there once the whole charge has gone
 * back.
 */
import type { TerminalOperations } from '../../src/data/paymentPlatform';
import { checkKey } from '../database/paths';
import { type FunctionRequest, requiredKey, requiredText } from '../functions/function';
import { isRecord, Refusal } from '../http/exchange';
import { textIn } from '../salons';
import {
  ALREADY_REFUNDED,
  type Books,
  cancelIntent,
  captureIntent,
  checkAmount,
  createIntent,
  intentOf,
  refundCharge,
  visitOfIntent,
} from './ledger';
import { configureReaders, locationOf, newConnectionToken, pairReader, removeReader, renameReader } from './readers';
import { changeVisit, copiesOf, stepsOf } from './visits';

/**
 * Several payments stand in one text, as in "a,b". The filter is needed because splitting an empty
 * text gives one empty entry.
 */
const intentsIn = (step: unknown): string[] => textIn(step, 'optpecid').split(',').filter(Boolean);

/** Notes a payment in the visit that it pays, so that no tablet asks for it again. */
async function noteIntent({ database, businessId }: Books, intentId: string) {
  const copies = copiesOf(database, businessId, visitOfIntent({ database, businessId }, intentId));
  // The set keeps the note from doubling when a capture is repeated: "a,b" with b stays "a,b".
  await changeVisit(database, copies, (step) => ({
    optpecid: [...new Set([...intentsIn(step), intentId])].join(','),
  }));
}

async function forgetIntent({ database, businessId }: Books, intentId: string) {
  const copies = copiesOf(database, businessId, visitOfIntent({ database, businessId }, intentId));
  // When no payment is left, the field becomes null, which removes it, rather than an empty text.
  await changeVisit(database, copies, (step) => ({
    optpecid:
      intentsIn(step)
        .filter((id) => id !== intentId)
        .join(',') || null,
  }));
}

/**
 * Flattens the calendars of each step to one text: { s1: ['c1', 'c2'] } becomes { s1: 'c1,c2' },
 * which copiesOf can split again. The step id is checked since it becomes part of a path.
 */
const visitIn = (appointment: unknown): Record<string, string> =>
  Object.fromEntries(
    stepsOf(appointment).map(([stepId, calendars]) => [checkKey(stepId), Object.values(calendars ?? {}).join(',')]),
  );

interface DueRefund {
  readonly chargeId: string;
  readonly intentId: string;
  readonly amount: number;
}

/** Looks at all of them first: of a list that is wrong, nothing goes back. */
function dueRefunds(books: Books, list: unknown): DueRefund[] {
  return Object.values(list ?? {}).map((entry): DueRefund => {
    // The first wrong entry throws, and refundAll has not begun to pay by then.
    const intentId = checkKey(textIn(entry, 'paymentIntentId'));
    const [charge] = intentOf(books, intentId).charges.data;
    if (!charge) throw new Refusal(400, `Nothing was paid with ${intentId}.`);
    // An entry that is no record has no amount, which is left to checkAmount to judge.
    return { intentId, chargeId: charge.id, amount: checkAmount(isRecord(entry) ? entry['amount'] : undefined) };
  });
}

async function refundAll(books: Books, request: FunctionRequest) {
  const receiptId = textIn(request, 'receiptId');
  const refunds = dueRefunds(books, request['paymentIntentsAmounts']);
  const refusals: unknown[] = [];
  for (const { intentId, chargeId, amount } of refunds) {
    try {
      // The receipt serves as key, so a tablet may send the same refund again without money going
      // back twice. Without a receipt each request stands for itself.
      await refundCharge(books, { chargeId, amount, returnsFee: true, ...(receiptId && { key: receiptId }) });
      // Read anew, because the refund has just changed the charge. After 2500 of 7390 the payment
      // stays in the visit; at 7390 of 7390 it goes.
      const [charge] = intentOf(books, intentId).charges.data;
      if (charge?.amount === charge?.amount_refunded) await forgetIntent(books, intentId);
    } catch (error) {
      // The others are still due.
      refusals.push(error);
    }
  }
  // What had gone back before is no failure to whoever asks, so it is only told when there is no other one.
  const isOther = (error: unknown) => !(error instanceof Error && error.message.includes(ALREADY_REFUNDED));
  // An error does not undo the refunds that succeeded. Whoever asks hears of one refusal, by
  // preference one that is not about money already returned.
  if (refusals.length > 0) throw refusals.find(isOther) ?? refusals[0];
  return {};
}

/** Every operation of the server function `stripeTpe`, for a salon to which the caller belongs. */
export const terminalOperations: {
  /**
   * Derived from the shared type, so an operation that is added there but not here does not
   * compile.
   */
  readonly [Type in keyof TerminalOperations]: (
    books: Books,
    request: FunctionRequest,
  ) => Promise<TerminalOperations[Type]['answer']>;
} = {
  createConnectionToken: async (books) => ({ secret: await newConnectionToken(books) }),
  getOrCreateLocationId: locationOf,

  createPaymentIntent: (books, { amount, customer }) =>
    createIntent(books, { amount: checkAmount(amount), customerName: textIn(customer, 'name') }),

  async capturePaymentIntent(books, request) {
    const id = requiredKey(request, 'paymentIntentId');
    // The visit goes along with the capture, and noteIntent then asks the ledger for it, so the
    // order matters. If the note fails, the tablet can repeat the capture: it takes nothing twice
    // and notes again.
    const paymentIntent = await captureIntent(books, id, visitIn(request['appointment']));
    await noteIntent(books, id);
    return { paymentIntent };
  },

  retrievePaymentIntent: async (books, request) => ({
    paymentIntent: intentOf(books, requiredKey(request, 'paymentIntentId')),
  }),

  cancelPaymentIntent: async (books, request) => ({
    paymentIntent: await cancelIntent(books, requiredKey(request, 'paymentIntentId')),
  }),

  refund: refundAll,

  async createReader(books, request) {
    // The new reader is not sent back; the answer is empty.
    await pairReader(books, requiredKey(request, 'registrationCode'), textIn(request, 'label'));
    return {};
  },

  async updateReader(books, request) {
    const reader = await renameReader(books, requiredKey(request, 'readerId'), requiredText(request, 'label'));
    return { serial_number: reader.serialNumber };
  },

  async deleteReader(books, request) {
    const id = requiredKey(request, 'readerId');
    await removeReader(books, id);
    return { id };
  },

  async updateConfiguration(books, { hasTips }) {
    // Anything but true is stored as false, and that overrides the salon's settings in
    // readersAskForTips.
    await configureReaders(books, { hasTips: hasTips === true });
    return {};
  },
};
