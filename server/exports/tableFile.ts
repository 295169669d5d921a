import { strToU8, zipSync } from 'fflate';
import type { Attachment } from '../outbox';

/** Money is given in cents, days and times as local texts such as "2026-03-29 09:30". */
export type ColumnType = 'text' | 'number' | 'money' | 'day' | 'time';
export type Cell = string | number | null | undefined;

export interface Column {
  title: string;
  type: ColumnType;
}

export interface Table {
  /** Becomes the name of the file, without an ending. */
  name: string;
  columns: readonly Column[];
  rows: readonly (readonly Cell[])[];
}

export type TableFormat = 'csv' | 'xls';

export const isTableFormat = (format: unknown): format is TableFormat => format === 'csv' || format === 'xls';

const isEmpty = (cell: Cell) => cell === null || cell === undefined || cell === '';
const amountOf = (cell: Cell, type: ColumnType) => (type === 'money' ? Number(cell) / 100 : Number(cell));

/** Long words can be broken on screen; in a file they are found as they are written. */
const textIn = (cell: Cell) => String(cell).replaceAll('\u00ad', '');

/** What people typed could be a formula: spreadsheets would carry it out. A phone number or a duration is none. */
const harmless = (text: string) => (/^[=@\t\r]|^[+-](?![\d\s().:]*$)/.test(text) ? `'${text}` : text);

/** What stands in a column of numbers or dates and is none is a text, which could be a formula. */
function soundType(cell: Cell, type: ColumnType): ColumnType {
  if (type === 'text') return type;
  const value = type === 'day' || type === 'time' ? dayNumber(String(cell)) : amountOf(cell, type);
  return Number.isFinite(value) ? type : 'text';
}

function csvCell(cell: Cell, columnType: ColumnType): string {
  if (isEmpty(cell)) return '';
  const type = soundType(cell, columnType);
  if (type === 'money') return amountOf(cell, type).toFixed(2).replace('.', ',');
  if (type === 'number') return String(cell).replace('.', ',');
  const text = harmless(textIn(cell));
  return /[;"\r\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
}

/** Spreadsheets in our countries expect commas in numbers and semicolons between cells; the mark tells them the encoding. */
const csv = ({ columns, rows }: Table) =>
  `\ufeff${[
    columns.map(({ title }) => csvCell(title, 'text')),
    ...rows.map((row) => columns.map(({ type }, place) => csvCell(row[place], type))),
  ]
    .map((row) => `${row.join(';')}\r\n`)
    .join('')}`;

const escapeXml = (text: string) =>
  text
    // biome-ignore lint/suspicious/noControlCharactersInRegex: these characters make the whole file unreadable
    .replace(/[\u0000-\u0008\u000b\u000c\u000e-\u001f\ufffe\uffff]/g, '')
    .replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`);

/** Places in the list of styles below. */
const styles: Readonly<Record<ColumnType | 'title', number>> = {
  text: 0,
  number: 0,
  title: 1,
  money: 2,
  day: 3,
  time: 4,
};

/** Spreadsheets count days from the end of 1899. */
const dayNumber = (text: string) =>
  (Date.parse(`${text.slice(0, 10)}T${text.slice(11, 16) || '00:00'}Z`) - Date.UTC(1899, 11, 30)) / 86_400_000;

function sheetCell(cell: Cell, columnType: ColumnType | 'title'): string {
  if (isEmpty(cell)) return '<c/>';
  const type = columnType === 'title' ? columnType : soundType(cell, columnType);
  if (type === 'text' || type === 'title') {
    return `<c t="inlineStr" s="${styles[type]}"><is><t xml:space="preserve">${escapeXml(textIn(cell))}</t></is></c>`;
  }
  const value = type === 'day' || type === 'time' ? dayNumber(String(cell)) : amountOf(cell, type);
  return `<c s="${styles[type]}"><v>${value}</v></c>`;
}

const head = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n';
const spreadsheet = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main';
const relations = 'http://schemas.openxmlformats.org/package/2006/relationships';
const documents = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
const sheetTypes = 'application/vnd.openxmlformats-officedocument.spreadsheetml';

const relationsTo = (targets: Readonly<Record<string, string>>) =>
  `${head}<Relationships xmlns="${relations}">${Object.entries(targets)
    .map(([target, type], place) => `<Relationship Id="r${place + 1}" Type="${documents}/${type}" Target="${target}"/>`)
    .join('')}</Relationships>`;

const fonts = '<fonts count="2"><font/><font><b/></font></fonts>';
const formats = [0, 0, 4, 14, 22].map(
  (format, place) =>
    `<xf numFmtId="${format}" fontId="${place === 1 ? 1 : 0}" fillId="0" borderId="0" xfId="0" applyNumberFormat="1" applyFont="1"/>`,
);

function workbook({ columns, rows }: Table): Uint8Array {
  const widths = columns.map(({ title }, place) =>
    Math.min(60, Math.max(title.length, 10, ...rows.map((row) => String(row[place] ?? '').length)) + 2),
  );
  const sheetRows = [
    columns.map(({ title }) => sheetCell(title, 'title')),
    ...rows.map((row) => columns.map(({ type }, place) => sheetCell(row[place], type))),
  ];
  const files = {
    '[Content_Types].xml': `${head}<Types xmlns="http://schemas.openxmlformats.org/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/xl/workbook.xml" ContentType="${sheetTypes}.sheet.main+xml"/><Override PartName="/xl/worksheets/sheet1.xml" ContentType="${sheetTypes}.worksheet+xml"/><Override PartName="/xl/styles.xml" ContentType="${sheetTypes}.styles+xml"/></Types>`,
    '_rels/.rels': relationsTo({ 'xl/workbook.xml': 'officeDocument' }),
    'xl/workbook.xml': `${head}<workbook xmlns="${spreadsheet}" xmlns:r="${documents}"><sheets><sheet name="1" sheetId="1" r:id="r1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': relationsTo({ 'worksheets/sheet1.xml': 'worksheet', 'styles.xml': 'styles' }),
    'xl/styles.xml': `${head}<styleSheet xmlns="${spreadsheet}">${fonts}<fills count="2"><fill><patternFill patternType="none"/></fill><fill><patternFill patternType="gray125"/></fill></fills><borders count="1"><border/></borders><cellStyleXfs count="1"><xf/></cellStyleXfs><cellXfs count="${formats.length}">${formats.join('')}</cellXfs></styleSheet>`,
    'xl/worksheets/sheet1.xml': `${head}<worksheet xmlns="${spreadsheet}"><sheetViews><sheetView workbookViewId="0"><pane ySplit="1" topLeftCell="A2" state="frozen"/></sheetView></sheetViews><cols>${widths
      .map((width, place) => `<col min="${place + 1}" max="${place + 1}" width="${width}" customWidth="1"/>`)
      .join(
        '',
      )}</cols><sheetData>${sheetRows.map((row) => `<row>${row.join('')}</row>`).join('')}</sheetData></worksheet>`,
  };
  return zipSync(Object.fromEntries(Object.entries(files).map(([name, text]) => [name, strToU8(text)])));
}

/** A table as a file that people open with a spreadsheet program. */
export const tableFile = (table: Table, format: TableFormat): Attachment =>
  format === 'csv'
    ? { name: `${table.name}.csv`, type: 'text/csv; charset=utf-8', content: csv(table) }
    : { name: `${table.name}.xlsx`, type: `${sheetTypes}.sheet`, content: workbook(table) };
