import { expect, it, test } from 'vitest';
import { receiptTaxes, type StoredReceiptLine } from '../receipt';
import { buildPayA, buildPosA, buildTaxA, fiscalTotal } from './positions';

const line = (price: number, other: Partial<StoredReceiptLine> = {}): StoredReceiptLine => ({
  title: 'Schnitt',
  price,
  vatRate: 0.19,
  quantity: 1,
  ...other,
});

const vatRatesOf = (lines: readonly StoredReceiptLine[]) =>
  receiptTaxes({ lines }).map((tax, index) => ({
    ...tax,
    total: tax.vatExcluded + tax.vatTotal,
    vatCode: index + 1,
  }));

it('a discount stands apart from the full prices', () => {
  const lines = [line(800, { priceBeforeDiscount: 1000 }), line(500, { giftVoucherId: 'gift' })];
  expect(buildPosA({ lines }, 'tablet')).toEqual([
    {
      ...{ type: 'Pos', positionNumber: 0, taxGroup: 'A', amount: 1000, quantity: 1 },
      ...{ description: 'Schnitt', deviceId: 'tablet' },
    },
    {
      ...{ type: 'Pos', positionNumber: 1, taxGroup: 'A', amount: 500, quantity: 1 },
      ...{ description: 'Schnitt', deviceId: 'tablet', positionType: 'Vou', vouN: 'gift' },
    },
    { type: 'Mod', positionNumber: '*', description: 'Discount', taxGroup: 'A', amount: -200, quantity: 1 },
  ]);
  expect(buildPayA([{ method: 'giftVoucher', amount: 1300, giftVoucherId: 'old' }])).toEqual([
    { description: 'giftVoucher', paymentMethodType: 'giftVoucher', amount: 1300, vouN: 'old' },
  ]);
});

const sumIn = (group: string, entries: readonly { readonly taxGroup: string; readonly amount: number }[]) =>
  entries.reduce((sum, { taxGroup, amount }) => (taxGroup === group ? sum + amount : sum), 0);

test.each([
  ['one rate', [line(5500)], null, { A: 5500 }],
  [
    'two rates with a discount each',
    [line(4500, { priceBeforeDiscount: 5000 }), line(900, { vatRate: 0.07, priceBeforeDiscount: 1000 })],
    null,
    { A: 900, C: 4500 },
  ],
  [
    'a tip of which the owner has a part',
    [line(5000)],
    { amount: 300, calendars: { owner: 200, cem: 100 }, ownerCalendar: 'owner' },
    { A: 5200, B: 100 },
  ],
  ['a tip for nobody in particular', [line(5000)], { amount: 300, calendars: {} }, { A: 5000, B: 300 }],
  [
    'a cancelled sale with a discount',
    [line(-800, { priceBeforeDiscount: -1000 }), line(-500, { vatRate: 0 })],
    null,
    { A: -500, C: -800 },
  ],
])('positions and tax groups tell the same: %s', (_, lines, tip, groups) => {
  const positions = buildPosA({ lines, tip }, 'tablet');
  const taxes = buildTaxA(vatRatesOf(lines), tip);
  expect(Object.fromEntries(taxes.map(({ taxGroup, amount }) => [taxGroup, amount]))).toEqual(groups);
  for (const { taxGroup, amount, net, taxAmount } of taxes) {
    expect([sumIn(taxGroup, positions), net + taxAmount]).toEqual([amount, amount]);
  }
  expect(positions.reduce((sum, { amount }) => sum + amount, 0)).toBe(fiscalTotal({ lines, tip }));
});
