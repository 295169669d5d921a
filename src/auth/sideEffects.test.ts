/*
 * Runs the sign-in tasks in a store against the fake back end, with a fake clock, and looks at the
 * state they lead to. A test prepares `server`, sends actions with `follow` and compares
 * `outcome()` with what `opened` or `refused` describe. Data goes round in a circle: a task calls
 * a fake operation, which later raises an event, and `server.raise` dispatches that event into the
 * store of the running test. Since `server` is shared, it is emptied and filled again before each
 * test.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { changeBusiness, userSelectBusiness } from '../core/business/actions';
import type { LoadedBusiness } from '../core/business/records';
import { appHasLoaded, currentBusinessId, presenceStatusChanged } from '../core/globalUI/state';
import { salonCodeComesFrom } from '../core/salonCode';
import type { Action } from '../core/store/action';
import * as salonCode from '../shell/salon';
import { startStore } from '../shell/store.fake';
import { server } from './backEnd.fake';
import { authSideEffects } from './sideEffects';
import {
  authStatusChanged,
  currentUserId,
  firebaseAuthTimedOut,
  userConfirmedPassword,
  userRequestedAuth,
  userRequestedUnauth,
  userRetriedLoading,
} from './state';

/**
 * Never settles, for an operation that gives no answer. Only a time limit or a cancellation gets a
 * task past it.
 */
const NEVER = new Promise<never>(() => {});

vi.mock('../core/environment', () => ({ env: {}, waitEnvToBeDefined: async () => 'LAB' }));
// One fake takes the place of five modules. They all get the same instance, so what a test changes
// in `server` is what the tasks meet.
vi.mock('../core/localSettings', () => import('./backEnd.fake'));
vi.mock('../data/accounts', () => import('./backEnd.fake'));
vi.mock('../data/database', () => import('./backEnd.fake'));
vi.mock('../data/functions', () => import('./backEnd.fake'));
vi.mock('../data/monitors', () => import('./backEnd.fake'));

/**
 * Gives a function, so that the rejected promise comes into being only when the operation is
 * called.
 */
const fails = (message: string) => () => Promise.reject(new Error(message));

let store: ReturnType<typeof startStore>;

const salon = (id: string, business: LoadedBusiness = {}) => {
  server.nodes.set(`businesses/${id}`, business);
  // The name needs an entry of its own, because the fake looks up whole paths and not fields of a
  // record.
  server.nodes.set(`businesses/${id}/name`, business.name);
};
/**
 * The uid is also the address, and the password is the same for everybody. A second call for the
 * same uid replaces the profile, which is how a test takes salons away.
 */
const professional = (uid: string, ...businessIds: string[]) => {
  server.passwords.set(uid, 'secret');
  server.nodes.set(`pros/${uid}`, { email: uid, businesses: Object.fromEntries(businessIds.map((id) => [id, true])) });
};

beforeEach(() => {
  // The clock has to be replaced before the store starts, so that the time limits of the tasks run
  // on it.
  vi.useFakeTimers();
  // Where a salon is kept is asked with the global `fetch`, not with the database operation of the
  // same name.
  vi.stubGlobal('fetch', async () => Response.json({ shardName: 'DEFAULT' }));
  for (const level of ['warn', 'error', 'log'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  for (const kept of [server.passwords, server.invited, server.nodes, server.broken]) kept.clear();
  // Emptied in place, since the fake goes on pushing to this same array.
  server.calls.length = 0;
  salon('a', { name: 'Salon A' });
  salon('b', { name: 'Salon B', modules: { pos: true } });
  professional('lea', 'a');
  professional('max', 'a', 'b');
  salonCodeComesFrom(async () => salonCode);
  store = startStore(authSideEffects);
  // Looks up `store` at the moment of the event, so a late event goes to the store that is current
  // then.
  server.raise = (type, payload) => store.dispatch({ type, payload });
  // The tasks wait for a connection before they load, so the tests begin with one.
  store.dispatch(presenceStatusChanged({ connected: true }));
});

afterEach(() => {
  store.stop();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * The arguments of each call of one operation, in order and without its name; empty if it was
 * never called.
 */
const callsOf = (operation: string) => server.calls.filter(([name]) => name === operation).map(([, ...args]) => args);

/** Dispatches the actions, each with a while for what follows from it. */
async function follow(...actions: readonly Action[]) {
  // One after another: 100 ms let the delayed events and their results arrive before the next
  // action, and stay far below the time limits that the tests wait for.
  for (const action of actions) {
    store.dispatch(action);
    await vi.advanceTimersByTimeAsync(100);
  }
}

/**
 * Signing in and setting up a profile both count as pending, so a test need not know which of them
 * is under way.
 */
const outcome = () => {
  const state = store.getState();
  const { lastError, authenticating, creatingProfile } = state.auth;
  return {
    error: lastError,
    isPending: authenticating || Boolean(creatingProfile),
    uid: currentUserId(state),
    business: currentBusinessId(state),
    hasLoaded: appHasLoaded(state),
  };
};
const opened = (uid: string, business: string) => ({ error: null, isPending: false, uid, business, hasLoaded: true });
/**
 * Whoever is refused is not left signed in either: the uid has to be gone along with the error.
 */
const refused = (error: string) => ({ error, isPending: false, uid: undefined, business: null, hasLoaded: false });

const signIn = (email = 'lea', password = 'secret') => userRequestedAuth({ email, password });
const signUp = { email: 'new', password: 'secret', passwordConfirmation: 'secret', acceptedCGV: true };

describe('a sign-in', () => {
  // Each row has a name, a preparation, the request and the outcome. An unknown address leads to
  // the creation of an account, which is why a plain sign-in can meet 'WEAK_PASSWORD'. Sign-ins
  // are dated in seconds and resets in milliseconds: 1000 becomes 1,000,000, so a reset at
  // 1,000,001 ends the sign-in and one at 1,000,000 does not. The row with two different passwords
  // also refuses the terms, which shows that the passwords are checked first.
  it.each<[string, () => void, Action, object]>([
    ['opens the only salon', () => {}, signIn(), opened('lea', 'a')],
    ['lets choose among several', () => {}, signIn('max'), { ...opened('max', ''), business: null, hasLoaded: false }],
    ['with a wrong password', () => {}, signIn('lea', 'wrong'), refused('WRONG_CREDENTIALS')],
    [
      'of an invited colleague creates the account',
      () => server.invited.set('new', { businesses: { a: true } }),
      userRequestedAuth(signUp),
      opened('new', 'a'),
    ],
    ['of an address that no salon knows', () => {}, signIn('new'), refused('USER_NOT_CREATED')],
    [
      'with a weak password',
      () => server.broken.set('createAccount', fails('WEAK_PASSWORD')),
      signIn('new'),
      refused('WEAK_PASSWORD'),
    ],
    [
      'without a network',
      () => server.broken.set('signIn', fails('NETWORK_ERROR')),
      signIn(),
      refused('NETWORK_ERROR'),
    ],
    [
      'after too many attempts',
      () => server.broken.set('signIn', fails('TOO_MANY_ATTEMPTS')),
      signIn(),
      refused('TOO_MANY_ATTEMPTS'),
    ],
    [
      'cut off while the account is set up',
      () => server.broken.set('callLambda', fails('Failed to fetch')),
      signIn('new'),
      refused('NETWORK_ERROR'),
    ],
    [
      'with two different passwords',
      () => {},
      userRequestedAuth({ ...signUp, passwordConfirmation: '____BLANK____', acceptedCGV: false }),
      refused('PASSWORD_CONFIRMATION_DOES_NOT_MATCH'),
    ],
    ['without the terms', () => {}, userRequestedAuth({ ...signUp, acceptedCGV: false }), refused('CGV_NOT_ACCEPTED')],
    [
      'older than the last reset of the password',
      () => server.nodes.set('pros_password_resets/lea', 1_000_001),
      signIn(),
      refused('PASSWORD_WAS_RESET'),
    ],
    [
      'made in the moment of the reset',
      () => server.nodes.set('pros_password_resets/lea', 1_000_000),
      signIn(),
      opened('lea', 'a'),
    ],
    ['without a profile', () => server.nodes.delete('pros/lea'), signIn(), refused('USER_NOT_CREATED')],
    ['without a salon', () => professional('lea'), signIn(), refused('USER_NOT_CREATED')],
    [
      'whose rights name other salons than the profile',
      () => server.nodes.set('pros_acls/lea', { businesses: { b: true } }),
      signIn(),
      opened('lea', 'b'),
    ],
    [
      'goes on without the token of the database',
      () => server.broken.set('signInWithToken', fails('refused')),
      signIn(),
      opened('lea', 'a'),
    ],
  ])('%s', async (_, prepare, request, expected) => {
    // Runs after the common set-up, so it can remove or replace what was stored there.
    prepare();
    await follow(request);
    expect(outcome()).toEqual(expected);
  });

  it('opens the salon on a device whose storage is full or broken', async () => {
    // The last two are storage keys, which the fake uses as names of operations.
    const remembered = [
      'getRegistration',
      'setLastAuthEmail',
      'getStaysSignedIn',
      'setStaysSignedIn',
      'calendar',
      'intervals',
    ];
    for (const operation of remembered) server.broken.set(operation, fails('QuotaExceededError'));
    // The first report names nobody, as on a device where no one is signed in.
    await follow(authStatusChanged(), signIn());
    expect(outcome()).toEqual(opened('lea', 'a'));
  });

  it('without an answer ends after a minute', async () => {
    server.broken.set('signIn', () => NEVER);
    await follow(signIn());
    // Still pending after the 100 ms of `follow`, so that it is the minute below that ends it.
    expect(outcome().isPending).toBe(true);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(store.types()).toContain(firebaseAuthTimedOut.type);
    expect(outcome()).toEqual(refused('NETWORK_ERROR'));
  });

  // The same silent operation is met at two points. A new account is refused altogether, while Léa
  // stays signed in and only her loading has failed.
  it.each([
    ['while the account is set up', signUp.email, refused('NETWORK_ERROR')],
    ['while the professional is loaded', 'lea', { ...refused(''), error: null, uid: 'lea' }],
  ])('without an answer %s ends too', async (_, email, expected) => {
    server.broken.set('callLambda', () => NEVER);
    await follow(signIn(email));
    await vi.advanceTimersByTimeAsync(30_000);
    expect(outcome()).toEqual(expected);
    // Undefined for the refused account, which has no uid, and an empty record for Léa: a failed
    // loading without a salon.
    expect(store.getState().auth.failedLoading).toEqual(expected.uid && {});
  });

  it('ends when nothing tells whether the password was reset', async () => {
    // This is the database read of the fake, which is asked for the time of the last reset.
    server.broken.set('fetch', () => NEVER);
    await follow(signIn());
    await vi.advanceTimersByTimeAsync(15_000);
    expect(outcome()).toEqual(refused('NETWORK_ERROR'));
  });

  it('never sends an empty field', async () => {
    await follow(signIn('', ''));
    // Both empty fields arrive as an underscore.
    expect(callsOf('signIn')).toEqual([['_', '_']]);
  });

  it('offers the salons that have a name', async () => {
    // The third salon has no stored name and is left out. The others keep the order of the
    // profile, b before a.
    professional('max', 'b', 'a', 'nameless');
    await follow(signIn('max'));
    expect(store.getState().auth.availableBusinessName).toEqual([
      { businessId: 'b', businessName: 'Salon B' },
      { businessId: 'a', businessName: 'Salon A' },
    ]);
  });
});

describe('a professional who is signed in already', () => {
  it('waits without a connection, and is loaded when it comes', async () => {
    await follow(presenceStatusChanged({ connected: false }), authStatusChanged({ uid: 'lea' }));
    // Ten minutes are far beyond the time limits, which must not count while there is no
    // connection.
    await vi.advanceTimersByTimeAsync(600_000);
    expect(outcome()).toMatchObject({ uid: 'lea', business: null });
    await follow(presenceStatusChanged({ connected: true }));
    expect(outcome()).toEqual(opened('lea', 'a'));
  });

  it('is loaded once more when the connection was lost meanwhile', async () => {
    // The connection goes in the middle of the call, and then the call fails. No retry is
    // requested below: the return of the connection has to be enough.
    server.broken.set('fetchPro', async () => {
      store.dispatch(presenceStatusChanged({ connected: false }));
      throw new Error('No connection');
    });
    await follow(authStatusChanged({ uid: 'lea' }));
    server.broken.clear();
    await follow(presenceStatusChanged({ connected: true }));
    expect(outcome()).toEqual(opened('lea', 'a'));
  });

  it('is loaded also when the report came before the tasks began', async () => {
    // With the tasks stopped, the report changes only the state. When they run again, they have to
    // find the uid there.
    store.stop();
    await follow(authStatusChanged({ uid: 'lea' }));
    expect(outcome().hasLoaded).toBe(false);
    store.run(authSideEffects);
    await vi.advanceTimersByTimeAsync(100);
    expect(outcome()).toEqual(opened('lea', 'a'));
    // A single call shows that the professional is not loaded twice.
    expect(callsOf('monitorPro')).toEqual([['lea', false]]);
  });

  it('can try again when the loading failed', async () => {
    server.broken.set('fetchPro', fails('No connection'));
    await follow(authStatusChanged({ uid: 'lea' }));
    // No salon is named here, since it was the professional who could not be loaded.
    expect(store.getState().auth.failedLoading).toEqual({});
    server.broken.clear();
    await follow(userRetriedLoading());
    expect(outcome()).toEqual(opened('lea', 'a'));
  });

  it('keeps the salon that is open when the accounts report again', async () => {
    await follow(signIn('max'), userSelectBusiness('b'), authStatusChanged({ uid: 'max' }));
    expect(outcome()).toEqual(opened('max', 'b'));
    // Only one call: the second report did not open the salon again.
    expect(callsOf('monitorBusiness')).toEqual([['b']]);
  });

  it('keeps the salon that is being opened', async () => {
    server.broken.set('monitorBusinessCustomers', () => NEVER);
    await follow(signIn('max'), userSelectBusiness('b'));
    // This helps later calls only; the one that hangs goes on hanging. The next report must still
    // lead to salon b and not back to the choice between two.
    server.broken.clear();
    await follow(authStatusChanged({ uid: 'max' }));
    expect(outcome()).toEqual(opened('max', 'b'));
  });

  it('is signed out when the profile is removed', async () => {
    // An empty profile is still a profile. Only an event without `pro` means that it was removed.
    await follow(signIn(), { type: 'PRO_HAS_CHANGED', payload: { pro: {} } });
    expect(outcome()).toEqual(opened('lea', 'a'));
    await follow({ type: 'PRO_HAS_CHANGED', payload: {} });
    expect(outcome()).toEqual(refused('USER_NOT_CREATED'));
  });

  it('is told when the accounts have ended the sign-in, also while the tablet was off', async () => {
    // A report without a uid that nobody asked for means that the sign-in was ended from outside.
    await follow(signIn(), authStatusChanged({}));
    expect(outcome()).toEqual(refused('SIGN_IN_HAS_ENDED'));

    await follow(signIn());
    // The report comes while no task listens, so the restarted tasks must conclude from the state
    // that the sign-in has ended.
    store.stop();
    await follow(authStatusChanged({}));
    store.run(authSideEffects);
    await vi.advanceTimersByTimeAsync(100);
    expect(outcome()).toEqual(refused('SIGN_IN_HAS_ENDED'));

    // After a requested sign-out the same report is expected and leaves no error.
    await follow(signIn(), userRequestedUnauth());
    expect(outcome()).toEqual({ ...refused(''), error: null });
  });

  it('types the password again after a reset elsewhere', async () => {
    const reset = (uid: string, passwordResetCheckpoint?: number) => ({
      type: 'USER_PASSWORD_WAS_RESET',
      payload: { uid, passwordResetCheckpoint },
    });
    const prompt = () => store.getState().auth.passwordConfirmation;
    // None of the three resets asks for the password: one is another person's, one has no time,
    // and one lies at 999,999, just before the sign-in at 1,000,000.
    await follow(signIn(), reset('max', 2_000_000), reset('lea'), reset('lea', 999_999));
    expect(prompt()).toEqual({});
    await follow(reset('lea', 2_000_000), userConfirmedPassword('wrong'));
    expect(prompt()).toEqual({ required: true, pending: false, error: true });
    // A check that cannot be made shows as an error as well, and the prompt stays until a password
    // is confirmed.
    server.broken.set('confirmPassword', fails('NETWORK_ERROR'));
    await follow(userConfirmedPassword('secret'));
    expect(prompt().error).toBe(true);
    server.broken.clear();
    await follow(userConfirmedPassword('secret'));
    expect(prompt()).toEqual({});
  });
});

describe('opening a salon', () => {
  // Max has two salons, so none is open until a test chooses one. The promise is returned so that
  // the sign-in is over before the test begins.
  beforeEach(() => follow(signIn('max')));

  it('that fails half-way can be tried again', async () => {
    server.broken.set('monitorBusinessCustomers', fails('Refused'));
    await follow(userSelectBusiness('b'));
    // The salon's id is kept with the failure, unlike when the professional fails to load.
    expect(store.getState().auth.failedLoading).toEqual({ businessId: 'b' });
    server.broken.clear();
    await follow(userSelectBusiness('b'));
    expect(outcome()).toEqual(opened('max', 'b'));
  });

  it('that has no record fails, not counting the time without a connection', async () => {
    // The call to watch the salon still succeeds, but the event with its record never comes.
    server.nodes.delete('businesses/b');
    await follow(userSelectBusiness('b'), presenceStatusChanged({ connected: false }));
    await vi.advanceTimersByTimeAsync(600_000);
    await follow(presenceStatusChanged({ connected: true }));
    // Ten minutes have passed offline without a failure; the 30 seconds below begin to count only
    // with the connection.
    expect(store.getState().auth.failedLoading).toBeUndefined();
    await vi.advanceTimersByTimeAsync(30_000);
    expect(store.getState().auth.failedLoading).toEqual({ businessId: 'b' });
  });

  it('waits for a connection before it asks where the salon is kept', async () => {
    const ask = vi.fn(async () => Response.json({ shardName: 'second' }));
    vi.stubGlobal('fetch', ask);
    await follow(presenceStatusChanged({ connected: false }), userSelectBusiness('b'));
    expect(ask).not.toHaveBeenCalled();
    await follow(presenceStatusChanged({ connected: true }));
    expect(outcome()).toEqual(opened('max', 'b'));
    // The name from the answer is handed to the database, and only once.
    expect(callsOf('setCurrentDatabase')).toEqual([['second']]);
  });

  it('ends when nothing tells where the salon is kept', async () => {
    vi.stubGlobal('fetch', () => NEVER);
    await follow(userSelectBusiness('b'));
    await vi.advanceTimersByTimeAsync(30_000);
    expect(store.getState().auth.failedLoading).toEqual({ businessId: 'b' });
  });

  it('ends with the sign-out', async () => {
    // Fails five seconds after it was called, when the professional has long signed out. The
    // failure must then no longer reach the state.
    server.broken.set('monitorBusinessCustomers', () => new Promise((_, reject) => setTimeout(reject, 5000)));
    await follow(userSelectBusiness('b'), userRequestedUnauth());
    await vi.advanceTimersByTimeAsync(10_000);
    expect(outcome()).toEqual({ ...refused(''), error: null });
    expect(store.getState().auth.failedLoading).toBeUndefined();
  });

  it('gives way to the one that is chosen next, however late its place is known', async () => {
    // The place of salon a is known after 1000 ms, that of b after 10. As `follow` waits only 100
    // ms, b is chosen while a is still unanswered.
    vi.stubGlobal('fetch', async (address: string) => {
      const isFirst = address.endsWith('=a');
      await new Promise((resolve) => setTimeout(resolve, isFirst ? 1000 : 10));
      return Response.json({ shardName: isFirst ? 'first' : 'second' });
    });
    await follow(userSelectBusiness('a'), userSelectBusiness('b'));
    // Long enough for the late answer about a to arrive, which must not switch the database.
    await vi.advanceTimersByTimeAsync(2000);
    expect(outcome()).toEqual(opened('max', 'b'));
    expect(callsOf('setCurrentDatabase')).toEqual([['second']]);
  });
});

describe('leaving', () => {
  // Names only the fields that matter here; others in the entry are ignored.
  const closed = expect.objectContaining({ code: 40, userId: 'max', origin: 'tablet' });
  const journal = ['business_pos_technical_events/b/id', closed];

  // Changing the salon keeps the professional signed in, signing out does not. Both must write the
  // same closing entry.
  it.each([
    ['for another salon', changeBusiness(), 'max'],
    ['by signing out', userRequestedUnauth(), undefined],
  ])('a salon with the register %s closes its session', async (_, leaving, uid) => {
    await follow(signIn('max'), userSelectBusiness('b'), leaving);
    // Exactly one write: opening the salon adds none.
    expect(callsOf('write')).toEqual([journal]);
    expect(outcome()).toMatchObject({ uid, business: null, hasLoaded: false });
  });

  it('a salon without it writes nothing', async () => {
    // Léa's salon was stored without the `pos` module.
    await follow(signIn(), userRequestedUnauth());
    expect(callsOf('write')).toEqual([]);
  });

  it.each([
    ['fails', fails('The disk is full.')],
    ['never ends', () => NEVER],
  ])('reaches its end though the last write %s', async (_, last) => {
    await follow(signIn('max'), userSelectBusiness('b'));
    // Clearing the local settings fails too, so two steps of the sign-out are broken at once.
    server.broken.set('write', last).set('clearLocalSettings', fails('The storage is broken.'));
    await follow(userRequestedUnauth());
    // The sign-out gives a silent write no more than these three seconds.
    await vi.advanceTimersByTimeAsync(3000);
    expect(outcome()).toMatchObject({ uid: undefined, hasLoaded: false });
    server.broken.clear();
    // Signing in again shows that the broken sign-out left nothing behind that blocks the tasks.
    await follow(signIn());
    expect(outcome()).toEqual(opened('lea', 'a'));
  });
});
