import { expect, it } from 'vitest';
import { cashSuggestions } from './cashSuggestions';

it.each([
  [1234, [1234, 1300, 1500, 2000, 5000]],
  [850, [850, 900, 1000, 2000, 5000]],
  [1999, [1999, 2000, 5000]],
  [3000, [3000, 4000, 5000]],
  [100, [100, 200, 500, 1000, 2000]],
  [50, [50, 100, 200, 500, 1000]],
  [2001, [2001, 2100, 3000, 4000, 5000]],
  [3750, [3750, 3800, 4000, 5000]],
  [4500, [4500, 5000]],
  [6000, [6000, 7000, 10_000]],
  [6890, [6890, 6900, 7000, 10_000]],
  [7000, [7000, 10_000]],
  [12_000, [12_000]],
  [12_345, [12_345, 12_400]],
])('suggests what people hand over for %i cents', (amount, suggestions) => {
  expect(cashSuggestions(amount, 5)).toEqual(suggestions);
  expect(cashSuggestions(amount, 1)).toEqual([amount]);
});
