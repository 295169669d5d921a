/*
 * Plays the write path of the application against a simulated tablet and server, and compares what
 * the server ends up with to what was promised to the caller. A Surroundings object holds what
 * survives a run; open() loads the modules anew on top of it, so opening twice on the same object
 * stands for closing and restarting the page. Writes travel through the mocked worker to carryOut,
 * which changes the Surroundings and reports back through tell. A limited number of steps freezes
 * a run midway, and the next run must then cope with whatever was left.
 */
import { DateTime } from 'luxon';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { FromWorker, Stored, ToWorker, WriteMark } from '../platform/firebase/protocol';

const UID = 'ada';

/** What outlasts a run of the application: the storage of the tablet, and the server. */
class Surroundings {
  readonly storage = new Map<string, string>();
  /**
   * Keyed by full path and never merged: a write to receipts/one/status leaves the value under
   * receipts/one as it was.
   */
  readonly values = new Map<string, Stored>();
  /** Every change of a value, in the order in which the server made them. */
  readonly changes: string[] = [];
  /** Why the server can't take anything at the moment. */
  refusal: string | undefined;
  /** The tablet has no room for anything more. */
  isFull = false;
  /** Whether each write was on the tablet already when it came on screen. */
  readonly keptWhenShown: boolean[] = [];
  private readonly notes = new Set<string>();

  /**
   * Makes a marked write at most once, so sending it again after a lost answer has no effect.
   * Without a mark nothing is noted, and the values are set however often they come.
   */
  apply(values: Readonly<Record<string, Stored>>, database = '', mark?: WriteMark): void {
    // The database belongs to the note because hand() splits one write over several databases
    // under the same mark; without it the second part would pass for a repetition.
    const note = mark && `${database}/${mark.writer}/${mark.number}`;
    if (note && this.notes.has(note)) return;
    if (note) this.notes.add(note);
    for (const [path, value] of Object.entries(values)) {
      // A difference is added to what is there, with a missing value counting as 0: 50 and an
      // increment of -20 give 30. A removal is stored as null, so tests can see it.
      const difference = value?.['.sv']?.increment;
      this.values.set(path, difference === undefined ? value : (this.values.get(path) ?? 0) + difference);
      this.changes.push(`${path}=${this.values.get(path)}`);
    }
  }
}

interface Situation {
  readonly isConnected?: boolean;
  /** The server carries out what it is sent, but its answers get lost. */
  readonly isSilent?: boolean;
  /** Who is signed in. */
  readonly uid?: string;
  /** The run ends between two steps of the platform: nothing that would come after this number of steps happens. */
  readonly steps?: number;
}

const pathOf = (name: string) => `customers/${name}`;
/**
 * Awaiting this stops a function for good without an error, so no catch or later line runs, just
 * as when a page closes.
 */
const never = new Promise<never>(() => {});

/** Opens a window of the application, or opens it anew. */
async function open(
  around: Surroundings,
  { isConnected = true, isSilent = false, uid = UID, steps = Infinity }: Situation = {},
) {
  // Storage and worker draw on the same budget, and every run has its own: a frozen run stays
  // frozen while the next one proceeds.
  let left = steps;
  // With 2 steps, the first two calls pass and the third hangs, as do all after it.
  const step = async () => {
    left -= 1;
    if (left < 0) await never;
  };
  // The write path keeps its queue, its connection state and its writes under way in module
  // variables. Without the reset a second run would inherit them instead of starting from the
  // storage.
  vi.resetModules();
  // Unlike vi.mock, doMock is not hoisted, so the factories can use the surroundings and steps of
  // this run. They take effect only for imports that come later, hence the dynamic imports below.
  vi.doMock('../platform/storage', () => ({
    storage: {
      get: async (key: string) => {
        await step();
        return around.storage.get(key) ?? null;
      },
      // Stores only if the key still holds what the caller last read, otherwise answers false and
      // changes nothing. All values go in within one step, so a run can't end between two of them.
      replace: async (key: string, held: string | null, values: Readonly<Record<string, string>>) => {
        await step();
        if (around.isFull) throw new Error('There is no room.');
        if ((around.storage.get(key) ?? null) !== held) return false;
        for (const [each, value] of Object.entries(values)) around.storage.set(each, value);
        return true;
      },
    },
  }));
  // The signature depends on the length alone, so a test that tampers with signed text has to
  // change its length.
  vi.doMock('../platform/BVSign', () => ({ BVSign: { sign: async (text: string) => `signed ${text.length}` } }));
  vi.doMock('../platform/BVEnv', () => ({
    BVEnv: { getEnv: (callback: (name: string, env: object) => void) => callback('LAB', {}) },
  }));
  vi.doMock('../platform/settings', () => ({
    readSettings: async () => ({ databases: { default: 'main', vevents: ['1', '2', '3', '4'], timeclock: 'time' } }),
  }));
  vi.doMock('../platform/device', () => ({
    device: { id: async () => 'tablet', applicationVersion: () => '11.0.1' },
  }));

  let tell: (message: FromWorker) => void = () => {};
  const held: ToWorker[] = [];
  // Takes one step before the values arrive and one before the answer. A run that ends between the
  // two leaves a write that the server has and the tablet still believes to be open.
  async function carryOut({ args }: ToWorker) {
    const [database, write, values, mark] = args as [string, number, Record<string, Stored>, WriteMark | undefined];
    await step();
    // Read when the write arrives, not when it was sent, so a test can change the refusal while
    // messages are held back.
    if (around.refusal) {
      tell({ event: { about: 'write', write, refusal: around.refusal } });
      return;
    }
    around.apply(values, database, mark);
    if (isSilent) return;
    await step();
    tell({ event: { about: 'write', write } });
  }
  let isOnline = isConnected;
  // Imported after the reset, so this is the instance that the data modules below will share.
  const { BVFirebaseManager } = await import('../platform/firebase/BVFirebaseManager');
  BVFirebaseManager.startWith(async (receive) => {
    tell = receive;
    return async (message) => {
      if (message.name === 'write') {
        const [path = ''] = Object.keys(Object(message.args[2]));
        // Noted before the step and the answer, as the answer is what lets the write count as
        // taken by the client.
        around.keptWhenShown.push(Boolean(around.storage.get(JOURNAL)?.includes(path)));
        await step();
      }
      // Answers the call, which settles taken; whether the server has the write is told separately
      // by carryOut.
      receive({ answer: message.call });
      if (message.name !== 'write') return;
      if (isOnline) carryOut(message);
      else held.push(message);
    };
  });

  const database = await import('./database');
  const told: string[] = [];
  const payloads = new Map<string, Readonly<Record<string, Stored>>>();
  const { FirebaseEmitter } = await import('./events');
  const { monitorAuth } = await import('./accounts');
  // Listens before anybody is signed in, so that actions raised by the first offer of left writes
  // are recorded too.
  FirebaseEmitter.addListener('FIREBASE_EVENT', ({ type, payload }) => {
    told.push(type);
    payloads.set(type, payload);
  });
  // Nothing awaited up to the return may use a step, or open() itself would never return with 0
  // steps.
  await monitorAuth();
  // The connection comes first, so that it is already known when the account event offers what is
  // left.
  tell({ event: { about: 'connection', connected: isConnected } });
  tell({ event: { about: 'account', uid } });
  return {
    ...database,
    /** Names of the actions that the store is told. */
    told,
    /** What came last with each of them. */
    payloads,
    write: (path: string, value: unknown) => database.persist(path, value),
    // Signs out first, so that even the same user begins a new sign-in, which is what makes
    // refused writes eligible again.
    signIn(next: string) {
      tell({ event: { about: 'account', uid: null } });
      tell({ event: { about: 'account', uid: next } });
    },
    reconnect() {
      isOnline = true;
      // Emptying the list while reading it keeps a second reconnect from sending the same messages
      // again.
      for (const message of held.splice(0)) carryOut(message);
      tell({ event: { about: 'connection', connected: true } });
    },
  };
}

const pause = (duration: number) => new Promise((resolve) => setTimeout(resolve, duration));

/** Three writes, one after the other, as far as the run gets. */
async function writeThree(around: Surroundings, situation: Situation): Promise<string[]> {
  const run = await open(around, situation);
  const taken: string[] = [];
  const all = (async () => {
    for (const name of ['one', 'two', 'three']) {
      await run.write(pathOf(name), name);
      // Reached only when the write has resolved, so this lists what the application was promised,
      // not what it tried.
      taken.push(name);
    }
  })();
  // A frozen run never finishes, so time ends the wait. With a connection but no answers, each
  // write waits 30 ms before it is stored, about 90 ms for three, which 150 ms covers.
  await Promise.race([all, pause(situation.isConnected ? 150 : 40)]);
  return taken;
}

const ALL = ['customers/one=one', 'customers/two=two', 'customers/three=three'];
/** More than three writes need, so that every moment between two steps is tried. */
const MOMENTS = Array.from({ length: 24 }, (_, steps) => steps);

beforeEach(() => {
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
});

describe('a page that closes at any moment', () => {
  test('loses nothing that was taken without a connection', async () => {
    const takenAt: number[] = [];
    for (const steps of MOMENTS) {
      const around = new Surroundings();
      const taken = await writeThree(around, { isConnected: false, steps });
      takenAt.push(taken.length);
      await open(around);
      // More may arrive than was taken: a run can end after the journal was stored but before the
      // write resolved.
      await vi.waitFor(() => expect(around.changes.length).toBeGreaterThanOrEqual(taken.length), { interval: 5 });
      // What arrived must be the beginning of the list, without gaps, repetitions or a changed
      // order.
      expect(ALL.slice(0, around.changes.length)).toEqual(around.changes);
    }
    // Proves that the moments cover everything from a run that got nowhere to one that finished;
    // otherwise the loop could pass without testing much.
    expect(new Set(takenAt)).toEqual(new Set([0, 1, 2, 3]));
  });

  test('neither loses nor repeats a write that was under way', async () => {
    for (const steps of MOMENTS) {
      const around = new Surroundings();
      // Even numbers of steps lose the answers and odd ones let them through, so both kinds of
      // ending are tried.
      const taken = await writeThree(around, { isConnected: true, isSilent: steps % 2 === 0, steps });
      // Meanwhile another tablet writes newer data over all that has arrived.
      const arrived = [...around.values.keys()];
      around.apply(Object.fromEntries(arrived.map((path) => [path, 'newer'])));
      await open(around);
      await vi.waitFor(() => expect([...around.values.keys()]).toEqual(expect.arrayContaining(taken.map(pathOf))));
      // Gives a wrongly repeated write time to arrive and replace the newer value.
      await pause(20);
      expect(arrived.map((path) => around.values.get(path))).toEqual(arrived.map(() => 'newer'));
    }
  });

  test('leaves a write and those that must follow it, or none of them', async () => {
    const left = new Set<string>();
    for (const isConnected of [true, false]) {
      for (const steps of MOMENTS) {
        const around = new Surroundings();
        const run = await open(around, { isConnected, steps });
        const followedBy = [{ values: { [pathOf('two')]: 'two' } }, { values: { [pathOf('three')]: 'three' } }];
        // Not awaited, because in a frozen run this promise never settles.
        run.persist(pathOf('one'), 'one', { followedBy }).catch(() => undefined);
        await pause(40);
        await open(around);
        await pause(20);
        left.add(around.changes.join());
      }
    }
    // Both outcomes must occur and no third one, such as the first write without its followers.
    expect([...left].sort()).toEqual(['', ALL.join()]);
  });

  test('while it catches up goes on with the rest at the next start', async () => {
    for (const steps of MOMENTS) {
      const around = new Surroundings();
      expect(await writeThree(around, { isConnected: false })).toHaveLength(3);
      // This run may stop after handing over some of the writes; the marks keep the next run from
      // making those twice.
      await open(around, { steps });
      await pause(20);
      await open(around);
      await vi.waitFor(() => expect(around.changes).toEqual(ALL), { interval: 5 });
    }
  });
});

/**
 * Contains the environment name that the BVEnv mock reports, so the two have to agree.
 */
const JOURNAL = '@_Brivane_LAB:offlineSafe';

describe('what was written without a connection', () => {
  test('means the same after a reload: a removed field stays removed, a difference counts once', async () => {
    const around = new Surroundings();
    around.apply({ 'codes/lea/hasTemporalAccess': true, 'vouchers/a/balance': 50 });
    const run = await open(around, { isConnected: false });
    await run.updateMap('codes/lea', { hasTemporalAccess: undefined, rank: Number.NaN });
    await run.persist('/', { 'vouchers/a/balance': run.increment(-20), 'calendar_vevents/c/v/r': 'receipt' });
    // Rejected before anything is stored, which is why the comparison at the end has no such path.
    await expect(run.persist('codes/lea/since', DateTime.now())).rejects.toThrow('cannot hold');
    expect(await run.waiting('vouchers')).toEqual({ a: { balance: run.increment(-20) } });

    const next = await open(around);
    await vi.waitFor(async () => expect(await next.waiting('vouchers')).toEqual({}));
    // Were the difference still waiting and counted again, the balance would now fall from 30 to
    // 10.
    await open(around);
    await pause(20);
    expect(Object.fromEntries(around.values)).toEqual({
      'codes/lea/hasTemporalAccess': null,
      'codes/lea/rank': 0,
      'vouchers/a/balance': 30,
      'calendar_vevents/c/v/r': 'receipt',
    });
  });

  test('waits for the professional who wrote', async () => {
    const around = new Surroundings();
    await writeThree(around, { isConnected: false });
    // Left writes are filtered by the user who made them, so another sign-in neither sends nor
    // announces them.
    const { told } = await open(around, { uid: 'grace' });
    await pause(40);
    expect([told.includes('COMMITTING_OFFLINE_WRITES'), around.changes]).toEqual([false, []]);
    const next = await open(around);
    await vi.waitFor(() => expect(around.changes).toEqual(ALL));
    expect(next.told).toContain('COMMITTING_OFFLINE_WRITES');
    await vi.waitFor(() => expect(around.storage.get(JOURNAL)).toBe(''));
  });

  test('is announced once there is a connection, also when the page was loaded anew before', async () => {
    const around = new Surroundings();
    await writeThree(around, { isConnected: false });
    const { told, reconnect } = await open(around, { isConnected: false });
    const announced = () => told.filter((type) => type === 'COMMITTING_OFFLINE_WRITES').length;
    await pause(20);
    // The writes were already handed to the client at sign-in; only the announcement waits for the
    // connection.
    expect(announced()).toBe(0);
    reconnect();
    // The first reconnect uses up the pending announcement, so the second must stay silent.
    reconnect();
    await vi.waitFor(() => expect(around.changes).toEqual(ALL));
    await pause(20);
    expect(announced()).toBe(1);
  });

  test('is skipped where the journal was edited into something else', async () => {
    const around = new Surroundings();
    await writeThree(around, { isConnected: false });
    const text = around.storage.get(JOURNAL) ?? '';
    // Swaps 23 characters for 10, so a signature over this text no longer matches.
    around.storage.set(JOURNAL, text.replace('{"customers/two":"two"}', '["unauth"]'));
    await open(around);
    await vi.waitFor(() => expect(around.changes).toEqual(ALL.filter((change) => !change.includes('two'))));
  });

  test('of several windows arrives in the order in which it was written, whichever is connected first', async () => {
    const around = new Surroundings();
    const first = await open(around, { isConnected: false });
    await first.write('customers/one', 'older');
    // The first window keeps the modules it has loaded; the reset affects only later imports.
    const second = await open(around, { isConnected: false });
    await second.write('customers/one', 'newer');
    await second.write('customers/two', 'older');
    await first.write('customers/two', 'newer');
    second.reconnect();
    await vi.waitFor(() => expect(around.values.get('customers/one')).toBe('newer'));
    // This window also holds entries of the other one, handed over before its own last write. The
    // server knows their marks by now and skips them, so customers/one doesn't fall back to the
    // older value.
    first.reconnect();
    await vi.waitFor(() => expect(around.values.get('customers/two')).toBe('newer'));
    await pause(20);
    await open(around);
    await pause(20);
    expect(Object.fromEntries(around.values)).toEqual({ 'customers/one': 'newer', 'customers/two': 'newer' });
  });

  test('is on the tablet before it is on screen', async () => {
    const around = new Surroundings();
    // Holds without a connection only: a single write with a connection goes to the client first
    // and is stored if no quick confirmation comes.
    await writeThree(around, { isConnected: false });
    expect(around.keptWhenShown).toEqual([true, true, true]);
  });

  test('is not lost silently when the tablet is full', async () => {
    const around = new Surroundings();
    const run = await open(around, { isConnected: false });
    around.isFull = true;
    // Resolves although nothing could be stored, since it doesn't insist on being kept; the entry
    // stays in the memory of this run.
    await run.write('customers/one', 'one');
    await expect(run.persist('receipts/one', 1, { mustBeKept: true })).rejects.toThrow('NOT_KEPT');
    expect(run.told).toContain('WRITES_PROTECTION_CHANGED');
    around.isFull = false;
    // Saving works again and takes the first write along, while the one that was rejected has been
    // removed from the journal.
    await run.write('customers/two', 'two');
    await open(around);
    await vi.waitFor(() => expect(around.changes).toEqual(ALL.slice(0, 2)));
  });
});

describe('what the server does not take', () => {
  test('for want of room comes again, and before what is newer', async () => {
    const around = new Surroundings();
    const run = await open(around);
    around.refusal = 'UNAVAILABLE';
    await run.write('customers/one', 'older');
    around.refusal = undefined;
    // UNAVAILABLE is no final refusal, so the older entry is left over, and make() hands over left
    // entries before adding the new one. The test needn't wait for the timed attempt.
    await run.write('customers/one', 'newer');
    await vi.waitFor(() => expect(around.changes).toEqual(['customers/one=older', 'customers/one=newer']));
  });

  test('for want of a right is offered again at the next sign-in, without what was written over meanwhile', async () => {
    const around = new Surroundings();
    const run = await open(around);
    around.refusal = 'PERMISSION_DENIED';
    await run.write('/', { 'receipts/one': { total: 1, status: 'paid' }, 'customers/one/name': 'older' });
    expect(run.told).toContain('DATABASE_WRITE_WAS_REFUSED');
    around.refusal = undefined;
    await run.write('/', { 'receipts/one/status': 'cancellation', 'customers/one': { name: 'newer' } });
    // A connection alone doesn't bring refused writes back within the same sign-in, so the count
    // stays at the two values just written.
    run.reconnect();
    await pause(20);
    expect(around.changes).toHaveLength(2);
    run.signIn(UID);
    await vi.waitFor(() => expect(around.changes).toHaveLength(3));
    // The refused entry itself was changed to carry the newer status. Its customers/one/name was
    // dropped, so only one further change arrives.
    expect(around.values.get('receipts/one')).toEqual({ total: 1, status: 'cancellation' });
    expect(around.values.get('customers/one')).toEqual({ name: 'newer' });
  });

  test('since another tablet was first is dropped and told, also after a reload', async () => {
    const around = new Surroundings();
    const run = await open(around, { isConnected: false });
    const whenLate = { type: 'CLOSED_BY_ANOTHER', payload: { periodId: 'a' } };
    await run.persist('periods/a/closedAt', 1, { whenLate });
    around.refusal = 'PERMISSION_DENIED';
    // The action was stored with the entry, so this run can raise it although an earlier one made
    // the write.
    const next = await open(around);
    await vi.waitFor(() => expect(next.told).toContain('CLOSED_BY_ANOTHER'));
    expect(await next.waiting('periods')).toEqual({});
  });

  test('since another tablet was first stays on the tablet until what follows has made it anew', async () => {
    const around = new Surroundings();
    const run = await open(around, { isConnected: false });
    const whenLate = { type: 'OVERTAKEN', payload: {}, makesAnew: true };
    await run.persist('visits/a/start', 1, { whenLate });
    around.refusal = 'PERMISSION_DENIED';
    /** Whether it is told once more; with another write, all that has ended leaves the tablet. */
    const isToldAgain = async (doesEnd: boolean) => {
      const next = await open(around);
      await pause(40);
      // The payload carries the id of the write only for actions with makesAnew; ending it removes
      // the entry from the journal.
      if (doesEnd) next.endWrite(next.payloads.get('OVERTAKEN')?.['write']);
      await next.write('visits/b', 1);
      return next.told.includes('OVERTAKEN');
    };
    // Evaluated in order on the same tablet: the first run leaves the write, the second is told
    // again and ends it, and the third hears nothing.
    expect([await isToldAgain(false), await isToldAgain(true), await isToldAgain(false)]).toEqual([true, true, false]);
  });
});
