/** Without accents and in lower case, for comparing. */
export const normalizeString = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase();

/**
 * Everything but 0 to 9 goes, a leading plus sign included.
 */
export const digitsOf = (text: string): string => text.replace(/\D/g, '');

/** A code as people read it aloud: 12 34 56 78. */
export const inPairs = (code: string | number): string => String(code).replace(/..(?=.)/g, '$& ');

/**
 * An empty text stays empty, because `slice` never gives undefined.
 */
export const capitalize = (text: string, lowerRest = false): string => {
  const rest = text.slice(1);
  return text.slice(0, 1).toUpperCase() + (lowerRest ? rest.toLowerCase() : rest);
};

/**
 * Splitting at single blanks keeps runs of blanks as they were.
 */
export const capitalizeWords = (text: string): string =>
  text
    .split(' ')
    .map((word) => capitalize(word))
    .join(' ');

/**
 * A text without letters, such as "12", passes, since upper case leaves it unchanged.
 */
export const isAllCaps = (text?: string | null): boolean => Boolean(text) && text === text?.toUpperCase();
