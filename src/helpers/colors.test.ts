/*
 * Checks that colours survive reading and writing, that other texts are refused, and that changes
 * of lightness, mixing and the test for darkness give known results.
 */
import { expect, it } from 'vitest';
import { darken, hexOf, isDark, mix, parseColor, withLightness, writeColor } from './colors';

/**
 * Text that can't be read becomes parts of -1, so the comparison fails visibly.
 */
const read = (text: string) => parseColor(text) ?? { red: -1, green: -1, blue: -1, alpha: -1 };

it.each([
  ['#38A169', 'rgb(56, 161, 105)'],
  ['#fff', 'rgb(255, 255, 255)'],
  [' rgb(1,2,3) ', 'rgb(1, 2, 3)'],
  ['rgba(1, 2, 3, 0.5)', 'rgba(1, 2, 3, 0.5)'],
])('%s is %s', (text, written) => {
  expect(writeColor(read(text))).toBe(written);
});

it.each(['red', '#12', 'url(x)', 'rgb(1,2,3);color:red', '', null])('%s is no colour', (text) => {
  expect(parseColor(text)).toBeUndefined();
});

it('lightness changes alone', () => {
  const green = read('#38A169');
  expect(hexOf(withLightness(green, (lightness) => lightness))).toBe('#38A169');
  expect(hexOf(withLightness(green, () => 100))).toBe('#FFFFFF');
  // Halving the lightness of this green halves its parts too: 161 becomes 80.5, rounded to 81,
  // which is 51 in hex.
  expect(hexOf(darken(green, 0.5))).toBe('#1C5135');
  expect(hexOf(withLightness(read('#808080'), () => 25))).toBe('#404040');
  expect(hexOf(mix(read('#fff'), read('#000'), 0.2))).toBe('#CCCCCC');
  expect([isDark(green), isDark(read('#F6E05E'))]).toEqual([true, false]);
});
