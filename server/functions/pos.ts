/*
 * Serves the till: it takes things in hand for a tablet, checks and deletes cancelled sales, and
 * mails lists and gift vouchers. Most requests name their salon and go through `forSalon`.
 * Extending a voucher names a user and a voucher instead, so that function finds the salon itself
 * and checks the account's rights to it. Both exports are made by `exportOf` and differ in their
 * table and in where the language comes from: the request for deferred payments, the salon for
 * vouchers.
 */
import type { Language } from '../../src/i18n/languages';
import { businessesOf } from '../accounts/rights';
import type { Database } from '../database/database';
import { checkKey } from '../database/paths';
import { recipientsIn, sendExport } from '../exports/sending';
import { isTableFormat, type Table, tableFile } from '../exports/tableFile';
import { Refusal } from '../http/exchange';
import { takeInHand, usedKinds } from '../inHand';
import { languageOf } from '../language';
import { deferredPaymentsTable } from '../pos/deferredPaymentsTable';
import { extendedVoucherMail, giftVouchersTable, salonOfCopy } from '../pos/giftVouchers';
import { areUnspent, deleteCancelledSale } from '../pos/receiptDeletion';
import { readSalon, type Salon } from '../salons';
import { type FunctionRequest, forAccounts, forSalon, requiredKey } from './function';

/**
 * Takes an array or an object alike and keeps its non-empty strings: `{ a: 'x', b: '', c: 3 }`
 * gives `['x']`. A missing value gives an empty list, not an error.
 */
const idsIn = (value: unknown): string[] =>
  Object.values(value ?? {}).filter((id): id is string => typeof id === 'string' && id !== '');

/** Sends a list of the salon to the chosen addresses. */
const exportOf = (
  tableOf: (database: Database, salon: Salon, language: Language) => Promise<Table>,
  languageIn: (request: FunctionRequest, salon: Salon) => Language,
) =>
  forSalon(async (request, businessId, _caller, { database, outbox }) => {
    const { format, emails } = request;
    // Format and addresses are checked first, so that a request which can't be answered doesn't
    // cost the making of a table.
    if (!isTableFormat(format)) throw new Refusal(400, 'This format is not known.');
    const to = recipientsIn(emails);
    const salon = readSalon(database, businessId);
    const language = languageIn(request, salon);
    const table = await tableOf(database, salon, language);
    await sendExport(outbox, { to, language, what: table.name, salon: salon.name, file: tableFile(table, format) });
    return {};
  });

/**
 * Counts for each kind separately. Of 60 ids of one kind, the last 10 are left out without an
 * error.
 */
const mostOfAKind = 50;

export const posFunctions = {
  /** Asked by a tablet that is about to sell something, or to cancel a sale. */
  takeInHand: forSalon((request, businessId, _caller, { database }) => {
    // Flattens the lists by kind into one list of pairs, in the order of `usedKinds`. The limit is
    // applied before `checkKey`, so ids beyond it aren't checked either.
    const used = usedKinds.flatMap((kind) =>
      idsIn(request[kind])
        .slice(0, mostOfAKind)
        .map((id) => ({ kind, id: checkKey(id) })),
    );
    return takeInHand(database, businessId, used, requiredKey(request, 'tablet'));
  }),

  /** Asked with `checkSales`, it only tells whether what a sale has emitted allows its deletion. */
  deleteReceipt: forSalon(async (request, businessId, _caller, backEnd) => {
    if (request['checkSales'] === true) {
      // Treatments and vouchers are asked about together: there is one answer for the whole sale.
      // This branch returns before anything is deleted.
      const ids = [...idsIn(request['cureIds']), ...idsIn(request['giftVoucherIds'])];
      return (await areUnspent(backEnd, businessId, ids)) ? 'DELETION_ALLOWED' : 'DELETION_FORBIDDEN';
    }
    await deleteCancelledSale(backEnd, businessId, requiredKey(request, 'currentPosPeriodId'), {
      posPeriodId: requiredKey(request, 'posPeriodId'),
      receiptId: requiredKey(request, 'receiptId'),
      cancelledByPosPeriodId: requiredKey(request, 'cancelledByPosPeriodId'),
      cancelledByReceiptId: requiredKey(request, 'cancelledByReceiptId'),
    });
    return {};
  }),

  exportDeferredPayments: exportOf(deferredPaymentsTable, ({ language }) => languageOf(String(language ?? ''))),
  exportGiftVoucher: exportOf(giftVouchersTable, (_request, salon) => salon.language),

  /** Sends a voucher that was bought online once more, with its new end. */
  extendGiftVoucherPdf: forAccounts(async (request, { uid }, { database, outbox }) => {
    const copy = { userId: requiredKey(request, 'userId'), key: requiredKey(request, 'giftVoucherId') };
    // `forAccounts` passes no salon, so access is decided here, by the salon that the copy belongs
    // to.
    if (!businessesOf(database, uid).has(salonOfCopy(database, copy))) {
      throw new Refusal(403, 'This account has no access to this gift voucher.');
    }
    await outbox.send(await extendedVoucherMail(database, copy));
    return {};
  }),
};
