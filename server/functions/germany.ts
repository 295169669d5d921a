/*
 * Answers the fiscal calls of a German till and mails exports for the tax office and for DATEV.
 * Signing and cancelling a receipt both run `transact`, which looks up the configured mode, logs
 * sums that don't match, draws the next number and builds the answer. The exports share another
 * order: read the recipients, turn the days into a range in the salon's time zone, build the file
 * and send it.
 */
import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';
import { isBranch } from '../database/values';
import { taxArchive } from '../exports/archive/archive';
import { archiveNames } from '../exports/archive/texts';
import { datevTable } from '../exports/datev';
import { rangeOfDays } from '../exports/ranges';
import { recipientsIn, sendExport } from '../exports/sending';
import { tableFile } from '../exports/tableFile';
import { fiscalAnswer } from '../pos/fiscal';
import { readSalon } from '../salons';
import { type FunctionRequest, forSalon, requiredKey, requiredText } from './function';

/** What the stand-in for the fiscal service answers until it is told otherwise. */
export const fiscalModes = ['ok', 'tse-error', 'refuse'] as const;
/**
 * Lies in the server's own database, so one mode holds for all salons.
 */
export const fiscalModePath = 'fiscal/mode';

/**
 * Keyed by mode. "ok" has no entry, and neither has an unset mode, so both count as no refusal.
 */
const refusals: Readonly<Record<string, { ErrorCode: string; UserMessage: string }>> = {
  'tse-error': { ErrorCode: '#TSE_ERROR', UserMessage: 'Die technische Sicherheitseinrichtung antwortet nicht.' },
  refuse: { ErrorCode: '#DEMO_REFUSED', UserMessage: 'Die Transaktion wurde abgelehnt.' },
};

/**
 * Takes lists and keyed records alike. Missing entries sum to 0, and an entry that is no branch or
 * has no usable number adds 0.
 */
const sumOf = (entries: unknown, field = 'amount'): number =>
  Object.values(entries ?? {}).reduce(
    (sum: number, entry) => sum + (isBranch(entry) ? Number(entry[field]) || 0 : 0),
    0,
  );

/** A till that declares what doesn't add up would be fined: here it shows in the log. */
function checkSums(businessId: string, { total, posA, payA, taxA }: FunctionRequest): void {
  const sums = { positions: sumOf(posA), payments: sumOf(payA), taxGroups: sumOf(taxA) };
  // All three must equal the total exactly. With a total of 1190 and payments of 1000 a warning is
  // written, but the transaction goes on.
  if (Object.values(sums).every((sum) => sum === total)) return;
  console.warn(`A fiscal request of the salon ${businessId} doesn't add up to ${total}:`, JSON.stringify(sums));
}

async function transact(businessId: string, request: FunctionRequest, database: Database) {
  // Each shard counts its transactions by itself; without a number in the request, shard 0 is
  // used.
  const shard = typeof request['posDEShardIndex'] === 'number' ? request['posDEShardIndex'] : 0;
  const refusal = refusals[String(database.read(serverDatabase, fiscalModePath))];
  // Returns before a number is drawn, so a refused transaction leaves no gap in the count. A
  // failing security device, in contrast, uses one up.
  if (refusal?.ErrorCode === '#DEMO_REFUSED') return { TraC: { Result: refusal, ESR: {}, Fis: {} } };
  checkSums(businessId, request);
  // Reading and raising belong in one transaction, so that receipts signed at the same time don't
  // share a number. After 41 comes 42, and a counter that is still null starts at 1.
  const number = await database.transact(serverDatabase, `fiscal/transactions/${shard}`, (last) => Number(last) + 1);
  // The till's own time is preferred to that of the server.
  const at = typeof request['dateTime'] === 'number' ? request['dateTime'] : Date.now();
  const answer = fiscalAnswer({ number: Number(number), at, total: Number(request['total']) || 0 });
  if (!refusal) return answer;
  // Without its security device a till may go on, but its tickets must say so.
  const Fis = { ...answer.TraC.Fis, Tag: { 0: { Label: 'TSE', Value: 'ausgefallen' } } };
  // `Fis` and `Result` must follow the spread, or those of the successful answer would replace
  // them.
  return { TraC: { ...answer.TraC, Fis, Result: refusal } };
}

/** They stand in for the certified service that a German salon needs, so that every step can be seen and tried. */
export const germanyFunctions = {
  signReceiptWithEFSTA: forSalon((request, businessId, _caller, { database }) =>
    transact(businessId, request, database),
  ),
  cancelReceiptWithEFSTA: forSalon((request, businessId, _caller, { database }) =>
    transact(businessId, request, database),
  ),

  /** The file of the law comes from the certified service; this one holds the same records, and what checks them. */
  sendDSFinVKExport: forSalon(async (request, businessId, _caller, { database, outbox }) => {
    const to = recipientsIn(request['to']);
    const salon = readSalon(database, businessId);
    // The days are meant in the salon's time zone, so a sale shortly after midnight falls on the
    // day the salon saw.
    const range = rangeOfDays(requiredText(request, 'dateFrom'), requiredText(request, 'dateTo'), salon.timeZone);
    const file = await taxArchive(database, salon, range, 'de');
    await sendExport(outbox, { to, language: 'de', what: `${archiveNames.de} ${range.name}`, salon: salon.name, file });
    return {};
  }),

  sendDatevExport: forSalon(async (request, businessId, _caller, { database, outbox }) => {
    const to = recipientsIn(request['to']);
    const salon = readSalon(database, businessId);
    const range = rangeOfDays(requiredText(request, 'dateFrom'), requiredText(request, 'dateTo'), salon.timeZone);
    // The settings come with each request and are passed on as they are.
    const table = await datevTable(database, salon, range, request['datevSettings']);
    await sendExport(outbox, {
      to,
      language: 'de',
      what: table.name,
      salon: salon.name,
      file: tableFile(table, 'csv'),
    });
    return {};
  }),

  signDeviceToEFR: forSalon(async (request, businessId, _caller, { database }) => {
    // Only these five fields are kept, whatever else is sent. `softWareVersion` is spelled as the
    // request spells it.
    const { brand, model, serialNumber, softwareBrand, softWareVersion } = request;
    // The id is a step of the path, hence `requiredKey`. Missing values are stored as empty text
    // and numbers as text, so every field is a string.
    await database.write(serverDatabase, `fiscal/devices/${businessId}/${requiredKey(request, 'id')}`, {
      ...Object.fromEntries(
        Object.entries({ brand, model, serialNumber, softwareBrand, softWareVersion }).map(([field, value]) => [
          field,
          String(value ?? ''),
        ]),
      ),
      signedAt: { '.sv': 'timestamp' },
    });
    return {};
  }),
};
