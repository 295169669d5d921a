import { expect, it } from 'vitest';
import { nextPlace } from './arrowKeys';

/** Two columns of a list: check boxes before the texts of the left one, and rows of another height in the right one. */
const places = [
  { x: 20, y: 25 },
  { x: 150, y: 25 },
  { x: 20, y: 75 },
  { x: 150, y: 75 },
  { x: 400, y: 30 },
  { x: 400, y: 90 },
];

it.each([
  [0, 'ArrowDown', 2],
  [0, 'ArrowRight', 1],
  [3, 'ArrowRight', 5],
  [3, 'ArrowUp', 1],
  [5, 'ArrowLeft', 3],
  [0, 'ArrowUp', undefined],
  [0, 'Enter', undefined],
])('leads from place %s by %s to place %s', (from, key, to) => {
  expect(nextPlace(key, places[from] ?? { x: 0, y: 0 }, places)).toBe(to);
});
