import type { Translate } from '../i18n/translation';
import { normalizeString } from './texts';

/** Words that French salons may not use, by the key of their text. */
export const WORDING_ERRORS = { pedicure: 'wording/pedicure' } as const;

type WordingError = keyof typeof WORDING_ERRORS;

const isReserved = (word: string): word is WordingError => Object.hasOwn(WORDING_ERRORS, word);

/** The first reserved word in a sentence, also when its letters are doubled or its accents missing. */
export function sentenceContainsOneOfTheseWords({
  sentence,
  countryCode,
  translate,
}: {
  readonly sentence?: string | null;
  readonly countryCode?: string | null;
  readonly translate: Translate;
}): WordingError | undefined {
  if (countryCode !== 'FR') return undefined;
  return Object.keys(WORDING_ERRORS)
    .filter(isReserved)
    .find((error) => {
      const letters = [...normalizeString(translate(WORDING_ERRORS[error]))];
      return new RegExp(letters.map((letter) => `${letter}+`).join('')).test(normalizeString(sentence ?? ''));
    });
}
