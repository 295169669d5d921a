/*
 * Tries one version against many notations of a range, then covers versions below 1.0.0 and
 * unreadable ranges.
 */
import { expect, it } from 'vitest';
import { isInRange } from './versions';

// Missing parts widen a comparator: ">11.0" starts at 11.1, and "<=11.0" still takes in 11.0.1.
it.each([
  ['>=11.0.0', true],
  ['12.x', false],
  ['11.X', true],
  ['11', true],
  ['11.0.1', true],
  ['=11.0.0', false],
  ['>11.0', false],
  ['<=11.0', true],
  ['^11.0.2', false],
  ['^10.9', false],
  ['~11.0.0', true],
  ['~10', false],
  ['>= 10 <11.0.1', false],
  ['9.0 - 11.0.1', true],
  ['<9 || ^11', true],
  ['*', true],
  ['', true],
])('version 11.0.1 and the range "%s": %s', (range, isWithin) => {
  expect(isInRange('11.0.1', range)).toBe(isWithin);
});

it('knows what is compatible before the first release, and refuses what is no range', () => {
  // The caret holds the first part above zero, so ^0.2.3 ends before 0.3.
  expect(['0.2.4', '0.3.0'].map((version) => isInRange(version, '^0.2.3'))).toEqual([true, false]);
  expect(() => isInRange('11.0.1', 'latest')).toThrow('latest');
});
