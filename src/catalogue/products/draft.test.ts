/*
 * Checks the way between a stored product and its form: which VAT rate is stored, how one is
 * shown, which error comes first and what stock a new product gets. Most cases start from one
 * valid draft and override single fields.
 */
import { expect, it } from 'vitest';
import { draftOf, errorOf, firstStock, type ProductDraft, recordOf } from './draft';

/**
 * A price of 0 counts as entered, since only null is missing.
 */
const draft: ProductDraft = {
  ...draftOf({ countryCode: 'FR' }, { productSetId: 'oils' }),
  name: 'Oil',
  price: 0,
};
const one = { setCount: 1, isCodeTaken: (code: string) => code === '4006381333931' };

// The columns are the salon's rate as a fraction, the percentage in the form and what is stored.
// The first two rows differ only in the salon's rate.
it.each<[string, number | undefined, number, number | null]>([
  ['follows a salon whose rate is that of the country', 0.2, 20, null],
  ['holds a rate that the salon never set', undefined, 20, 0.2],
  ['holds a rate of its own', 0.2, 5.5, 0.055],
  ['can be free of it', 0.2, 0, 0],
  ['follows the salon when the field is empty', 0.1, Number.NaN, null],
])('VAT: a product %s', (_, businessVatRate, vatRate, stored) => {
  expect(recordOf({ ...draft, vatRate }, { businessVatRate, countryCode: 'FR' }).vatRate).toBe(stored);
});

it('a rate is shown as it was typed', () => {
  expect(draftOf({ countryCode: 'DE' }, { product: { vatRate: 0.07 } }).vatRate).toBe(7);
});

it.each<[Partial<ProductDraft>, number, string | undefined]>([
  [{}, 2, undefined],
  [{ name: '' }, 2, 'missingName'],
  [{ price: null }, 2, 'missingPrice'],
  [{ set: '' }, 2, 'missingSet'],
  [{ set: '' }, 1, undefined],
  [{ set: '' }, 0, 'missingSet'],
  [{ eanCode: '4006381333932' }, 2, 'invalidEANCode'],
  [{ eanCode: '4006381333931' }, 2, 'usedEANCode'],
  [{ eanCode: '96385074' }, 2, undefined],
])('%j with %i categories: %s', (changes, setCount, error) => {
  expect(errorOf({ ...draft, ...changes }, { ...one, setCount })).toBe(error);
});

// Batch 3 has no time and would sort first, but without units it is dropped.
it('a new product starts with the stock that was entered, oldest first', () => {
  const stocks = {
    2: { quantity: 3, purchasePrice: 900, createdAt: 2 },
    1: { quantity: 1, createdAt: 1 },
    3: { quantity: 0 },
  };
  expect(firstStock(stocks)).toEqual([
    { isNew: true, quantity: 1, purchasePrice: null, discount: null },
    { isNew: true, quantity: 3, purchasePrice: 900, discount: null },
  ]);
});
