import { DateTime } from 'luxon';
import { catalogueAt } from '../catalogue/stock';
import { fieldsIn } from '../customers/joining';
import { languageOf } from '../language';
import type { CarryOut } from '../requests';
import { readSalon, textIn } from '../salons';
import { recipientsIn, sendExport } from './sending';
import { stockTable, stockWords } from './stockTable';
import { isTableFormat, tableFile } from './tableFile';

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
  const day = (date ? DateTime.fromFormat(date, 'yyyyMMdd') : DateTime.now().setZone(salon.timeZone)).toISODate() ?? '';
  await sendExport(outbox, {
    to: recipientsIn(emails),
    language,
    what: `${stockWords[language].name} ${day}`,
    salon: salon.name,
    file: tableFile(stockTable(catalogue, day, language), format),
  });
};

/** The files that a salon asks for by e-mail. */
export const sendRequestedExport: CarryOut = async (request, backEnd) => {
  if (request.record['exportStock'] !== true) throw new Error('There is no export of this kind');
  await sendStock(request, backEnd);
};
