/*
 * Lists a salon's receipts as a table with one row for each receipt line. salesColumns does the
 * preparation once, loading the language, payment methods and calendars, and returns a rowsOf that
 * keeps them for every receipt. salesTable then walks the periods of a range, sorts each period's
 * receipts by creation time and collects their rows. Amounts stay in cents until the file is
 * written, except in the payments text.
 */
import type { Language } from '../../src/i18n/languages';
import { loadLanguage, translatorOf } from '../../src/i18n/translation';
import {
  countedPayments,
  paymentMethodName,
  piecesSold,
  rateAsPercent,
  type StoredReceipt,
  withoutVAT,
} from '../../src/pos/receipt';
import type { Database } from '../database/database';
import { periodsOpened } from '../pos/periods';
import { paymentMethodsOf } from '../pos/records';
import { childrenOfSets, type Salon, textIn } from '../salons';
import type { ExportRange } from './ranges';
import type { Cell, Column, ColumnType, Table } from './tableFile';

/**
 * The order of columns must match both the types list and the cells built in rowsOf; nothing but
 * position ties them together.
 */
interface Words {
  name: string;
  columns: readonly string[];
  statuses: Readonly<Record<string, string>>;
}

const words: Readonly<Record<Language, Words>> = {
  fr: {
    name: 'Ventes',
    columns: [
      'Date',
      'Ticket',
      'Statut',
      'Client',
      'Article',
      'Vendeur',
      'Quantité',
      'Taux de TVA (%)',
      'Montant HT',
      'TVA',
      'Montant TTC',
      'Paiements',
    ],
    statuses: { paid: 'Payé', cancelled: 'Annulé', cancellation: 'Annulation' },
  },
  de: {
    name: 'Verkäufe',
    columns: [
      'Datum',
      'Beleg',
      'Status',
      'Kunde',
      'Artikel',
      'Verkauft von',
      'Menge',
      'MwSt.-Satz (%)',
      'Netto',
      'MwSt.',
      'Brutto',
      'Zahlungen',
    ],
    statuses: { paid: 'Bezahlt', cancelled: 'Storniert', cancellation: 'Storno' },
  },
  nl: {
    name: 'Verkopen',
    columns: [
      'Datum',
      'Ticket',
      'Status',
      'Klant',
      'Artikel',
      'Verkoper',
      'Aantal',
      'Btw-tarief (%)',
      'Excl. btw',
      'Btw',
      'Incl. btw',
      'Betalingen',
    ],
    statuses: { paid: 'Betaald', cancelled: 'Geannuleerd', cancellation: 'Annulering' },
  },
};

/**
 * One entry for each of the twelve titles, in the same order. Payments are 'text' because one cell
 * can join several amounts.
 */
const types: readonly ColumnType[] = [
  'time',
  'text',
  'text',
  'text',
  'text',
  'text',
  'number',
  'number',
  'money',
  'money',
  'money',
  'text',
];

/** "20260329093000" as "2026-03-29 09:30". */
const localTime = (digits: string) => digits.replace(/^(\d{4})(\d\d)(\d\d)(\d\d)(\d\d).*$/, '$1-$2-$3 $4:$5');

export interface SalesColumns {
  readonly name: string;
  readonly columns: readonly Column[];
  /** One row for each line of a receipt. */
  rowsOf(receipt: StoredReceipt): Cell[][];
}

/** What a salon's accountant reads of its receipts. */
export async function salesColumns(database: Database, salon: Salon, language: Language): Promise<SalesColumns> {
  // Awaited before the translator is made, as payment method names are translated through it.
  await loadLanguage(language);
  const translate = translatorOf(language);
  const methods = paymentMethodsOf(database, salon);
  const calendars = childrenOfSets(database.read(salon.database, `businesses/${salon.id}/calendars`));
  const { name, columns, statuses } = words[language];
  // For amounts inside a text, which the file writer does not format: 1050 becomes "10,50".
  const price = (cents: number) => (cents / 100).toFixed(2).replace('.', ',');

  return {
    name,
    columns: columns.map((title, place) => ({ title, type: types[place] ?? 'text' })),
    // Uses no "this", so callers can destructure it and call it alone. A receipt without lines
    // gives no rows.
    rowsOf: (receipt) => {
      const { lines, gdhTimestamp, sequence, number, status, customer, seller } = receipt;
      // Worked out once for the receipt and repeated on each of its rows, so these amounts must
      // not be added up over rows.
      const paid = countedPayments(receipt).map(
        ({ method, amount }) => `${paymentMethodName(method, methods, translate)} ${price(amount)}`,
      );
      return lines.map((line): Cell[] => {
        const excluded = withoutVAT(line.price, line.vatRate);
        // The line's own seller comes first, then the receipt's, then the keys of the line's
        // calendars. flat() lets a seller be one id or a list of ids. Ids without a named calendar
        // drop out of the cell below.
        const sellers = [line.seller ?? seller ?? Object.keys(line.calendars ?? {})].flat();
        // A missing status counts as paid, and a status without a translation is shown as stored.
        // VAT is the price minus the excluded amount rather than a second calculation, so the two
        // always add up: 1210 with 1000 excluded leaves 210.
        return [
          localTime(gdhTimestamp),
          `${sequence}-${number}`,
          statuses[status ?? 'paid'] ?? status,
          customer?.name,
          line.title,
          sellers
            .map((id) => textIn(calendars.get(id), 'name'))
            .filter(Boolean)
            .join(', '),
          piecesSold(line, receipt),
          rateAsPercent(line.vatRate),
          excluded,
          line.price - excluded,
          line.price,
          paid.join(' + '),
        ];
      });
    },
  };
}

/** The receipts of a range, line by line. */
export async function salesTable(
  database: Database,
  salon: Salon,
  range: ExportRange,
  language: Language,
): Promise<Table> {
  const { name, columns, rowsOf } = await salesColumns(database, salon, language);
  const rows: Cell[][] = [];
  // Sorting happens within a period only; the order between periods is the one in which
  // periodsOpened yields them.
  for await (const [, { receipts }] of periodsOpened(database, salon, range)) {
    const inOrder = Object.values(receipts ?? {}).sort((one, other) => one.createdAt - other.createdAt);
    for (const receipt of inOrder) rows.push(...rowsOf(receipt));
  }
  return { name: `${name} ${range.name}`, columns, rows };
}
