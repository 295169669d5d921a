import { delay, put } from 'typed-redux-saga';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { authStatusChanged, currentUserId } from '../auth/state';
import { businessHasLoaded, changeBusiness } from '../core/business/actions';
import { currentBusiness } from '../core/business/selectors';
import { currentBusinessChanged, currentBusinessId } from '../core/globalUI/state';
import { guarded } from '../core/guarded';
import type { Action } from '../core/store/action';
import { followBusiness } from './businessTasks';
import { startStore } from './store.fake';

vi.mock('../core/environment', () => ({ env: {} }));

const seen: string[] = [];

/** Runs for as long as its salon is open, and tells when it begins and ends. */
function* work({ name }: { name: string }) {
  seen.push(`+${name}`);
  try {
    yield* delay(2 ** 31 - 1);
  } finally {
    seen.push(`-${name}`);
  }
}

function* follow() {
  yield* followBusiness((state) => {
    const id = currentBusinessId(state);
    const name = `${id}${currentBusiness(state)?.modules?.pos ? ' with register' : ''}`;
    return id ? { context: { name }, tasks: [work], key: name } : undefined;
  });
}

beforeEach(() => {
  seen.length = 0;
});

const open = (businessId: string | null) => currentBusinessChanged({ businessId });
const load = (id: string, pos = false) => businessHasLoaded({ id, business: { modules: { pos } } });

it.each<[string, readonly Action[], string[]]>([
  ['go on through changes of its record', [load('a'), load('a')], ['+a']],
  ['start anew when the register comes or goes', [load('a'), load('a', true)], ['+a', '-a', '+a with register']],
  ['go on when the same professional is reported again', [load('a'), authStatusChanged({ uid: 'lea' })], ['+a']],
  ['end with the sign-in', [load('a'), authStatusChanged({})], ['+a', '-a']],
  ['end when the salon is left', [load('a'), changeBusiness(), open(null)], ['+a', '-a']],
  ['start anew when the same salon is opened again', [load('a'), open('a'), load('a')], ['+a', '-a', '+a']],
  ['give way to those of another one', [load('a'), open('b'), load('b')], ['+a', '-a', '+b']],
  ['are none without a salon', [open(null), load('a')], []],
])('the tasks of a salon %s', (_, actions, expected) => {
  const { dispatch, stop } = startStore(follow);
  dispatch(open('a'));
  for (const action of actions) dispatch(action);
  expect(seen).toEqual(expected);
  stop();
});

afterEach(() => {
  vi.useRealTimers();
});

it('a task that fails starts again, and the others never notice', async () => {
  vi.useFakeTimers();
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  let attempts = 0;
  function* flawed(name: string) {
    attempts += 1;
    if (attempts < 3) throw new Error('A flaw');
    yield* put(authStatusChanged({ uid: name }));
  }
  const { getState, stop } = startStore(
    () => guarded(flawed, 'lea'),
    () => guarded(work, { name: 'other' }),
  );
  await vi.advanceTimersByTimeAsync(5000);
  expect(attempts).toBe(3);
  expect(error).toHaveBeenCalledTimes(2);
  expect(currentUserId(getState())).toBe('lea');
  expect(seen).toEqual(['+other']);
  stop();
});
