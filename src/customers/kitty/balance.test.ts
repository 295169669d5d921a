import { expect, it } from 'vitest';
import { afterReceipt, afterSpending, settled } from './balance';

it.each([
  [120, 0, 10, 5, 5],
  [0, 0, 125, 0, 5],
  [100, 0, 300, 25, 15],
  [124.5, 0, 0.6, 0.1, 5],
  [0, 2.5, 12.34, 12.3, 2.5],
])('%d points and %d €, and a receipt of %d €: %d points and %d €', (points, gains, euros, newPoints, newGains) => {
  expect(afterReceipt({ points, gains }, euros)).toEqual({ points: newPoints, gains: newGains });
});

it('only what is there can be spent', () => {
  const spend = (euros: number) => afterSpending({ points: 3, gains: 10 }, euros)?.gains;
  expect([spend(0), spend(2.5), spend(10), spend(10.01)]).toEqual([10, 7.5, 0, undefined]);
});

it('what two tills have made of a balance is brought back between 0 and 125', () => {
  expect(settled({ points: 260 })).toEqual({ points: 10, gains: 10 });
  expect(settled({ points: -20, gains: 10 })).toEqual({ points: 105, gains: 5 });
});
