import { digits } from '../database/pushIds';

const ACCOUNT_LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

/** Chance that always falls the same way for the same seed, so that every demo salon is the same one. */
export interface Dice {
  /** A fraction from 0 up to, not including, 1. */
  roll(): number;
  /** A whole number, both ends included. */
  between(least: number, most: number): number;
  happens(probability: number): boolean;
  pick<T>(items: readonly T[]): T;
  /** A key like those that the database gives out: they sort by the time at which they were made. */
  pushId(time: number): string;
  /** The id of an account, which never looks like a key of the database. */
  accountId(): string;
}

export function dice(seed: string): Dice {
  let state = 0;
  for (const letter of seed) state = (Math.imul(state, 31) + letter.charCodeAt(0)) | 0;

  function roll(): number {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  }

  function letters(alphabet: string, count: number): string {
    let text = '';
    for (let position = 0; position < count; position += 1)
      text += alphabet.charAt(Math.floor(roll() * alphabet.length));
    return text;
  }

  return {
    roll,
    between: (least, most) => least + Math.floor(roll() * (most - least + 1)),
    happens: (probability) => roll() < probability,
    pick(items) {
      const item = items[Math.floor(roll() * items.length)];
      if (item === undefined) throw new RangeError('There is nothing to pick from');
      return item;
    },
    pushId(time) {
      let rest = Math.floor(time);
      let id = '';
      for (let position = 0; position < 8; position += 1) {
        id = digits.charAt(rest % 64) + id;
        rest = Math.floor(rest / 64);
      }
      return id + letters(digits, 12);
    },
    accountId: () => letters(ACCOUNT_LETTERS, 28),
  };
}
