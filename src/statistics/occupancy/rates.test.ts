import { expect, it } from 'vitest';
import { colors } from '../../components/theme';
import { colorsOfRate, formatPoints, formatRate } from './rates';

it('writes a rate on the colour of its band, which looks at what was not rounded', () => {
  const shown = [0.005, 0.01, 0.149, 0.15, 0.745, 0.9, 1.2].map((rate) => [
    formatRate(rate),
    colorsOfRate(rate).backgroundColor,
  ]);
  expect(shown).toEqual([
    ['1%', colors.grey200],
    ['1%', colors.green100],
    ['15%', colors.green100],
    ['15%', colors.green200],
    ['75%', colors.green500],
    ['90%', colors.green700],
    ['120%', colors.green700],
  ]);
  expect([0.1, -0.05, 0.004, -0.004, 0, undefined].map(formatPoints)).toEqual([
    ...['(+10)', '(-5)', '(+0)', '(-0)'],
    ...['(-)', '(-)'],
  ]);
});
