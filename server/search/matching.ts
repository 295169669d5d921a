import { digitsOf } from '../../src/helpers/texts';

/** Lower case without accents, as people type when they are in a hurry. */
export function fold(text: string): string {
  return text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{Mn}+/gu, '')
    .replace(/ß/g, 'ss')
    .replace(/œ/g, 'oe')
    .replace(/æ/g, 'ae')
    .replace(/ø/g, 'o')
    .replace(/ł/g, 'l');
}

export const wordsOf = (text: string): string[] => fold(text).match(/[\p{L}\p{N}]+/gu) ?? [];

/** Words this short are meant as they are typed. */
const shortestForgiven = 4;

/**
 * Whether one wrong, missing, superfluous or swapped letter turns `typed` into `word`, or into its beginning when
 * `isBeginning` is set.
 */
function isOneErrorAway(typed: string, word: string, isBeginning: boolean): boolean {
  if (word.length < typed.length - 1 || (!isBeginning && word.length > typed.length + 1)) return false;
  let same = 0;
  while (same < typed.length && typed[same] === word[same]) same += 1;
  if (same === typed.length) return true;
  const agrees = (fromTyped: number, fromWord: number) => {
    const rest = typed.slice(fromTyped);
    return isBeginning ? word.startsWith(rest, fromWord) : word.slice(fromWord) === rest;
  };
  return (
    agrees(same + 1, same + 1) ||
    agrees(same, same + 1) ||
    agrees(same + 1, same) ||
    (typed[same] === word[same + 1] && typed[same + 1] === word[same] && agrees(same + 2, same + 2))
  );
}

/** How well a word meets a typed one: 0 the same, 1 its beginning, 2 with one error, nothing when it doesn't. */
export function distance(typed: string, word: string, isLast: boolean): number | undefined {
  if (word === typed) return 0;
  if (isLast && word.startsWith(typed)) return 1;
  if (typed.length < shortestForgiven || /^\d+$/.test(typed)) return undefined;
  return isOneErrorAway(typed, word, isLast) ? 2 : undefined;
}

/** Whether the digits that somebody typed occur in a phone number, with or without its calling code. */
export function phoneHas(phone: string, typed: string): boolean {
  if (phone.includes(typed)) return true;
  if (typed.startsWith('00')) return phone.startsWith(typed.slice(2));
  // "06 12" is "+33 6 12": the zero stands for a calling code of one to three digits.
  const place = typed.startsWith('0') && typed.length > 1 ? phone.indexOf(typed.slice(1), 1) : -1;
  return place >= 1 && place <= 3;
}

export interface Query {
  words: string[];
  /** The digits of a phone number or of a part of it. */
  digits: string;
}

export function readQuery(text: string): Query {
  const digits = digitsOf(text.match(/\d[\d\s.()/-]*/)?.[0] ?? '');
  return { words: wordsOf(text), digits: digits.length > 1 ? digits : '' };
}
