/*
 * Answers a request for an export by building one file and mailing it to the chosen addresses. A
 * record whose exportStock is exactly true leads to the stock table; anything else leads to the
 * accounts, as a tax archive or a sales table. Both paths read the salon first for its name and
 * time zone, then hand the finished file to sendExport. An unusable format, period or address list
 * throws before anything is sent.
 */
import { DateTime } from 'luxon';
import { catalogueAt } from '../catalogue/stock';
import { languageOf } from '../language';
import { mayDeleteReceipts } from '../pos/receiptDeletion';
import type { CarryOut } from '../requests';
import { fieldsIn, readSalon, textIn } from '../salons';
import { taxArchive } from './archive/archive';
import { archiveNames } from './archive/texts';
import { exportRange } from './ranges';
import { salesTable } from './salesTable';
import { recipientsIn, sendExport } from './sending';
import { stockTable, stockWords } from './stockTable';
import { isTableFormat, tableFile } from './tableFile';

/**
 * Without a date the catalogue is the one stored now; with one, catalogueAt supplies the state of
 * that day.
 */
const sendStock: CarryOut = async ({ businessId, record }, backEnd) => {
  const { database, outbox } = backEnd;
  const { format, emails } = record;
  if (!isTableFormat(format)) throw new Error(`Stock cannot be exported as ${format}`);
  const salon = readSalon(database, businessId);
  const language = languageOf(textIn(record, 'localeLanguage'));
  const date = textIn(record, 'stocksStateAtDate');
  const catalogue = date
    ? await catalogueAt(backEnd, businessId, date)
    : fieldsIn(database.read(salon.database, `business_products/${businessId}`));
  // The date arrives as "20260329" and is shown as "2026-03-29". Without one, today is taken in
  // the salon's zone, since near midnight the server's day can differ. An invalid date leaves the
  // text empty.
  const day = (date ? DateTime.fromFormat(date, 'yyyyMMdd') : DateTime.now().setZone(salon.timeZone)).toISODate() ?? '';
  await sendExport(outbox, {
    to: recipientsIn(emails),
    language,
    what: `${stockWords[language].name} ${day}`,
    salon: salon.name,
    file: tableFile(stockTable(catalogue, day, language), format),
  });
};

const sendAccounts: CarryOut = async ({ businessId, record }, { database, outbox }) => {
  const { format, emails, periodType } = record;
  // Read first, so that a request without a usable address is refused before any receipts are
  // gathered.
  const to = recipientsIn(emails);
  const salon = readSalon(database, businessId);
  // The language of the request wins; the salon's own is used when the request names none.
  const language = languageOf(textIn(record, 'localeLanguage') || salon.language);
  const range = exportRange(textIn(record, 'periodId'), periodType, salon.timeZone);
  if (format === 'archive') {
    // Only the archive is barred for such a salon; the sales table below stays available.
    if (mayDeleteReceipts(database, salon)) throw new Error('The chain of a salon that deletes receipts has holes');
    // Whoever inspects the salon reads the language of its country.
    const file = await taxArchive(database, salon, range, salon.language);
    await sendExport(outbox, {
      to,
      language,
      what: `${archiveNames[language]} ${range.name}`,
      salon: salon.name,
      file,
    });
    return;
  }
  if (!isTableFormat(format)) throw new Error(`Sales cannot be exported as ${format}`);
  const table = await salesTable(database, salon, range, language);
  await sendExport(outbox, { to, language, what: table.name, salon: salon.name, file: tableFile(table, format) });
};

/** The files that a salon asks for by e-mail. */
export const sendRequestedExport: CarryOut = (request, backEnd) =>
  request.record['exportStock'] === true ? sendStock(request, backEnd) : sendAccounts(request, backEnd);
