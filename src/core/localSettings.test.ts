import { runSaga } from 'redux-saga';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { encodeBase64 } from '../platform/identifiers';
import * as settings from './localSettings';

const { kept, information } = vi.hoisted(() => ({
  kept: new Map<string, string>(),
  information: { version: '11.0.1', device: '' },
}));

vi.mock('./environment', () => ({
  env: { localStoragePrefix: '@_Brivane_LAB', localStorageAuthenticatedPrefix: '@Brivane_LAB' },
}));
vi.mock('./deviceInformation', () => ({ deviceInfo: information }));
vi.mock('../platform/BVSign', () => ({ BVSign: { sign: async (text: string) => `signed ${text}` } }));
vi.mock('../platform/storage', () => ({
  storage: {
    get: async (key: string) => kept.get(key) ?? null,
    set: async (key: string, value: string) => void kept.set(key, value),
    replace: async (key: string, held: string | null, values: Record<string, string>) => {
      const isSame = (kept.get(key) ?? null) === held;
      if (isSame) for (const [each, value] of Object.entries(values)) kept.set(each, value);
      return isSame;
    },
    keys: async () => [...kept.keys()],
    removeMany: async (keys: string[]) => void keys.map((key) => kept.delete(key)),
  },
}));

beforeEach(() => kept.clear());

/** The result of a task and the actions that it has put. */
async function run(task: () => Generator) {
  const actions: { type: string; payload: unknown }[] = [];
  const dispatch = (action: { type: string; payload: unknown }) => actions.push(action);
  const result: unknown = await runSaga({ dispatch }, task).toPromise();
  return { result, actions: actions.map(({ type, payload }) => [type, payload]) };
}

test('a sign-out forgets what belongs to the professional and nothing else', async () => {
  const salon = { businessId: 'salon' };
  await settings.setDefaultBusiness(salon);
  await settings.setIntervals({ intervals: 15 });
  await settings.setLastVisitedCalendars({ ...salon, calendarIds: ['a', 'b'] });
  await settings.setWeekCalendarMode({ hasWeekCalendarMode: true });
  await settings.setLocalLanguage('nl');
  await settings.setPendingReceiptTPE({ ...salon, saleId: 'a', pendingReceiptTPE: { total: 100 } });
  expect(await settings.getLastVisitedCalendars(salon)).toEqual(['a', 'b']);
  expect(await settings.getWeekCalendarMode()).toBe(true);

  await settings.clearLocalSettings();
  expect([...kept.keys()]).toEqual(['@_Brivane_LAB:language', '@_Brivane_LAB:pendingReceiptTPE:salon:a']);
  expect(await settings.getPendingReceiptsTPE(salon)).toEqual({ a: { total: 100 } });
  expect(await settings.getLastVisitedCalendars(salon)).toBeNull();
  expect(await settings.getWeekCalendarMode()).toBe(false);
});

test('the list of unsent writes tells when its signature is missing or wrong, and is given all the same', async () => {
  const actions = async () => (await run(settings.checkOfflineSafe)).actions;
  expect(await actions()).toEqual([['OFFLINE_SAFE_SIGNATURE_MISSING', {}]]);
  await settings.changeOfflineSafe((list) => [...list, { a: 1 }]);
  expect(await actions()).toEqual([]);
  kept.set('@_Brivane_LAB:offlineSafe', '[{"a":2}]');
  expect(await actions()).toEqual([['OFFLINE_SAFE_SIGNATURE_MISMATCH', {}]]);
  expect(await settings.readOfflineSafe()).toEqual([{ a: 2 }]);
});

describe('the origin of this installation', () => {
  const session = '@_Brivane_LAB:session';

  test('is made once, also when its record cannot be read', async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    kept.set(session, 'no record');
    const first = await run(settings.getOrigin);
    expect(first.actions).toEqual([['DEVICE_ORIGIN_CREATION', {}]]);
    expect(await run(settings.getOrigin)).toEqual({ result: first.result, actions: [] });
  });

  test.each([
    ['11.0.1', '11.0.2', false],
    ['11.4.2', '12.0.0', true],
    ['11.0.9', '11.1.0', false],
    ['11.1.0', '11.0.9', false],
    ['11.0.1', '11.0.1', undefined],
    ['unknown', '11.0.1', undefined],
    [10, '11.0.1', undefined],
  ])('tells of the update from %s to %s', async (version, running, isMajor) => {
    information.version = running;
    kept.set(session, encodeBase64(JSON.stringify({ origin: 'here', at: 0, version })));
    const { result, actions } = await run(settings.getOrigin);
    expect(result).toBe('here');
    expect(actions).toEqual(isMajor === undefined ? [] : [['APP_WAS_UPDATED', { isMajor }]]);
  });
});
