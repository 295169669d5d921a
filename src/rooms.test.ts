import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { expect, test } from 'vitest';

/** From the top down. A room takes code only from its own floor or from below; of several names the longest counts. */
const FLOORS = [
  ['shell', 'gallery', 'index'],
  ['customers/file', 'statistics'],
  ['accounting', 'vouchers/admin', 'vouchers/sold', 'campaigns', 'staff/reports', 'onlinePayment', 'onlineShop'],
  ['agenda', 'calendar/admin', 'staff/timeClocks'],
  ['staff', 'settings', 'reviews', 'notifications'],
  ['pos'],
  ['calendar', 'onlinePayment/charges', 'onlinePayment/useCharge', 'onlinePayment/account', 'onlineShop/orders'],
  ['customers'],
  ['vouchers'],
  ['catalogue'],
  ['reports'],
  ['auth'],
  ['data', 'components', 'core', 'i18n', 'helpers', 'platform'],
];

const ROOT = import.meta.dirname;

const heights = new Map(FLOORS.flatMap((rooms, index) => rooms.map((room) => [room, FLOORS.length - index] as const)));

/** The floor of a file, named from here without its ending. */
function floorOf(file: string): number {
  const parts = file.replace(/\.\w+$/, '').split('/');
  for (let length = parts.length; length > 0; length -= 1) {
    const height = heights.get(parts.slice(0, length).join('/'));
    if (height) return height;
  }
  throw new Error(`src/${file} stands on no floor: give its room a place in the list.`);
}

const IMPORT = /^(?:import|export)\s+(?!type\b)((?:[^;']*?)\bfrom\s+)?'(\.[^']+)'/gm;
const ONLY_TYPES = /^\{(?:\s*type\s+[\w\s]+,?)+\s*\}\s*from/;

/** What a file takes as code, not as types or by loading it later. */
const takenBy = (file: string): string[] =>
  [...readFileSync(join(ROOT, file), 'utf8').matchAll(IMPORT)]
    .filter(([, names]) => !names || !ONLY_TYPES.test(names))
    .map(([, , path]) => relative(ROOT, join(ROOT, dirname(file), path ?? '')))
    .filter((taken) => !taken.startsWith('..'));

test('every room takes code only from its own floor or from below', () => {
  const files = readdirSync(ROOT, { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.(test|fake|d)\.\w+$/.test(file) && file !== 'rooms.test.ts')
    .map((file) => file.replaceAll('\\', '/'));
  const upwards = files.flatMap((file) =>
    takenBy(file)
      .filter((taken) => floorOf(taken) > floorOf(file))
      .map((taken) => `src/${file} takes src/${taken} from a higher floor`),
  );
  expect(upwards).toEqual([]);
});
