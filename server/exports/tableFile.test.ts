/*
 * Puts a formula into four types of column, then reads both file formats back to see that it
 * stayed text.
 */
import { strFromU8, unzipSync } from 'fflate';
import { expect, test } from 'vitest';
import { tableFile } from './tableFile';

test('nothing that people typed is carried out by a spreadsheet, whatever column it stands in', () => {
  const formula = '=HYPERLINK("http://elsewhere.example")';
  const table = {
    name: 'sales',
    columns: (['text', 'number', 'money', 'day'] as const).map((type) => ({ title: `${type}\u00adtitle`, type })),
    rows: [
      [formula, formula, formula, formula],
      ['-5', 2.5, 1050, '2026-03-29'],
    ],
  };
  // Splitting at line ends works because no cell here contains one.
  const [titles, typed, sound] = String(tableFile(table, 'csv').content).split('\r\n');
  expect(titles).toContain('texttitle;numbertitle');
  // The quotes inside the formula force quoting, so each cell starts with a quote and then the
  // apostrophe.
  expect(typed?.match(/"'=/g)).toHaveLength(4);
  // A negative number typed as text keeps its form, and 1050 cents become 10,50.
  expect(sound).toBe('-5;2,5;10,50;2026-03-29');
  const sheet = strFromU8(
    unzipSync(Buffer.from(tableFile(table, 'xls').content))['xl/worksheets/sheet1.xml'] ?? new Uint8Array(),
  );
  expect(sheet).not.toMatch(/NaN|<f>/);
  expect(sheet.match(/inlineStr[^>]*><is><t xml:space="preserve">=HYPER/g)).toHaveLength(4);
});
