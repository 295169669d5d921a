/*
 * Checks `placementOf` against one fixed screen, with a row of the table for each way a dropdown
 * can be placed. Most rows vary a single anchored record, so a difference in the result comes from
 * the property that the row changes.
 */
import { describe, expect, it } from 'vitest';
import type { DropdownRecord } from '../../core/globalUI/records';
import { placementOf } from './placement';

const screen = { width: 1280, height: 800 };
/**
 * Only fills the record's `component`; the placement doesn't depend on it.
 */
const component = () => null;

describe('the place of a dropdown', () => {
  // To the right there is 1280 - 900 = 380, and below 800 - 500 - 2 = 298. Extending left gives
  // 900 + 200 = 1100, at 380 - 200 = 180 from the right side.
  const anchored = { component, props: {}, top: 500, left: 900, width: 200 };
  it.each<[string, DropdownRecord, boolean, object]>([
    [
      'extends to the right of its anchor',
      anchored,
      false,
      {
        horizontal: { from: 'left', offset: 900 },
        vertical: { from: 'top', offset: 500 },
        maxWidth: 380,
        maxHeight: 298,
      },
    ],
    [
      'extends to the left when asked to and there is more room',
      anchored,
      true,
      {
        horizontal: { from: 'right', offset: 180 },
        vertical: { from: 'top', offset: 500 },
        maxWidth: 1100,
        maxHeight: 298,
      },
    ],
    [
      'stays on the right when there is more room',
      { ...anchored, left: 100 },
      true,
      {
        horizontal: { from: 'left', offset: 100 },
        vertical: { from: 'top', offset: 500 },
        maxWidth: 1180,
        maxHeight: 298,
      },
    ],
    [
      'stands on its bottom edge',
      { ...anchored, bottom: 700, props: { forceDisplayTop: true } },
      false,
      {
        horizontal: { from: 'left', offset: 900 },
        vertical: { from: 'bottom', offset: 100 },
        maxWidth: 380,
        maxHeight: 298,
      },
    ],
    [
      'fills the layer when it places itself',
      { ...anchored, props: { skipPositionning: true } },
      false,
      { maxWidth: 380, maxHeight: 298 },
    ],
    [
      'fills the layer from its left edge when it has no properties',
      { component },
      false,
      { horizontal: { from: 'left', offset: 0 }, maxWidth: 1280 },
    ],
  ])('%s', (_, record, forceDisplayRight, expected) => {
    // Compares the whole object, so a `horizontal` or `vertical` that a row doesn't expect makes
    // it fail.
    expect(placementOf(record, screen, forceDisplayRight)).toEqual(expected);
  });
});
