import { DateTime } from 'luxon';
import { formatDate } from '../helpers/dates';
import type { Translate } from '../i18n/translation';

/** Characters in a line of the receipt printer. */
export const RECEIPT_LINE_LENGTH = 32;
export const RECEIPT_LINE = '-'.repeat(RECEIPT_LINE_LENGTH);
/** The longest name of a payment method that is printed whole. */
export const PAYMENT_NAME_MAX_LENGTH = 22;

type Text = string | null | undefined;

/** A text that is wider than its column stays whole. */
export const alignLeft = (text: Text, width = RECEIPT_LINE_LENGTH): string => (text ?? '').padEnd(width);
export const alignRight = (text: Text, width = RECEIPT_LINE_LENGTH): string => (text ?? '').padStart(width);

/** Two texts at both ends of a line. Where one is missing, the other stands alone. */
export function spaceBetween(left: Text, right: Text, width = RECEIPT_LINE_LENGTH): string {
  if (!left || !right) return left || right || '';
  return `${left}${' '.repeat(Math.max(width - left.length - right.length, 1))}${right}`;
}

/** A text in a column of its own: cut with an ellipsis, or filled with spaces. */
export const cutTo = (text: string, width: number): string =>
  alignLeft(text.length > width ? `${text.slice(0, Math.max(width - 1, 0))}…` : text, width);

/** A table whose columns are as wide as their widest cell, and share what is left of the line from the left on. */
export function fitColumns(
  header: readonly string[],
  rows: readonly (readonly Text[])[],
  width = RECEIPT_LINE_LENGTH,
): string[] {
  const widest = header.map((title, column) => Math.max(title.length, ...rows.map((row) => row[column]?.length ?? 0)));
  const spare = Math.max(width - widest.reduce((sum, cell) => sum + cell, 0), 0);
  const widths = widest.map(
    (cell, column) => cell + Math.floor(spare / widest.length) + (column < spare % widest.length ? 1 : 0),
  );
  return [header, ...rows].map((row) =>
    alignLeft(widths.map((cell, column) => alignLeft(row[column], cell)).join(''), width),
  );
}

/** The coins and notes of a drawer: the digits of a key are its value in cents. */
export const CHANGE_MACHINE_KEYS = [
  'coin1',
  'coin2',
  'coin5',
  'coin10',
  'coin20',
  'coin50',
  'coin100',
  'coin200',
  'bill500',
  'bill1000',
  'bill2000',
  'bill5000',
  'bill10000',
  'bill20000',
  'bill50000',
] as const;

export type ChangeMachineKey = (typeof CHANGE_MACHINE_KEYS)[number];
export type ChangeMachineCounts = Readonly<Partial<Record<ChangeMachineKey, number>>>;

export const valueOfCash = (key: ChangeMachineKey): number => Number(key.slice('coin'.length));

const euros = (cents: number): string => (cents / 100).toFixed(2);

interface Letterhead {
  readonly name?: string | null;
  readonly address?: {
    readonly street?: string | null;
    readonly postalCode?: string | null;
    readonly locality?: string | null;
  } | null;
}

/** What was counted in the drawer, as a ticket. */
export function changeMachineReceipt(
  { name, address }: Letterhead,
  counts: ChangeMachineCounts,
  translate: Translate,
): { title: string; receipt: string } {
  const now = DateTime.now();
  const rows = CHANGE_MACHINE_KEYS.filter((key) => counts[key] !== undefined).map((key) => {
    const quantity = counts[key] ?? 0;
    const cents = valueOfCash(key);
    return { value: euros(cents), quantity: String(quantity), cents: cents * quantity };
  });
  const total = `${euros(rows.reduce((sum, { cents }) => sum + cents, 0))}€`;
  const totalWidth = Math.max(...rows.map(({ cents }) => `${euros(cents)}€`.length), 0) + 6;
  const quantityWidth = Math.max(...rows.map(({ quantity }) => quantity.length), 0);
  const lines = [
    address?.street ?? '',
    [address?.postalCode, address?.locality].filter(Boolean).join(' '),
    '',
    spaceBetween('Date', formatDate(now, 'dashedShortMonth')),
    spaceBetween('Heure', formatDate(now, 'LTS')),
    '',
    `VALEUR${' '.repeat(7)}QUANTITÉ${' '.repeat(6)}TOTAL`,
    RECEIPT_LINE,
    ...rows.map(
      ({ value, quantity, cents }) =>
        alignLeft(value, RECEIPT_LINE_LENGTH - totalWidth - quantityWidth) +
        alignRight(quantity, quantityWidth) +
        alignRight(`${euros(cents)}€`, totalWidth),
    ),
    RECEIPT_LINE,
    spaceBetween(translate('pos/receipt/getTotal'), total),
    RECEIPT_LINE,
    '',
  ];
  return { title: name ?? '', receipt: lines.join('\n') };
}
