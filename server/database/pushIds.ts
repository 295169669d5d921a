import { randomInt } from 'node:crypto';

/** In the order of character codes, so that later ids sort behind earlier ones. */
export const digits = '-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz';

let lastTime = 0;
let tail: number[] = [];

/** A new key that sorts behind all earlier ones: the time in 8 digits, then 12 random ones, counted up within a millisecond. */
export function pushId(): string {
  const now = Math.max(Date.now(), lastTime);
  if (now !== lastTime) tail = Array.from({ length: 12 }, () => randomInt(64));
  else {
    let place = 11;
    while (place > 0 && tail[place] === 63) tail[place--] = 0;
    tail[place] = ((tail[place] ?? 0) + 1) % 64;
  }
  lastTime = now;
  const time = Array.from({ length: 8 }, (_, place) => Math.floor(now / 64 ** (7 - place)) % 64);
  return [...time, ...tail].map((digit) => digits[digit]).join('');
}

/** When a key was made; undefined for keys that were made in another way. */
export function timeOfPushId(id: string): number | undefined {
  if (!/^-[\w-]{19}$/.test(id)) return undefined;
  return [...id.slice(0, 8)].reduce((time, digit) => time * 64 + digits.indexOf(digit), 0);
}
