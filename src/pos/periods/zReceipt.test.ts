/*
 * Prints summaries from small receipts and reads the amounts back from their text. The print
 * helper derives revenues and payments with the real functions of tables, so these tests also
 * cover how the two work together. The time zone is set once for all tests, and the discounted
 * sale is shared by several.
 */
import { Map } from 'immutable';
import { expect, test } from 'vitest';
import { setTimeZone } from '../../helpers/dates';
import type { StoredReceipt } from '../receipt';
import { exampleLine, exampleReceipt } from './examples.fake';
import type { PosPeriod } from './records';
import { paymentsTable, revenuesOf } from './tables';
import { type ZReceiptData, zReceipt } from './zReceipt';

/**
 * Gives back the last part of the path, so the label in a printed line is the key itself, such as
 * vatRates.
 */
const translate = (path: string) => path.split('/').at(-1) ?? '';

/**
 * Collects what stands after the label in each line that begins with it. An empty list means that
 * no such line was printed, and a label that occurs once per VAT rate gives several values.
 */
const line = (text: string | undefined, label: string) =>
  (text ?? '')
    .split('\n')
    .filter((each) => each.startsWith(label))
    .map((each) => each.slice(label.length).trim());

/**
 * The changes replace whole fields at the end. A period given there is not used for the revenues
 * and payments, which are still those of the receipts in the first argument.
 */
function print(receipts: Record<string, StoredReceipt>, changes: Partial<ZReceiptData> = {}) {
  // The period lasts ten hours, 36,000,000 ms, from this moment.
  const opened = new Date('2026-03-10T08:00:00Z').getTime();
  const period: PosPeriod = { createdAt: opened, closedAt: opened + 36_000_000, receipts, z_receipt_id: 12 };
  const staff = Map({ lea: { name: 'Léa' }, max: { name: 'Max' } });
  return zReceipt(
    {
      periodId: 'day',
      period,
      revenues: revenuesOf(period, Map({ lea: 'people', max: 'people' } as const)),
      paid: paymentsTable(period).footer.amounts,
      methods: ['cash', 'creditCard'],
      customMethods: Map({ meal: { name: 'Chèque-cadeau de la ville de Lyon' } }),
      staff,
      discounts: Map({ loyal: { name: 'Fidélité' } }),
      newCustomers: 2,
      cashInstalments: 0,
      isGerman: false,
      business: { name: 'Salon', address: { street: 'Am Ufer 3', postalCode: '10115', locality: 'Berlin' } },
      ...changes,
    },
    translate,
  );
}

// Without a fixed zone the printed times would depend on the machine. 08:00 UTC in early March is
// 09:00 in Paris.
setTimeZone('Europe/Paris');

/**
 * 10% of 1000 is 100, which leaves the price of 900; the three places that tell of the discount
 * have to agree.
 */
const discounted = exampleReceipt({
  lines: [exampleLine({ price: 900, priceBeforeDiscount: 1000, seller: 'lea' })],
  discounts: [{ type: 'percent', value: 10, discountId: 'loyal' }],
  discountTotal: -100,
});

// The meal method has a name too long for the line, so that the width also holds where a label is
// cut.
test('every line is as wide as the paper, and the parts add up', () => {
  const { title, sections } = print({
    a: discounted,
    b: exampleReceipt({
      lines: [exampleLine({ price: 2110, vatRate: 0.055 })],
      paymentMethods: [{ method: 'meal', amount: 2110 }],
    }),
  });
  // Titles and the business name are not filled up to the width, so they are left out of the
  // check.
  const texts = Object.entries(sections).flatMap(([name, text]) =>
    /Title$|business/.test(name) ? [] : (text?.split('\n') ?? []),
  );
  expect(texts.filter((text) => text.length !== 32)).toEqual([]);
  expect(title).toBe('title');
  expect(sections.businessAddressStreet).toBeUndefined();
  expect(line(sections.revenueByCalendar, 'Léa')).toEqual(['9,00\u00a0€']);
  expect(line(sections.revenueByCalendar, 'Max')).toEqual([]);
  // The second receipt names no seller, so its 2110 are what remains of 3010 after the 900 of Léa.
  // Max sold nothing and has no line.
  expect(line(sections.revenueByCalendar, 'nonAttributed')).toEqual(['21,10\u00a0€']);
  expect(line(sections.vatInfos, 'vatRates')).toEqual(['20%', '5.5%']);
  // 900 at 20% is 750 without VAT, and 2110 at 5.5% is 2000.
  expect(line(sections.vatInfos, 'vatExcludedTotal')).toEqual(['7,50\u00a0€', '20,00\u00a0€']);
  expect(line(sections.discountInfos, 'Fidélité')).toEqual(['1,00\u00a0€']);
  expect(line(sections.periodInformations, 'openingDate')).toEqual(['2026-03-10 09:00']);
});

test('a discounted sale that is cancelled on a later day leaves the summary of its own day as it was', () => {
  const cancelledIn = (periodId: string) => ({
    a: { ...discounted, status: 'cancelled' as const, cancelledBy: { periodId, receiptId: 'c' } },
  });
  // The whole output is compared, so nothing else may differ either once the sale is marked as
  // cancelled.
  expect(print(cancelledIn('later'))).toEqual(print({ a: discounted }));
  // Cancelled within the same period, the sale loses its discounts, and with no line left the
  // section is missing.
  expect(print(cancelledIn('day')).sections.discountInfos).toBeUndefined();
});

test('cancellations are listed with their motive, in whatever language they were stored', () => {
  // The status alone makes it a cancellation; the stored operationType is in another language and
  // must not matter.
  const cancellation = exampleReceipt({
    status: 'cancellation',
    operationType: 'ANNULATIE ',
    cancellationMotive: 'Retour',
    lines: [exampleLine({ price: -1200 })],
    paymentMethods: [
      { method: 'deferredPayment', amount: 700 },
      { method: 'cash', amount: -500 },
    ],
  });
  const { sections } = print({ a: exampleReceipt(), c: cancellation });
  expect(line(sections.refundInfos, 'Brushing')).toEqual(['12,00\u00a0€']);
  // The deferred 700 are stored without a sign but count as -700, and with the -500 in cash that
  // makes 1200 paid back.
  expect(line(sections.refundInfos, 'refundTotal')).toEqual(['12,00\u00a0€']);
  // The sale and its cancellation have the same rate, so 1200 - 1200 leaves 0, and the rate is
  // still printed.
  expect(line(sections.vatInfos, 'vatIncludedTotal')).toEqual(['0,00\u00a0€']);
});

test('what else has changed the cash of the day stands below the rest, when there was any', () => {
  const operations = { gap: { type: 'adjustment', amount: 200, createdAt: 1 } } as const;
  // This period has no opening time and no amounts, so the other lines have to cope with missing
  // values.
  const { sections } = print({}, { cashInstalments: 1500, period: { operations } });
  expect(line(sections.periodInformations, 'cashInstalments')).toEqual(['15,00\u00a0€']);
  // An adjustment of 200 is money that was missing, hence the minus sign.
  expect(line(sections.periodInformations, 'adjustment')).toEqual(['-2,00\u00a0€']);
  expect(print({}).sections.periodInformations).not.toMatch(/cashInstalments|adjustment/);
});

test('a German summary has its number and the address', () => {
  const { title, sections } = print({}, { isGerman: true });
  expect([title, sections.businessPostalCodeAndLocality]).toEqual(['title 12', '10115, Berlin']);
  expect(line(sections.periodInformations, 'openingDate')[0]).toContain('10.');
  // These parts are missing because there are no receipts, not because the salon is German.
  expect([sections.vatInfos, sections.discountTitle, sections.refundTitle]).toEqual([undefined, undefined, undefined]);
});
