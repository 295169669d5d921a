import { expect, it, vi } from 'vitest';
import { finishedRegistration } from './registrationLink';

vi.mock('./localSettings', () => ({ getRegistration: async () => 'b1' }));

it.each([
  ['the way back', '#connect/ac_1/b1', { code: 'ac_1', state: 'b1' }],
  ['more than it needs', '#connect/ac_1/b1/more', { code: 'ac_1', state: 'b1' }],
  ['another salon', '#connect/ac_1/b2', undefined],
  ['no code', '#connect/b1', undefined],
  ['something else', '#story/Tag', undefined],
])('reads %s in a link', async (_, link, finished) =>
  expect(await finishedRegistration({ url: `https://salon.example/${link}` })).toEqual(finished),
);
