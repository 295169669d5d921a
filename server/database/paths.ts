/** A place in the tree: its keys from the top down. The root is the empty path. */
export type Path = readonly string[];

/** Something from outside that the tree cannot hold. The message is safe to show to the sender. */
export class InvalidData extends Error {}

const maximumDepth = 32;
/** Of a key, and of all keys on the way to a place together: what the storage can find again. */
const maximumBytes = 768;

// Control characters, the characters that have a meaning in queries and rules, and halves of a surrogate pair.
// biome-ignore lint/suspicious/noControlCharactersInRegex: these are the characters to refuse
const refusedInKeys = /[\u0000-\u001f\u007f.#$[\]/]|\p{Surrogate}/u;

export function checkKey(key: string): string {
  if (key === '' || key === '__proto__' || refusedInKeys.test(key) || Buffer.byteLength(key) > maximumBytes) {
    throw new InvalidData(`The key ${JSON.stringify(key.slice(0, 80))} is not allowed`);
  }
  return key;
}

export function checkPath(path: Path): Path {
  if (path.length > maximumDepth) throw new InvalidData(`A path has ${maximumDepth} keys at most`);
  if (Buffer.byteLength(path.join('/')) > maximumBytes)
    throw new InvalidData(`A path has ${maximumBytes} bytes at most`);
  return path;
}

export function parsePath(text: string): Path {
  const from = text.startsWith('/') ? 1 : 0;
  const to = text.length > from && text.endsWith('/') ? text.length - 1 : text.length;
  if (from === to) return [];
  return checkPath(text.slice(from, to).split('/')).map(checkKey);
}

export function isAtOrBelow(path: Path, ancestor: Path): boolean {
  return path.length >= ancestor.length && ancestor.every((key, index) => key === path[index]);
}

export const firstOfKeys = '[MIN_NAME]';
export const lastOfKeys = '[MAX_NAME]';

/** The whole number that a key stands for, if it fits in 32 bits: such keys come first, in the order of numbers. */
function wholeNumber(key: string): number | undefined {
  const first = key.charCodeAt(key.charCodeAt(0) === 45 ? 1 : 0);
  if (!(first >= 48 && first <= 57) || !/^-?0*\d{1,10}$/.test(key)) return undefined;
  const number = Number(key);
  return number >= -2147483648 && number <= 2147483647 ? number : undefined;
}

export function compareKeys(a: string, b: string): number {
  if (a === b) return 0;
  if (a === firstOfKeys || b === lastOfKeys) return -1;
  if (b === firstOfKeys || a === lastOfKeys) return 1;
  const numberA = wholeNumber(a);
  const numberB = wholeNumber(b);
  if (numberA !== undefined && numberB !== undefined) return numberA - numberB || a.length - b.length;
  if (numberA !== undefined) return -1;
  if (numberB !== undefined) return 1;
  return a < b ? -1 : 1;
}
