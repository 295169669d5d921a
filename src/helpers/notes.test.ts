import { expect, it } from 'vitest';
import { joinedNote } from './notes';

it.each([
  ['nobody else wrote', 'Thé', 'Thé vert ', 'Thé', 'Thé vert '],
  ['both begin a note', '', 'Allergie\n\nThé', 'Frange', 'Frange\nAllergie\n\nThé'],
  ['both go on with one', 'Thé', 'Thé\nFrange', 'Thé \nAllergie', 'Thé\nAllergie\nFrange'],
  ['both change one line', 'Thé', 'Thé vert', 'Thé noir', 'Thé noir\nThé vert'],
  ['one takes out what the other goes on with', 'Thé\nFrange', 'Frange', 'Thé\nFrange\nAllergie', 'Frange\nAllergie'],
  ['one empties it', 'Thé', '', 'Café', 'Café'],
  ['both write the same', '', 'Thé', 'Thé', 'Thé'],
])('%s', (_, before, typed, present, expected) => {
  expect(joinedNote({ before, typed, present })).toBe(expected);
});
