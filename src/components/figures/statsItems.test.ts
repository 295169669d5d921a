/*
 * Checks which figures of a chart are drawn and what is said in their place, then how shares and
 * worked times are written, by calling the functions without rendering a chart.
 */
import { expect, test } from 'vitest';
import { formatWorkedTime } from './figureCell';
import { drawnItems, shareOf } from './statsItems';

const items = (...figures: number[]) => figures.map((total, index) => ({ name: `${index}`, total }));
const MISSING = { text: 'pos/period/dashboard/missingData' };

// In the case of 5 and -1 the whole is 4, because the sum keeps the negative figure that the list
// of slices drops.
test.each([
  ['the sum of the items is the whole', { data: items(5, 0, 3) }, { whole: 8, drawn: 2 }],
  ['unless another one is given', { data: items(5, 3), total: 10 }, { whole: 10, drawn: 2 }],
  ['negative figures are no slices', { data: items(5, -1) }, { whole: 4, drawn: 1 }],
  ['without figures it is said', { data: items(0, 0) }, { whole: 0, drawn: 0, instead: MISSING }],
  ['while they are loaded, nothing is said', { isLoading: true }, { whole: 0, drawn: 0, instead: {} }],
  [
    'a failure is called one',
    { errorText: 'failed', data: items(1) },
    { whole: 1, drawn: 1, instead: { text: 'failed' } },
  ],
])('%s', (_, content, expected) => {
  const { whole, items: drawn, instead } = drawnItems(content);
  // An empty object counts as given here, so loading stays distinct from a drawable chart.
  expect({ whole, drawn: drawn.length, ...(instead && { instead }) }).toEqual(expected);
});

test('writes shares with one decimal at most, and times as people say them', () => {
  expect([shareOf(1, 3), shareOf(2, 5)]).toEqual(['33.3%', '40%']);
  expect([45, 120, 125, 1545, 59.6].map(formatWorkedTime)).toEqual(['45m', '2h', '2h 05', '25h 45', '1h']);
});
