/*
 * Checks that German and Dutch have the same keys and placeholders as French, and that the keys
 * named in the source code exist. The two parts of each language are joined and flattened into
 * paths, with French as the reference. For the source code, the files are read as plain text,
 * searched for what looks like a key, and each key that French lacks is reported with its file.
 */
import { describe, expect, it } from 'vitest';
import { overlay } from '../helpers/overlay';
import { table as germanSalon } from './de.salon';
import { table as germanStart } from './de.start';
import { table as frenchSalon } from './fr.salon';
import { table as frenchStart } from './fr.start';
import { table as dutchSalon } from './nl.salon';
import { table as dutchStart } from './nl.start';
import type { Group } from './table';

const french = overlay(frenchSalon, frenchStart);
const german = overlay(germanSalon, germanStart);
const dutch = overlay(dutchSalon, dutchStart);

/**
 * Goes down through the groups and joins their names: `{ rest: { day_one: 'x' } }` gives
 * `['rest/day_one', 'x']`. The empty path at the top adds no leading slash.
 */
const textsOf = (group: Group, path = ''): [string, string][] =>
  typeof group === 'string'
    ? [[path, group]]
    : Object.entries(group).flatMap(([name, entry]) => textsOf(entry, path ? `${path}/${name}` : name));

const frenchTexts = new Map(textsOf(french));
/**
 * As a set, so order and repetition don't count. Without a match, `match` gives null, which makes
 * an empty set.
 */
const placeholdersOf = (text = ''): ReadonlySet<string> => new Set(text.match(/\$\{[^}]*\}/g));

describe.each([
  ['German', new Map(textsOf(german))],
  ['Dutch', new Map(textsOf(dutch))],
])('%s', (_, texts) => {
  it('has the texts that French has', () => {
    expect([...frenchTexts.keys()].filter((key) => !texts.has(key))).toEqual([]);
    expect([...texts.keys()].filter((key) => !frenchTexts.has(key))).toEqual([]);
  });

  it('fills only placeholders that French has, and all of them', () => {
    const different = [...texts].filter(([key, text]) => {
      const [own, french] = [placeholdersOf(text), placeholdersOf(frenchTexts.get(key))];
      // Two sets of the same size are equal when the one has no name that the other lacks.
      return own.size !== french.size || [...own].some((name) => !french.has(name));
    });
    expect(different).toEqual([]);
  });
});

/** Where a literal is surely a key: handed to a translator, or to a property that takes one. */
const KEY_PLACES = [
  /\b(?:translate|t)\(\s*(['"`])(?<key>[^'"`]+)\1/g,
  /\b(?:path=\{?|(?:titlePath|localized(?!Args)\w*|\w+Localized\w*)(?:=\{?|: ))(['"`])(?<key>[\w-]+\/[^'"`]+)\1/g,
];
/** Elsewhere it is one when it begins like one: `isOpen ? 'actions/hide' : 'actions/more'`. */
const LITERAL = /(['"])(?<key>[\w-]+\/[^'"\n]+)\1/g;

/**
 * `?raw` gives the text of the files instead of running them. Tests are left out because they name
 * keys that are meant to be unknown.
 */
const sources = import.meta.glob<string>(['../**/*.{ts,tsx}', '!../**/*.test.*', '!./**', '!../platform/**'], {
  eager: true,
  import: 'default',
  query: '?raw',
});

it('holds every text that the code names', () => {
  const groups = new Set(Object.keys(french).filter((name) => typeof french[name] !== 'string'));
  const isBeginning = (start: string) => [...frenchTexts.keys()].some((known) => known.startsWith(start));
  const isKnown = (key: string) => {
    // A key with a placeholder can only be checked up to it: `a/${b}` is known when some key
    // begins with `a/`. A whole key may also be a plural, as `rest/day` is by way of
    // `rest/day_other`.
    const [start = ''] = key.split('${');
    return start === key ? frenchTexts.has(key) || frenchTexts.has(`${key}_other`) : isBeginning(start);
  };
  const missing = Object.entries(sources).flatMap(([file, source]) => {
    const named = KEY_PLACES.flatMap((place) => [...source.matchAll(place)]);
    // Some texts are named by their group and the end of their key.
    const likely = [...source.matchAll(LITERAL)].filter(({ groups: found }) => {
      const key = found?.['key'] ?? '';
      // The first name must be a group at the top of the table, which rules out most import paths.
      // A literal that names a whole group is passed over.
      return groups.has(key.split('/')[0] ?? '') && !isBeginning(`${key}/`);
    });
    // A key found in both ways, or several times in a file, is reported once.
    const keys = new Set([...named, ...likely].map(({ groups: found }) => found?.['key'] ?? ''));
    return [...keys].filter((key) => !isKnown(key)).map((key) => `${key}   (${file.replace('../', 'src/')})`);
  });
  expect(missing).toEqual([]);
});
