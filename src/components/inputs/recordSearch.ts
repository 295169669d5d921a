import { type Collection, OrderedMap } from 'immutable';
import { countriesByCallingCode, France } from '../../helpers/countries';
import { memoize } from '../../helpers/functions';
import { digitsOf } from '../../helpers/texts';

export interface RecordSearch<Item extends object> {
  readonly query: string;
  readonly source: Collection.Keyed<string, Item>;
  /** The fields that are searched. */
  readonly match: readonly (keyof Item & string)[];
  /** Finds words inside a field too, and phone numbers however they are written. */
  readonly matchPhones?: boolean;
  readonly filterResults?: (item: Item) => boolean;
  /** Of the salon's country: numbers stored without one are called with it. */
  readonly callingCode?: string;
  /** The most records that are found. */
  readonly limit?: number;
}

const MOST_RESULTS = 20;
const OWN_CALLING_CODE = France.callingCodes[0] ?? '';

const LETTERS: Readonly<Record<string, string>> = { æ: 'ae', œ: 'oe', ß: 'ss', ø: 'o', ł: 'l', đ: 'd' };

/** A letter without its accent; punctuation disappears. */
const fold = memoize(
  (character: string) => LETTERS[character] ?? character.normalize('NFD').replace(/[^\p{L}\p{N}]/gu, ''),
  (character) => character,
);

/** Lower case without accents; of the punctuation only hyphen, underscore and full stop. Queries and values alike. */
const clean = (text: string): string =>
  text
    .toLowerCase()
    .replace(/[^a-z\d\s_.-]/g, fold)
    .replace(/\s{2,}/g, ' ');

interface PhoneNumber {
  /** With calling code. */
  readonly full: string;
  /** Without calling code and without the 0 that stands for it. */
  readonly national: string;
}

const withoutZero = (digits: string): string => (digits.startsWith('0') ? digits.slice(1) : digits);

/** Reads digits that begin with a calling code, and drops the 0 that some write after it. */
const internationalNumber = (digits: string): PhoneNumber => {
  let length = 1;
  while (length < 4 && !countriesByCallingCode[digits.slice(0, length)]) length += 1;
  const code = length < 4 ? digits.slice(0, length) : '';
  const national = withoutZero(digits.slice(code.length));
  return { full: code + national, national };
};

const beginsInternationally = (text: string): boolean => /^\s*(\+|00)/.test(text);

const phoneNumberOf = (text: string, callingCode: string): PhoneNumber => {
  const digits = digitsOf(text);
  if (beginsInternationally(text)) return internationalNumber(digits.replace(/^00/, ''));
  const national = withoutZero(digits);
  return { full: callingCode + national, national };
};

/** A field of a record, made ready once for all the queries that will be compared with it. */
interface Value {
  /** Each word after a space, the first one too; empty for a number. */
  readonly words: string;
  readonly digits?: string;
  readonly phone?: PhoneNumber;
}

const IS_NUMBER = /^[+\d().\s/-]*\d[+\d().\s/-]*$/;

interface Entry {
  readonly key: string;
  readonly values: readonly Value[];
}

/** Collections never change, so what was read from one serves every keystroke until another takes its place. */
const knownEntries = new WeakMap<object, { readonly readFor: string; readonly entries: readonly Entry[] }>();

/** Reads a collection for the searches in it. Asked for early, it spares the first keystroke the wait. */
export function entriesOf<Item extends object>({
  source,
  match,
  callingCode = OWN_CALLING_CODE,
}: Pick<RecordSearch<Item>, 'source' | 'match' | 'callingCode'>): readonly Entry[] {
  const readFor = [callingCode, ...match].join(' ');
  const known = knownEntries.get(source);
  if (known?.readFor === readFor) return known.entries;
  const entries: Entry[] = [];
  source.forEach((item, key) => {
    const values: Value[] = [];
    for (const field of match) {
      const text = String(item[field] || '');
      if (IS_NUMBER.test(text)) {
        values.push({ words: '', digits: digitsOf(text), phone: phoneNumberOf(text, callingCode) });
      } else if (text) {
        values.push({ words: ` ${clean(text).trimStart()}` });
      }
    }
    entries.push({ key, values });
  });
  knownEntries.set(source, { readFor, entries });
  return entries;
}

type Test = (value: Value) => boolean;

/** A word begins after a space, and inside a field also after a hyphen. */
const wordTest = (word: string, matchPhones: boolean): Test => {
  if (word.includes('.')) {
    // A full stop stands for any one character.
    const pattern = new RegExp(`${matchPhones ? '[ -]' : '^ '}${word}`, 'u');
    return ({ words }) => pattern.test(words);
  }
  const start = ` ${word}`;
  if (!matchPhones) return ({ words }) => words.startsWith(start);
  const secondHalf = `-${word}`;
  return ({ words }) => words.includes(start) || words.includes(secondHalf);
};

/** Groups of digits are one number, but may also be words of their own, as in "Studio 54 12". */
const numberTest = (text: string, matchPhones: boolean): Test => {
  const digits = digitsOf(text);
  const asWord = wordTest(digits, matchPhones);
  const asWords = text.split(/\s+/).map((word) => wordTest(clean(word), matchPhones));
  const isFound: Test = (value) => asWord(value) || asWords.every((test) => test(value));
  if (!matchPhones) return (value) => value.digits?.startsWith(digits) || isFound(value);
  // Only a number that begins with neither "+" nor 0 can be meant both ways.
  const isInternational = beginsInternationally(text);
  const full = isInternational || !text.startsWith('0') ? internationalNumber(digits.replace(/^00/, '')).full : null;
  const national = isInternational ? null : withoutZero(digits);
  const isCalled = ({ phone }: Value) =>
    phone !== undefined &&
    ((full !== null && phone.full.startsWith(full)) || (national !== null && phone.national.startsWith(national)));
  return (value) => isCalled(value) || isFound(value);
};

/** One test for each word of a query, and one for each number, whose groups of digits may stand apart. */
const testsOf = (query: string, matchPhones: boolean): readonly Test[] => {
  const pieces: { text: string; isNumber: boolean }[] = [];
  for (const word of query.split(/\s+/)) {
    const last = pieces.at(-1);
    const isNumber = IS_NUMBER.test(word);
    if (isNumber && last?.isNumber) last.text += ` ${word}`;
    else pieces.push({ text: isNumber ? word : clean(word), isNumber });
  }
  return pieces
    .filter(({ text }) => text !== '')
    .map(({ text, isNumber }) => (isNumber ? numberTest(text, matchPhones) : wordTest(text, matchPhones)));
};

const byName = ([, a]: [string, object], [, b]: [string, object]): number => {
  const [nameOfA, nameOfB] = [a, b].map((item) => ('name' in item && item.name ? String(item.name) : ''));
  return nameOfA && nameOfB ? nameOfA.localeCompare(nameOfB, undefined, { sensitivity: 'accent' }) : 0;
};

/** The first records of which each word of the query begins some field, ordered by name. */
export function filter<Item extends object>(search: RecordSearch<Item>): OrderedMap<string, Item> {
  const { query, source, matchPhones = true, filterResults = () => true, limit = MOST_RESULTS } = search;
  const tests = testsOf(query, matchPhones);
  const found: [string, Item][] = [];
  for (const { key, values } of tests.length > 0 ? entriesOf(search) : []) {
    const item = tests.every((test) => values.some(test)) ? source.get(key) : undefined;
    if (item && filterResults(item)) found.push([key, item]);
    if (found.length === limit) break;
  }
  return OrderedMap(found.sort(byName));
}
