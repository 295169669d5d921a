/*
 * Runs `joinedNote` over a table whose rows give a title, the note before, the text typed, the
 * note at present and the result.
 */
import { expect, it } from 'vitest';
import { joinedNote } from './notes';

// Notes are matched by whole lines: "7.1" is no line of "7.12" or "7.13", so both lines stay, the
// present one first.
it.each([
  ['nobody else wrote', 'Thé', 'Café ', 'Thé', 'Café '],
  ['both begin a note', '', 'Allergie\n\nThé', 'Frange', 'Frange\nAllergie\n\nThé'],
  ['both go on with one', 'Thé', 'Thé\nFrange', 'Thé, Allergie', 'Thé, Allergie\nFrange'],
  ['both go on with the same word', '7.1', '7.12', '7.13', '7.13\n7.12'],
  ['both change it', 'Thé\nFrange', 'Café\nFrange', 'Thé\nNuque', 'Nuque\nCafé'],
  ['one takes out what the other goes on with', 'Thé\nFrange', 'Frange', 'Thé\nFrange\nAllergie', 'Frange\nAllergie'],
  ['one empties it, the other changes it', 'Thé', '', 'Café', 'Café'],
  ['both write the same', '', 'Thé', 'Thé', 'Thé'],
  ['what the other wrote is there already', 'Thé', 'Thé\nFrange\nNuque', 'Thé\nFrange', 'Thé\nFrange\nNuque'],
])('%s', (_, before, typed, present, expected) => {
  expect(joinedNote({ before, typed, present })).toBe(expected);
});
