/*
 * Checks that cents turn into euro text and back without loss, that price ranges become labelled
 * lines, and that a VAT rate is chosen and written in the right order of precedence. Amounts go in
 * as whole or fractional cents and are compared as text. The language set through
 * `setDateLanguage` outlives the test that sets it. The first table sets none and expects French
 * spacing, so it must run while French is in force.
 */
import { describe, expect, it } from 'vitest';
import { setDateLanguage } from './dates';
import { formatPrice, formatPrices, joinPrices, type PriceRange, parsePrice } from './prices';
import { formatVATRate, getDefaultVatRate, getVATRate } from './vatRates';

/**
 * Formatted prices hold no-break spaces, which look like blanks but would fail a comparison with
 * the plain ones typed in the expected texts.
 */
const visible = (text: string) => text.replace(/\u00a0/g, ' ');

describe('formatPrice', () => {
  it.each([
    [1250, '12,50 €', '12,50'],
    [2500, '25 €', '25'],
    [5, '0,05 €', '0,05'],
    [123_456_789, '1 234 567,89 €', '1 234 567,89'],
    [-2550, '-25,50 €', '-25,50'],
    [-0.2, '0 €', '0'],
    [1999.6, '20 €', '20'],
    [undefined, '0 €', '0'],
  ])('writes %j cents', (amount, price, number) => {
    expect(visible(formatPrice(amount))).toBe(price);
    expect(visible(formatPrice(amount, true))).toBe(number);
    // Rounding -0.2 gives -0, which `toBe` tells apart from 0; adding 0 evens that out.
    expect(parsePrice(formatPrice(amount, true))).toBe(Math.round(amount ?? 0) + 0);
  });

  it.each([
    ['de', '1.798,69 €'],
    ['nl', '1.798,69 €'],
    ['fr', '1 798,69 €'],
  ] as const)('parts thousands as %s does, but in what is read back', (language, price) => {
    setDateLanguage(language);
    expect(visible(formatPrice(179_869))).toBe(price);
    // Without currency the separator stays a space in every language, since `parsePrice` would
    // take a point for the decimal sign: "1.798,69" would come back as 180 cents.
    expect(visible(formatPrice(179_869, true))).toBe('1 798,69');
  });

  it('keeps the decimals in a column of amounts', () => {
    expect(visible(formatPrice(2500, false, true))).toBe('25,00 €');
    expect(visible(formatPrice(0, true, true))).toBe('0,00');
  });
});

// Reading stops at the first character that no longer fits a number: "1.234,56" becomes
// "1.234.56", of which 1.234 counts, hence 123 cents.
it.each([
  ['12,50', 1250],
  ['12.5', 1250],
  ['1 250,5', 125_050],
  ['19,99', 1999],
  ['12,345', 1235],
  ['12€', 1200],
  ['-2,5', -250],
  ['1.234,56', 123],
  ['abc', 0],
  ['Infinity', 0],
  ['0', 0],
])('reads the price %j', (text, cents) => {
  expect(parsePrice(text)).toBe(cents);
  // The text "0" is not empty, so it stays 0 even where null is allowed.
  expect(parsePrice(text, true)).toBe(cents);
});

it('reads an empty price as nothing only where that is allowed', () => {
  // The number 0 counts as empty here, unlike the text "0" above.
  for (const empty of ['', null, undefined, 0]) {
    expect(parsePrice(empty)).toBe(0);
    expect(parsePrice(empty, true)).toBeNull();
  }
});

describe('formatPrices', () => {
  // The blank after "from" shows that `joinPrices` trims each piece; otherwise two blanks would
  // follow the word.
  const translate = (path: string) => path.replace('price/label/', '') + (path.endsWith('from') ? ' ' : '');
  const line = (prices: PriceRange | null, catalogue?: PriceRange[], fixed?: number) =>
    visible(joinPrices(formatPrices(prices, catalogue, fixed !== undefined, fixed, translate)));

  it.each<[PriceRange | null, string]>([
    [{ default: 2500 }, '25 €'],
    [{ default: 0 }, ''],
    [null, ''],
    [{ min: 1250 }, 'startingAt 12,50 €'],
    [{ min: 1250, max: Number.POSITIVE_INFINITY }, 'startingAt 12,50 €'],
    [{ max: 4000 }, 'upTo 40 €'],
    [{ min: 3000, max: 1250 }, 'from 12,50 € to 30 €'],
    [{ default: 2500, onQuotation: true }, 'onQuotation'],
  ])('describes %j', (prices, expected) => {
    expect(line(prices)).toBe(expected);
  });

  // A variant on quotation has no upper bound, so 20 € beside it reads as a starting price. One
  // with only a maximum counts from 0, which drops the lower bound and leaves "upTo".
  it.each<[PriceRange[], string]>([
    [[], ''],
    [[{ default: 2000 }, { default: 2000 }], '20 €'],
    [[{ default: 2000 }, { min: 1500, max: 4000 }], 'from 15 € to 40 €'],
    [[{ default: 2000 }, { onQuotation: true }], 'startingAt 20 €'],
    [[{ default: 2000 }, { max: 3000 }], 'upTo 30 €'],
    [[{ onQuotation: true }, { onQuotation: true }], 'onQuotation'],
  ])('joins the catalogue %j', (catalogue, expected) => {
    // The service's own 999 and the fixed 4500 are passed along to show that a catalogue, even an
    // empty one, goes before both.
    expect(line({ default: 999 }, catalogue, 4500)).toBe(expected);
  });

  it('shows a fixed amount in place of the prices, but not of a quotation', () => {
    expect(line({ min: 1000 }, undefined, 4500)).toBe('45 €');
    expect(line({ min: 1000, onQuotation: true }, undefined, 4500)).toBe('onQuotation');
  });
});

describe('VAT rates', () => {
  // Rates are rounded to hundredths of a percent: 0.005 gives 50, padded to "050" so that a digit
  // is left before the comma.
  it.each([
    [0.2, '20,00%'],
    [0.055, '5,50%'],
    [0.021, '2,10%'],
    [1, '100,00%'],
    [0.005, '0,50%'],
    [0, '0%'],
    [null, '0%'],
    ['abc', '0%'],
  ])('writes %j', (rate, text) => {
    expect(formatVATRate(rate)).toBe(text);
  });

  it('takes the rate of the item, else of the salon, else of the country', () => {
    // A rate of 0 is a rate of its own and must not fall through to the salon's.
    expect(getVATRate({ vatRate: 0, businessVatRate: 0.1, countryCode: 'FR' })).toBe(0);
    expect(getVATRate({ type: 'cure', businessVatRate: 0.1, countryCode: 'FR' })).toBe(0);
    expect(getVATRate({ vatRate: 0.055, type: 'cure' })).toBe(0.055);
    expect(getVATRate({ businessVatRate: 0, countryCode: 'FR' })).toBe(0);
    expect(getVATRate({ countryCode: 'BE' })).toBe(0.21);
    expect(getDefaultVatRate('XX')).toBe(0.2);
  });
});
