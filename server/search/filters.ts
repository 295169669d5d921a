/*
 * Turns the text of a filter into a function that tells whether a hit matches. The text is first
 * cut into tokens; then anyOf, allOf and condition call each other downwards, so that OR binds
 * loosest, AND tighter and NOT tightest. They share `place`, the position of the next token, and
 * each moves it past what it has read. Text that cannot be read is refused with status 400 before
 * any hit is tested.
 */
import { Refusal } from '../http/exchange';

export type Hit = Readonly<Record<string, unknown>>;
export type Filter = (hit: Hit) => boolean;

/**
 * The groups are bracket, double-quoted text, single-quoted text, sign and word. Signs of two
 * characters come first, or `<=` would be read as `<`. The sticky flag makes each match begin
 * exactly where the last one ended.
 */
const tokenPattern = /\s*(?:([()])|"((?:[^"\\]|\\.)*)"|'((?:[^'\\]|\\.)*)'|(!=|<=|>=|[=<>:])|([^\s()"'=<>!:]+))/gy;

interface Token {
  /** Quoted text is never a word of the language. */
  isQuoted: boolean;
  text: string;
}

function tokensOf(text: string): Token[] {
  const tokens: Token[] = [];
  // The pattern is shared by all calls and remembers its position, so each text must start again
  // at 0.
  tokenPattern.lastIndex = 0;
  while (text.slice(tokenPattern.lastIndex).trim() !== '') {
    const found = tokenPattern.exec(text);
    if (!found) throw new Refusal(400, `The filter "${text}" cannot be read.`);
    // An empty quoted text is still a value, hence the test for undefined.
    const quoted = found[2] ?? found[3];
    const plain = found[1] ?? found[4] ?? found[5] ?? '';
    tokens.push(quoted === undefined ? { isQuoted: false, text: plain } : { isQuoted: true, text: quoted });
  }
  return tokens;
}

// Brackets may stand in brackets, and each takes its place on the stack.
const longestFilter = 1024;

const comparisons: Readonly<Record<string, (left: number, right: number) => boolean>> = {
  '=': (left, right) => left === right,
  '!=': (left, right) => left !== right,
  '<': (left, right) => left < right,
  '<=': (left, right) => left <= right,
  '>': (left, right) => left > right,
  '>=': (left, right) => left >= right,
};

/** Reads filters such as `deletedAt=0 AND (gender:f OR NOT createdAt < 1700000000)`. */
export function readFilter(text: string): Filter {
  if (text.length > longestFilter) throw new Refusal(400, 'The filter is too long.');
  const tokens = tokensOf(text);
  let place = 0;

  // Quoted words are values: `"AND"` does not join two conditions.
  const isNext = (word: string) => tokens[place]?.isQuoted === false && tokens[place]?.text === word;
  const skip = (word: string) => {
    const found = isNext(word);
    if (found) place += 1;
    return found;
  };
  const take = () => {
    const token = tokens[place];
    if (!token) throw new Refusal(400, `The filter "${text}" is not complete.`);
    place += 1;
    return token.text;
  };

  function condition(): Filter {
    // NOT takes just the next condition: `NOT a=1 AND b=2` means `(NOT a=1) AND b=2`.
    if (skip('NOT')) {
      const inner = condition();
      return (hit) => !inner(hit);
    }
    if (skip('(')) {
      const inner = anyOf();
      if (!skip(')')) throw new Refusal(400, `The filter "${text}" lacks a bracket.`);
      return inner;
    }
    const field = take();
    const sign = take();
    const value = take();
    if (sign === ':') {
      // Both ends belong to the range. A missing field becomes NaN, which lies in no range.
      if (skip('TO')) {
        const last = Number(take());
        return (hit) => Number(hit[field]) >= Number(value) && Number(hit[field]) <= last;
      }
      // A field that holds a list matches when one of its entries equals the value as text.
      return (hit) => [hit[field]].flat().some((each) => String(each) === value);
    }
    const compare = comparisons[sign];
    const number = Number(value);
    if (!compare || Number.isNaN(number)) throw new Refusal(400, `The filter "${text}" cannot be read.`);
    // A field that is missing or no number fails every comparison, even `!=`.
    return (hit) => typeof hit[field] === 'number' && compare(hit[field], number);
  }

  function allOf(): Filter {
    const parts = [condition()];
    while (skip('AND')) parts.push(condition());
    return (hit) => parts.every((part) => part(hit));
  }

  function anyOf(): Filter {
    const parts = [allOf()];
    while (skip('OR')) parts.push(allOf());
    return (hit) => parts.some((part) => part(hit));
  }

  if (tokens.length === 0) return () => true;
  const filter = anyOf();
  // Tokens left over, as in `a=1 b=2` or after a surplus closing bracket, make the filter
  // unreadable.
  if (place < tokens.length) throw new Refusal(400, `The filter "${text}" cannot be read.`);
  return filter;
}
