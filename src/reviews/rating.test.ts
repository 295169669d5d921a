import { expect, it } from 'vitest';
import { formatRating, sortByDate, starsOf } from './rating';

it('writes ratings to a tenth and draws them as five stars', () => {
  expect([4.25, 4, 1.05, undefined].map(formatRating)).toEqual(['4,3', '4,0', '1,1', '0,0']);
  const drawn = (value?: number) => starsOf(value).map((name) => name.replace('ios-star', '') || '*');
  expect(drawn(3.2)).toEqual(['*', '*', '*', '-half', '-outline']);
  expect(drawn(4)).toEqual(['*', '*', '*', '*', '-outline']);
  expect(drawn()).toEqual(Array(5).fill('-outline'));
});

it('puts the latest review first', () => {
  const sorted = sortByDate({ a: { ratedAt: '2026-03-01 09:00:00' }, b: { ratedAt: '2026-03-01 10:00:00' }, c: {} });
  expect([...sorted].map(([id, { index }]) => [id, index])).toEqual([
    ['b', 0],
    ['a', 1],
    ['c', 2],
  ]);
});
