/*
 * Checks that readKnobs merges an edited list with the given one by position.
 */
import { expect, test } from 'vitest';
import { readKnobs } from './knobs';

test('callbacks and components stay in an input whose other fields are edited', () => {
  const onPress = () => undefined;
  const given = [{ text: 'Press me', onPress }];
  const editedTo = (value: unknown) => readKnobs({ actions: value }).knobs.object('actions', given);
  // The second entry has no given one at its index, so it gets no onPress; an emptied list stays
  // empty.
  expect(editedTo([{ text: 'Pay' }, { text: 'New' }])).toEqual([{ text: 'Pay', onPress }, { text: 'New' }]);
  expect(editedTo([])).toEqual([]);
});
