/*
 * Plays whole runs of the application against a storage and a server that outlast them, to show
 * that writes are neither lost, repeated nor put in the wrong order. `open` loads the modules
 * afresh with a faked platform, in which each asynchronous step is counted; when the steps are
 * used up, the run stands still as if its page had closed. A test then opens a second run on the
 * same `Surroundings` and compares `changes`, the order in which the server applied the writes.
 */
import { runSaga, stdChannel } from 'redux-saga';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { FromWorker, ToWorker, WriteMark } from '../platform/firebase/protocol';

const UID = 'ada';

/** What outlasts a run of the application: the storage of the tablet, and the server. */
class Surroundings {
  readonly storage = new Map<string, string>();
  readonly values = new Map<string, unknown>();
  /** Every change of a value, in the order in which the server made them. */
  readonly changes: string[] = [];
  /** The disk of the server is full. */
  isFull = false;
  /**
   * The marks of writes already applied, by which the server recognizes one that is sent again.
   */
  private readonly notes = new Set<string>();

  /**
   * A write with the mark of writer `w` and number 2 leaves the note `w/2`; when it comes again,
   * none of its values is applied. Writes without a mark are applied each time.
   */
  apply(values: Readonly<Record<string, unknown>>, mark?: WriteMark): void {
    const note = mark && `${mark.writer}/${mark.number}`;
    if (note && this.notes.has(note)) return;
    if (note) this.notes.add(note);
    for (const [path, value] of Object.entries(values)) {
      this.values.set(path, value);
      this.changes.push(`${path}=${value}`);
    }
  }
}

interface Situation {
  readonly isConnected?: boolean;
  /** The server carries out what it is sent, but its answers get lost. */
  readonly isSilent?: boolean;
  /** Who is signed in. */
  readonly uid?: string;
  /** The disk is full or broken, so that not even a place for the window can be had. */
  readonly isBroken?: boolean;
  /** The run ends between two steps of the platform: nothing that would come after this number of steps happens. */
  readonly steps?: number;
}

const pathOf = (name: string) => `customers/${name}`;
/**
 * Whoever awaits this goes no further, and no error is thrown that the code under test could
 * handle.
 */
const never = new Promise<never>(() => {});

/** Starts the application anew, as when its page is opened. */
async function open(
  around: Surroundings,
  { isConnected = true, isSilent = false, uid = UID, isBroken = false, steps = Infinity }: Situation,
) {
  // With 2 steps, the first two calls of `step` return and the third hangs, as do all after it.
  // `Infinity` stays the same when 1 is taken off, so such a run never stops.
  let left = steps;
  const step = async () => {
    left -= 1;
    if (left < 0) await never;
  };
  // Without the reset, the second run would get the modules of the first, with everything they
  // hold in memory. `doMock` isn't hoisted and affects only later imports, so the modules under
  // test are imported further down.
  vi.resetModules();
  vi.doMock('../platform/storage', () => ({
    storage: {
      get: async (key: string) => {
        await step();
        return around.storage.get(key) ?? null;
      },
      keys: async () => [...around.storage.keys()],
      set: async (key: string, value: string) => {
        // The step comes before the change: a run that ends here has stored nothing.
        await step();
        around.storage.set(key, value);
      },
      setAll: async (values: Readonly<Record<string, string>>) => {
        // One step for all values together, so a run cannot end with only some of them stored.
        await step();
        for (const [key, value] of Object.entries(values)) around.storage.set(key, value);
      },
    },
  }));
  // The mocked signature depends on the length of the text alone.
  vi.doMock('../platform/BVSign', () => ({ BVSign: { sign: async (text: string) => `signed ${text.length}` } }));
  vi.doMock('../platform/BVEnv', () => ({
    BVEnv: { getEnv: (callback: (name: string, env: object) => void) => callback('LAB', {}) },
  }));
  vi.doMock('../platform/settings', () => ({
    readSettings: async () => ({ databases: { default: 'main', vevents: ['1', '2', '3', '4'], timeclock: 'time' } }),
  }));
  let closeOtherWindow = () => {};
  const isClosed = new Promise<void>((resolve) => {
    closeOtherWindow = resolve;
  });
  vi.doMock('../platform/windowPlace', () => ({
    takePlace: isBroken ? () => Promise.reject(new Error('The disk is full.')) : async () => 0,
    // The other window counts as open until the test calls `closeOtherWindow`; only then is its
    // place handed over.
    whenLeft: (place: number, inherit: (place: number) => Promise<void>) => isClosed.then(() => inherit(place)),
  }));
  vi.doMock('../platform/device', () => ({
    device: { id: async () => 'tablet', applicationVersion: () => '11.0.1' },
  }));

  let answer: (message: FromWorker) => void = () => {};
  const waiting: ToWorker[] = [];
  async function carryOut({ args }: ToWorker) {
    const [, write, values, mark] = args as [string, number, Record<string, unknown>, WriteMark | undefined];
    // The steps before and after `apply` let a run end with the write not applied, or applied but
    // not confirmed.
    await step();
    if (around.isFull) {
      answer({ event: { about: 'write', write, refusal: 'UNAVAILABLE' } });
      return;
    }
    around.apply(values, mark);
    if (isSilent) return;
    await step();
    answer({ event: { about: 'write', write } });
  }
  let isOnline = isConnected;
  // Imported after the reset, so that this is the same instance that `offlineSafe` will use.
  const { BVFirebaseManager } = await import('../platform/firebase/BVFirebaseManager');
  BVFirebaseManager.startWith(async (receive) => {
    answer = receive;
    return async (message) => {
      if (message.name !== 'write') return;
      await step();
      // This answers only the call. Whether the server has made the write is told later by an
      // event of its own, so `carryOut` is not awaited.
      receive({ answer: message.call });
      if (isOnline) carryOut(message);
      else waiting.push(message);
    };
  });

  const { offlineSafe, offlineSafeSideEffects } = await import('./offlineSafe');
  // No reducer changes this state. `reconnect` sets the connection in it directly.
  const state = { globalUI: { connected: isConnected, currentBusiness: 'salon' }, auth: { currentPro: { uid } } };
  const actions: string[] = [];
  const channel = stdChannel();
  // Takes the place of a store: each action is noted by its type and passed to the sagas through
  // the channel.
  const io = {
    channel,
    getState: () => state,
    dispatch: (action: { type: string }) => {
      actions.push(action.type);
      channel.put(action);
      return action;
    },
    onError: () => {},
  };
  runSaga(io, offlineSafeSideEffects);
  const startWrite = (path: string, value: unknown) => runSaga(io, offlineSafe<'persist'>, 'persist', path, value);
  return {
    actions,
    closeOtherWindow,
    startWrite,
    /** Resolves when the write was taken. */
    write: (path: string, value: unknown) => startWrite(path, value).toPromise(),
    reconnect() {
      isOnline = true;
      // The state changes before the action goes out, since a saga that reacts to the action may
      // read the state at once.
      state.globalUI.connected = true;
      io.dispatch(Object.assign({ type: 'PRESENCE_STATUS_CHANGED' }, { payload: { connected: true } }));
      // `splice` empties the queue, so reconnecting again sends nothing twice.
      for (const message of waiting.splice(0)) carryOut(message);
    },
  };
}

const pause = (duration: number) => new Promise((resolve) => setTimeout(resolve, duration));

/** Three writes, one after the other, as far as the run gets. */
async function writeThree(around: Surroundings, situation: Situation): Promise<string[]> {
  const run = await open(around, situation);
  const taken: string[] = [];
  // Each write begins only when the one before was taken, so `taken` is always a beginning of the
  // three names.
  const all = (async () => {
    for (const name of ['one', 'two', 'three']) {
      await run.write(`customers/${name}`, name);
      taken.push(name);
    }
  })();
  // A run that has used up its steps never finishes its writes; the pause ends the wait for it.
  await Promise.race([all, pause(situation.isConnected ? 150 : 40)]);
  return taken;
}

const ALL = ['customers/one=one', 'customers/two=two', 'customers/three=three'];
/** More than three writes need, so that every moment between two steps is tried. */
const MOMENTS = Array.from({ length: 18 }, (_, steps) => steps);

// Many tests load the modules anew for each of the 18 moments, which takes longer than the usual
// limit.
vi.setConfig({ testTimeout: 120_000 });

beforeEach(() => {
  // Warnings and errors are expected in these runs and would only fill the output.
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
});

describe('a page that closes at any moment', () => {
  test('loses nothing that was taken without a connection', async () => {
    const takenAt: number[] = [];
    for (const steps of MOMENTS) {
      const around = new Surroundings();
      const taken = await writeThree(around, { isConnected: false, steps });
      takenAt.push(taken.length);
      await open(around, {});
      await vi.waitFor(() => expect(around.changes.length).toBeGreaterThanOrEqual(taken.length), { interval: 5 });
      // More writes than were taken may arrive, as a run can end after storing one and before
      // telling so. Whatever arrives has to be a beginning of the three, in their order.
      expect(ALL.slice(0, around.changes.length)).toEqual(around.changes);
    }
    // Shows that the moments reach from before the first write was taken to after the last.
    expect(new Set(takenAt)).toEqual(new Set([0, 1, 2, 3]));
  });

  test('neither loses nor repeats a write that was under way', async () => {
    for (const steps of MOMENTS) {
      const around = new Surroundings();
      // At even numbers of steps the server applies the writes without answering, so the next run
      // cannot know that they arrived.
      const taken = await writeThree(around, { isConnected: true, isSilent: steps % 2 === 0, steps });
      // Meanwhile another tablet writes newer data over all that has arrived.
      const arrived = [...around.values.keys()];
      // These values carry no mark, so they are applied in any case. A write repeated under a new
      // mark would replace `newer` and be noticed below.
      around.apply(Object.fromEntries(arrived.map((path) => [path, 'newer'])));
      await open(around, {});
      await vi.waitFor(() => expect([...around.values.keys()]).toEqual(expect.arrayContaining(taken.map(pathOf))));
      // Leaves time for a repeated write to arrive, which would otherwise go unseen.
      await pause(20);
      expect(arrived.map((path) => around.values.get(path))).toEqual(arrived.map(() => 'newer'));
    }
  });

  test('loses no write whose task was cancelled meanwhile, as when a salon is left', async () => {
    const around = new Surroundings();
    const run = await open(around, { isConnected: false });
    await pause(20);
    const task = run.startWrite('customers/one', 'one');
    // Lets the task go on by a single turn, so that it is cancelled before anything waits for its
    // end.
    await Promise.resolve();
    task.cancel();
    await pause(20);
    await open(around, {});
    await vi.waitFor(() => expect(around.changes).toEqual(['customers/one=one']));
  });

  test('while it catches up goes on with the rest at the next start', async () => {
    for (const steps of MOMENTS) {
      const around = new Surroundings();
      expect(await writeThree(around, { isConnected: false })).toHaveLength(3);
      // This run may end after the server applied a write and before the journal knows of it. The
      // next run then sends it again, and it counts once only if it bears the same mark.
      await open(around, { steps });
      await pause(20);
      await open(around, {});
      await vi.waitFor(() => expect(around.changes).toEqual(ALL), { interval: 5 });
    }
  });
});

/**
 * The key for place 0, which `takePlace` gives here; the journal of place 1 has `:1` after it.
 */
const JOURNAL = '@_Brivane_LAB:offlineSafe';
const COMMITTED = ['COMMITTING_OFFLINE_WRITES', 'AVAILABILITIES_WERE_INVALIDATED'];

describe('the journal', () => {
  test('tells when it catches up, and is empty afterwards', async () => {
    const around = new Surroundings();
    await writeThree(around, { isConnected: false });
    const { actions } = await open(around, {});
    await vi.waitFor(() => expect(actions).toEqual(COMMITTED));
    // The storage is emptied some time after the actions, so this waits longer than the usual
    // second. The key stays, with an empty text.
    await vi.waitFor(() => expect(around.storage.get(JOURNAL)).toBe(''), { timeout: 3000 });
    expect((await open(around, {})).actions).toEqual([]);
  });

  test('leaves to the client what this run still holds when the connection returns', async () => {
    const around = new Surroundings();
    const run = await open(around, { isConnected: false });
    await run.write('customers/one', 'one');
    run.reconnect();
    await vi.waitFor(() => expect(around.changes).toEqual(['customers/one=one']));
    await pause(20);
    // The server would ignore a repetition with the same mark, so `changes` alone proves little.
    // That `COMMITTING_OFFLINE_WRITES` is missing from this list shows that the journal sent
    // nothing itself.
    expect(run.actions).toEqual([
      'OFFLINE_SAFE_SIGNATURE_MISSING',
      'PRESENCE_STATUS_CHANGED',
      'COMMITTING_OFFLINE_WRITES_FROM_MEMORY',
    ]);
    expect(around.changes).toHaveLength(1);
  });

  test('waits for the professional who wrote', async () => {
    const around = new Surroundings();
    await writeThree(around, { isConnected: false });
    const { actions } = await open(around, { uid: 'grace' });
    await pause(40);
    // The other professional's run neither sends the writes nor removes them, as the run after it
    // shows.
    expect([actions, around.changes]).toEqual([[], []]);
    await open(around, {});
    await vi.waitFor(() => expect(around.changes).toEqual(ALL));
  });

  test('carries out nothing but writes when its text was edited', async () => {
    const around = new Surroundings();
    await writeThree(around, { isConnected: false });
    const text = around.storage.get(JOURNAL) ?? '';
    // The new text is 6 characters longer: one less for the method, seven more for the path. The
    // mocked signature therefore no longer fits, and the edited entry is left out while the other
    // two arrive.
    around.storage.set(JOURNAL, text.replace('["persist","customers/two"', '["unauth","customers/two/longer"'));
    const { actions } = await open(around, {});
    await vi.waitFor(() => expect(actions).toEqual(['OFFLINE_SAFE_SIGNATURE_MISMATCH', ...COMMITTED]));
    expect(around.changes).toEqual(ALL.filter((change) => !change.includes('two')));
  });

  test('protects the next write when storing one has failed', async () => {
    const around = new Surroundings();
    const run = await open(around, { isConnected: false });
    await run.write('customers/zero', 'zero');
    // Only the next call fails; later ones reach the real `set` again.
    vi.spyOn(around.storage, 'set').mockImplementationOnce(() => {
      throw new Error('The disk is full.');
    });
    await run.write('customers/one', 'one');
    await run.write('customers/two', 'two');
    await open(around, {});
    // The write whose storing failed was still taken, and is stored along with the one after it.
    await vi.waitFor(() => expect(around.changes).toEqual(['customers/zero=zero', ...ALL.slice(0, 2)]));
  });

  test('replaces nothing newer by what the server could not take at first', async () => {
    const around = new Surroundings();
    const run = await open(around, {});
    around.isFull = true;
    await run.write('customers/one', 'older');
    around.isFull = false;
    await run.write('customers/one', 'newer');
    run.reconnect();
    // The order matters, as both go to the same path: the refused write has to arrive first, so
    // that `newer` is what remains.
    await vi.waitFor(() => expect(around.changes).toEqual(['customers/one=older', 'customers/one=newer']));
  });

  test('stops no write when there is no place for it', async () => {
    const around = new Surroundings();
    // The run is connected by default, but `writeThree` sees no `isConnected` and waits only 40
    // ms, so the writes may still be arriving afterwards.
    await writeThree(around, { isBroken: true });
    await vi.waitFor(() => expect(around.changes).toEqual(ALL));
  });

  describe('of a window that was closed', () => {
    /** Three writes that wait at the place of another window. */
    async function leaveThree() {
      const around = new Surroundings();
      await writeThree(around, { isConnected: false });
      // Both texts move to place 1 together and are deleted at place 0, so the window opened next
      // finds nothing of its own.
      for (const key of [JOURNAL, '@_Brivane_LAB:J83Eg9F6']) {
        around.storage.set(`${key}:1`, around.storage.get(key) ?? '');
        around.storage.delete(key);
      }
      return around;
    }

    test('goes over to one that is open', async () => {
      const around = await leaveThree();
      const { closeOtherWindow } = await open(around, {});
      await pause(20);
      // Although connected, the run leaves the journal of a place alone as long as its window is
      // open.
      expect(around.changes).toEqual([]);
      closeOtherWindow();
      await vi.waitFor(() => expect(around.changes).toEqual(ALL));
      expect(around.storage.get(`${JOURNAL}:1`)).toBe('');
    });

    test('comes before what is written in a window that is opened later, also without a connection', async () => {
      const around = await leaveThree();
      const { closeOtherWindow, write, reconnect } = await open(around, { isConnected: false });
      // The place is left right after the opening, and its writes are taken over without a
      // connection. They are then older than anything written here and have to be sent first.
      closeOtherWindow();
      await vi.waitFor(() => expect(around.storage.get(`${JOURNAL}:1`)).toBe(''));
      await write('customers/one', 'newer');
      reconnect();
      await vi.waitFor(() => expect(around.changes).toEqual([...ALL, 'customers/one=newer']));
    });

    test('waits for a connection: the window may be opened again, and what it writes then is newer', async () => {
      const around = await leaveThree();
      const left = around.storage.get(`${JOURNAL}:1`);
      const { closeOtherWindow, reconnect } = await open(around, { isConnected: false });
      // More than a second passes before the other window closes; its journal then stays untouched
      // until the connection returns, unlike in the test before.
      await pause(1100);
      closeOtherWindow();
      await pause(20);
      expect(around.storage.get(`${JOURNAL}:1`)).toBe(left);
      reconnect();
      await vi.waitFor(() => expect(around.changes).toEqual(ALL));
    });
  });
});
