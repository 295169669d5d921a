import { expect, test } from 'vitest';
import { CHANGE_MACHINE_KEYS, changeMachineReceipt, cutTo, fitColumns, spaceBetween } from './ticketLines';

test('texts are fitted into lines of 32 characters', () => {
  expect(spaceBetween('TOTAL€', 'a'.repeat(16))).toBe(`TOTAL€${' '.repeat(10)}${'a'.repeat(16)}`);
  expect(spaceBetween('a'.repeat(20), 'b'.repeat(12))).toBe(`${'a'.repeat(20)} ${'b'.repeat(12)}`);
  expect(spaceBetween('', '12')).toBe('12');
  expect(cutTo('Shampoing', 9)).toBe('Shampoing');
  expect(cutTo('Shampoing', 8)).toBe('Shampoi…');
  const cells = [8, 7, 6, 7].map((width) => 'x'.repeat(width));
  const [header] = fitColumns(cells, []);
  expect(header?.split(/ +/).slice(0, -1)).toEqual(cells);
  expect(header).toHaveLength(32);
});

test('a counted drawer lists every coin and note in full lines', () => {
  const counts = Object.fromEntries(CHANGE_MACHINE_KEYS.map((key) => [key, key === 'bill5000' ? 12 : 0]));
  const business = { name: 'Salon', address: { street: '1 rue', postalCode: '69001', locality: 'Lyon' } };
  const { title, receipt } = changeMachineReceipt(business, counts, () => 'TOTAL');
  const lines = receipt.split('\n');
  expect(title).toBe('Salon');
  expect(lines.slice(0, 2)).toEqual(['1 rue', '69001 Lyon']);
  expect(lines).toContain(`${'50.00'.padEnd(17)}12${'600.00€'.padStart(13)}`);
  expect(lines.slice(3).filter((line) => line && line.length !== 32)).toEqual([]);
  expect(lines.filter((line) => line.endsWith('€'))).toHaveLength(16);
});
