import { expect, it } from 'vitest';
import { countriesByCode, France } from '../../helpers/countries';
import { carriedOver, type Profile, profileOf } from './profile';

const Belgium = countriesByCode['BE'] ?? France;
const opened = profileOf({ name: 'Anna', phone: '+33612345678', comment: 'Frange longue' }, France);
const joined = profileOf(
  { name: 'Anna Roy', email: 'anna@boite.example', comment: 'Allergique\n\nFrange longue' },
  France,
);

it.each<[string, Partial<Profile>, Profile, Partial<Profile>]>([
  ['nothing', {}, joined, {}],
  ['a name', { name: 'Anne' }, joined, { name: 'Anne' }],
  ['a number, with its country', { phone: '0451 07 12 71' }, joined, { phone: '0451 07 12 71', country: Belgium }],
  ['a longer note', { comment: 'Frange longue, 3 cm' }, joined, { comment: 'Allergique\n\nFrange longue, 3 cm' }],
  [
    'a note that only the open file had',
    { comment: 'Frange courte' },
    { ...joined, comment: 'Allergique' },
    { comment: 'Allergique\nFrange courte' },
  ],
])('%s that was typed goes on in the file after a merge', (_, typed, after, expected) => {
  const country = typed.phone ? Belgium : opened.country;
  expect(carriedOver({ ...opened, ...typed, country }, opened, after)).toEqual({ ...after, ...expected });
});
