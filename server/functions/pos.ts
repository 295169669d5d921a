import { recipientsIn, sendExport } from '../exports/sending';
import { isTableFormat, tableFile } from '../exports/tableFile';
import { Refusal } from '../http/exchange';
import { languageOf } from '../language';
import { deferredPaymentsTable } from '../pos/deferredPaymentsTable';
import { areUnspent, deleteCancelledSale } from '../pos/receiptDeletion';
import { readSalon } from '../salons';
import { forSalon, requiredKey } from './function';

const idsIn = (value: unknown): string[] =>
  Object.values(value ?? {}).filter((id): id is string => typeof id === 'string' && id !== '');

export const posFunctions = {
  /** Asked with `checkSales`, it only tells whether what a sale has emitted allows its deletion. */
  deleteReceipt: forSalon(async (request, businessId, _caller, backEnd) => {
    if (request['checkSales'] === true) {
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

  exportDeferredPayments: forSalon(async (request, businessId, _caller, { database, outbox }) => {
    const { format, emails } = request;
    if (!isTableFormat(format)) throw new Refusal(400, 'This format is not known.');
    const to = recipientsIn(emails);
    const language = languageOf(String(request['language'] ?? ''));
    const salon = readSalon(database, businessId);
    const table = await deferredPaymentsTable(database, salon, language);
    await sendExport(outbox, { to, language, what: table.name, salon: salon.name, file: tableFile(table, format) });
    return {};
  }),
};
