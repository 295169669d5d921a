/*
 * Checks the arithmetic of receipts with small amounts in cents: VAT by line and by rate,
 * discounts, the kind of a line and equal shares.
 */
import { expect, test } from 'vitest';
import { addVatTotals, equalShares, kindOfLine, receiptTaxes, withoutVAT } from './receipt';

test('VAT is counted line by line and summed by rate, and each line carries the code of its rate', () => {
  const receipt = addVatTotals({
    number: 1,
    lines: [
      { title: 'Coupe', price: 5000, vatRate: 0.2, priceBeforeDiscount: 6000 },
      { title: 'Thé', price: 1000, vatRate: 0.055 },
      { title: 'Offert', price: 0, vatRate: 0.1 },
    ],
  });
  // 5000 / 1.2 gives 4167 and leaves 833 of VAT; 1000 / 1.055 gives 948 and leaves 52. Codes
  // follow the rising rates and not the lines, so the first line has code 3.
  expect(receipt).toMatchObject({
    number: 1,
    vatRates: [
      { rate: 0.055, vatTotal: 52, vatExcluded: 948, total: 1000, vatCode: 1 },
      { rate: 0.1, vatTotal: 0, vatExcluded: 0, total: 0, vatCode: 2 },
      { rate: 0.2, vatTotal: 833, vatExcluded: 4167, total: 5000, vatCode: 3 },
    ],
    vatExcludedTotal: 5115,
    vatIncludedTotal: 6000,
    vatTotal: 885,
    discountTotal: -1000,
    lines: [
      { vatCode: 3, vatExcluded: 4167, discount: -1000 },
      { vatCode: 1, vatExcluded: 948, discount: null },
      { vatCode: 2, vatExcluded: 0, discount: null },
    ],
  });
  // Three lines of 0.50 are not one of 1.50.
  const small = { price: 50, vatRate: 0.2 };
  // Each line gives 42 without VAT and 8 of VAT; a single line of 150 would give 125 and 25.
  expect(receiptTaxes({ lines: [small, small, small] })).toEqual([{ rate: 0.2, vatTotal: 24, vatExcluded: 126 }]);
  // -3 / 2 is -1.5, which rounds upwards to -1.
  expect(withoutVAT(-3, 1)).toBe(-1);
});

test('a line is of the first kind whose key it holds, also before anything was chosen', () => {
  // Null counts as held, undefined doesn't.
  expect(kindOfLine({ productId: null })).toBe('productId');
  expect(kindOfLine({ cureId: 'c', serviceId: undefined })).toBe('cureId');
  expect(kindOfLine({})).toBe('other');
  expect(equalShares(['a', 'b', 'c'])).toEqual({ a: 0.33, b: 0.33, c: 0.34 });
});
