import { expect, it } from 'vitest';
import { parseDeepLink } from './returnLink';

it.each([
  ['https://salon.example/#connect/ac_1/b1', { code: 'ac_1', state: 'b1' }],
  ['https://salon.example/#connect/ac_1/b1/more', { code: 'ac_1', state: 'b1' }],
  ['https://salon.example/#connect/ac_1', undefined],
  ['https://salon.example/#story/Tag', undefined],
])('reads the way back from the registration in %s', (url, link) => expect(parseDeepLink(url)).toEqual(link));
