/*
 * Follows a tablet's list through writtenList into CSV text, to check the recognition of prices
 * and the refusal of incomplete requests.
 */
import { expect, it } from 'vitest';
import { tableFile } from '../exports/tableFile';
import type { Salon } from '../salons';
import { writtenList } from './exportedList';

const salon: Salon = {
  ...{ id: 'b', database: 'd', name: 'Salon', language: 'fr', countryCode: 'FR' },
  ...{ timeZone: 'Europe/Paris', phoneNumber: '' },
};

it('makes amounts of prices, and no formula of what a customer is called', () => {
  // Thousands are parted once by a no-break space and once by a dot, and one price has no cents.
  const list = writtenList(
    {
      summaryHeader: ['Date', 'Net', 'Client'],
      summaryLines: [
        ['29/03 à 10:05', '1\u00a0240,50\u00a0€', '=1+1'],
        ['28/03 à 10:05', '-12\u00a0€', ''],
      ],
      summaryFooter: ['Total', '1.228,50\u00a0€', ''],
    },
    salon,
  );
  const { content } = tableFile(list, 'csv');
  expect(String(content).split('\r\n').slice(1, 4)).toEqual([
    "29/03 à 10:05;1240,50;'=1+1",
    '28/03 à 10:05;-12,00;',
    'Total;1228,50;',
  ]);
  // Without summaryLines there is no array to read, so the request is refused.
  expect(() => writtenList({ summaryHeader: ['Date'] }, salon)).toThrow();
});
