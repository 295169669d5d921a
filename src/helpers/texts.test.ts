/*
 * Checks small helpers that validate, compare and write texts, numbers and colours, and the one
 * that completes the prices of a package. The tests share no state and can run in any order. Many
 * of them pin down what happens at the limits: empty or missing input, a base of zero, or the
 * longest part that an address may have.
 */
import { describe, expect, it } from 'vitest';
import { isValidEmail } from './email';
import { calculateEvol, formatFloat, formatFloatString, formatPercentage, isNumeric } from './numbers';
import { pieColor } from './pieColor';
import { withSoundComplexServicePrices } from './servicePrices';
import { capitalize, isAllCaps, normalizeString } from './texts';
import { sentenceContainsOneOfTheseWords } from './wording';

describe('isValidEmail', () => {
  it.each([
    'a@b.fr',
    'marie.dupont+salon@mail.example.com',
    "o'neil@sous-domaine.example.co.uk",
    `${'a'.repeat(64)}@example.fr`,
  ])('accepts %s', (address) => {
    expect(isValidEmail(address)).toBe(true);
  });

  // The last two cases each go one character over a limit: 64 before the at sign, and 63 between
  // two points.
  it.each([
    '',
    'a@b',
    'a@b.c',
    '.a@example.fr',
    'a.@example.fr',
    'a..b@example.fr',
    'a@-example.fr',
    'a@b@example.fr',
    'a b@example.fr',
    `${'a'.repeat(65)}@example.fr`,
    `a@${'b'.repeat(64)}.fr`,
  ])('refuses %j', (address) => {
    expect(isValidEmail(address)).toBe(false);
  });

  it('answers at once for a long text that never ends like an address', () => {
    const start = performance.now();
    // The text has some 40,000 characters and fails only at its last one, where a pattern that
    // backtracks would try countless splits before giving up.
    expect(isValidEmail(`a@${'a.'.repeat(20_000)}-`)).toBe(false);
    expect(performance.now() - start).toBeLessThan(500);
  });
});

it('finds the reserved word in French salons only', () => {
  const find = (sentence: string, countryCode = 'FR') =>
    sentenceContainsOneOfTheseWords({ sentence, countryCode, translate: () => 'pédicure' });
  // Accents, capitals and doubled letters do not hide the word, and the answer is its form without
  // accents.
  for (const sentence of ['Soin PÉDICURE complet', 'pedicurre', 'Manucure & ppédicure']) {
    expect(find(sentence)).toBe('pedicure');
    expect(find(sentence, 'BE')).toBeUndefined();
  }
  expect(find('Manucure')).toBeUndefined();
});

it('writes numbers for people', () => {
  // Halves round upwards, also below zero: -2.5 becomes -2.
  expect([formatFloat(2.345), formatFloat(-2.5, 0), formatFloat()]).toEqual([2.35, -2, 0]);
  expect(formatFloatString(12.5)).toBe('12.5');
  expect([12.5, '12.50', 0, Number.NaN, null].map(formatPercentage)).toEqual([
    '12.5 %',
    '12.50 %',
    '0 %',
    '0 %',
    '0 %',
  ]);
  // The change is measured against the size of the base, without its sign: from -100 to 50 is 150
  // over 100, so 150 percent. A base of 0 gives 0 instead of a division by zero.
  expect([calculateEvol(150, 100), calculateEvol(50, -100), calculateEvol(5, 0)]).toEqual([50, 150, 0]);
  expect(calculateEvol(undefined, 5)).toBeNaN();
  expect(['12.5', 3, '', ' ', '12a', null].map(isNumeric)).toEqual([true, true, false, false, false, false]);
});

it('compares and capitalises texts', () => {
  expect(normalizeString('Pédicure ÇÀ')).toBe('pedicure ca');
  expect([capitalize('éMILE'), capitalize('éMILE', true), capitalize('')]).toEqual(['ÉMILE', 'Émile', '']);
  // A text needs at least one character; digits and blanks do not count against it.
  expect([isAllCaps('ÉTÉ 1'), isAllCaps('Été'), isAllCaps('')]).toEqual([true, false, false]);
});

it('reads the parts of a colour', () => {
  for (const color of ['#38a169', '#38A169ff', 'rgb(56, 161, 105)', 'rgba(56, 161, 105, .5)']) {
    expect(pieColor(color)).toEqual({ r: 56, g: 161, b: 105 });
  }
  // Each digit of the short notation is doubled: a stands for aa, which is 170.
  expect(pieColor('#fa0')).toEqual({ r: 255, g: 170, b: 0 });
  expect([pieColor(''), pieColor(null)]).toEqual([undefined, undefined]);
});

it('gives the services of a package a price once one of them has one', () => {
  // A price of 0 is a price too, so "dry" gets one as well, while the pause stays without.
  const steps = [{ serviceId: 'cut', price: 0 }, { serviceId: 'PAUSE' }, { serviceId: 'dry' }];
  expect(withSoundComplexServicePrices(steps)).toEqual([...steps.slice(0, 2), { serviceId: 'dry', price: 0 }]);
  expect(withSoundComplexServicePrices(steps.slice(1))).toEqual(steps.slice(1));
});
