/*
 * Makes tables of card payments for export, from two sources. writtenList takes the texts of a
 * tablet's request, checks their size and turns price columns back into cents; transactionsList
 * computes rows and totals from transactions. Both end with the totals, if the tablet sent any,
 * and are named in the salon's language.
 */
import type { BalanceTransaction } from '../../src/data/paymentPlatform';
import type { Language } from '../../src/i18n/languages';
import { loadLanguage, translatorOf } from '../../src/i18n/translation';
import { textOf, transactionColumns } from '../../src/onlinePayment/payouts/columns';
import type { Cell, Table } from '../exports/tableFile';
import { Refusal } from '../http/exchange';
import type { Salon } from '../salons';

const names: Readonly<Record<Language, string>> = {
  fr: 'Paiements par carte',
  de: 'Kartenzahlungen',
  nl: 'Kaartbetalingen',
};

const textsIn = (list: unknown): string[] => {
  if (!Array.isArray(list) || list.length > 20) throw new Refusal(400, 'The list is not valid.');
  // What is not a string becomes an empty cell instead of being dropped, so later cells keep their
  // columns.
  return list.map((text) => (typeof text === 'string' ? text.slice(0, 500) : ''));
};

const isPrice = (text: string) => /^-?\d{1,3}([.\s]?\d{3})*(,\d\d)?\s?€$/.test(text);
/**
 * The separators fall away: "1.228,50 €" has cents and gives 122850, "-12 €" has none and gives
 * -12 times 100.
 */
const centsIn = (price: string) => Number(price.replace(/[^\d-]/g, '')) * (price.includes(',') ? 1 : 100);

/** A list as a tablet has written it. Prices become amounts again, which spreadsheets can add up. */
export function writtenList(request: Readonly<Record<string, unknown>>, { language }: Salon): Table {
  const { summaryHeader, summaryLines, summaryFooter } = request;
  if (!Array.isArray(summaryLines) || summaryLines.length > 50_000) throw new Refusal(400, 'The list is not valid.');
  const lines = [...summaryLines, ...(summaryFooter ? [summaryFooter] : [])].map(textsIn);
  // One other text makes the whole column text; empty cells do not count against it. The footer is
  // among the lines, so its label is tested too.
  const isMoney = (column: number) =>
    lines.length > 0 && lines.every((cells) => isPrice(cells[column] ?? '') || !cells[column]);
  const columns = textsIn(summaryHeader).map(
    (title, column) => ({ title, type: isMoney(column) ? 'money' : 'text' }) as const,
  );
  // An empty cell stays empty, as centsIn would make it 0.
  const rows = lines.map((cells) =>
    cells.map((text, column): Cell => (columns[column]?.type === 'money' && text ? centsIn(text) : text)),
  );
  return { name: names[language], columns, rows };
}

/** Transactions that the server has fetched by itself, in the words of the application's own list. */
export async function transactionsList(
  transactions: readonly BalanceTransaction[],
  { language, timeZone }: Salon,
  withMethod: boolean,
): Promise<Table> {
  await loadLanguage(language);
  const translate = translatorOf(language);
  const columns = transactionColumns({ withMethod, withDetails: true });
  const totals = columns.map(({ amount }, index): Cell => {
    if (index === 0) return translate('onlinePayment/total');
    // A column without amounts gets no total.
    return amount && transactions.reduce((sum, row) => sum + amount(row), 0);
  });
  // An amount of 0 stays a number, since only a missing one falls back to the column's text.
  const rowOf = (row: BalanceTransaction) =>
    columns.map((column): Cell => column.amount?.(row) ?? textOf(column, row, { translate, zone: timeZone }));
  return {
    name: names[language],
    columns: columns.map(({ title, amount }) => ({ title: translate(title), type: amount ? 'money' : 'text' })),
    rows: [...transactions.map(rowOf), totals],
  };
}
