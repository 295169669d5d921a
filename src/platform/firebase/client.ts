/*
 * Carries out the page's database and account operations with Firebase's clients. Each database is
 * opened at its first use and kept as a `Connection`, which all later operations on it share.
 * Results go back as the value of the call; what happens later, such as changes, the fate of a
 * write or a new connection state, goes through `tell` as an event with the number that the page
 * gave. Only one database at a time is watched, and its connection speaks for all of them.
 */
import { deleteApp, type FirebaseApp, initializeApp } from 'firebase/app';
import {
  type Auth,
  connectAuthEmulator,
  createUserWithEmailAndPassword,
  EmailAuthProvider,
  initializeAuth,
  onAuthStateChanged,
  type Persistence,
  reauthenticateWithCredential,
  sendPasswordResetEmail,
  signInWithCustomToken,
  signInWithEmailAndPassword,
  signOut,
} from 'firebase/auth';
import {
  type DataSnapshot,
  endAt,
  equalTo,
  forceWebSockets,
  get,
  getDatabase,
  limitToFirst,
  limitToLast,
  onChildAdded,
  onChildChanged,
  onChildRemoved,
  onValue,
  orderByChild,
  orderByKey,
  push,
  type QueryConstraint,
  query,
  ref,
  runTransaction,
  startAt,
  type Unsubscribe,
  update,
} from 'firebase/database';
import type { Settings } from '../settings';
import { Connection } from './connection';
import type { FirebaseEvent, FirebaseOperations, Query, Stored, WriteMark } from './protocol';

/** Where each write is noted, in the same moment as it is made: the database refuses to make a note twice. */
const NOTES = 'applied_writes';
/** Why a write was not sent: its professional has left. */
const SIGNED_OUT = 'SIGNED_OUT';

/** Failures that don't say anything about the e-mail and the password. */
const FAILURES: Readonly<Record<string, string>> = {
  'auth/network-request-failed': 'NETWORK_ERROR',
  'auth/timeout': 'NETWORK_ERROR',
  'auth/internal-error': 'NETWORK_ERROR',
  'auth/too-many-requests': 'TOO_MANY_ATTEMPTS',
  'auth/weak-password': 'WEAK_PASSWORD',
  // The address was invited by no salon.
  'auth/admin-restricted-operation': 'USER_NOT_CREATED',
};

/**
 * An error without a code gives an empty text, which counts neither as a refusal nor as one of
 * `FAILURES`.
 */
const codeOf = (error: unknown): string =>
  typeof error === 'object' && error !== null && 'code' in error ? String(error.code) : '';
/**
 * Any other code of the accounts means that the e-mail or the password was not accepted:
 * "auth/wrong-password" is a refusal, "auth/timeout" is not.
 */
const isRefusal = (error: unknown): boolean => !(codeOf(error) in FAILURES) && codeOf(error).startsWith('auth/');
/**
 * "auth/timeout" becomes an error with the message "NETWORK_ERROR"; what is not listed is passed
 * on unchanged.
 */
const named = (error: unknown): unknown => {
  const name = FAILURES[codeOf(error)];
  return name ? new Error(name) : error;
};
const reasonOf = (error: unknown): string => codeOf(error) || (error instanceof Error ? error.message : String(error));

/** Refuses what would end somewhere else than meant: the client itself skips empty segments. */
function checked(path: string): string {
  // One slash at either end is allowed: "/a/b/" becomes "a/b". An empty path stays empty and means
  // the root, while "a//b" is refused.
  const inner = path.replace(/^\/|\/$/g, '');
  const segments = inner ? inner.split('/') : [];
  if (segments.some((segment) => segment === '' || segment === '__proto__')) {
    throw new Error(`The database has no path "${path}".`);
  }
  return inner;
}

/**
 * Without a query nothing is constrained, as the empty `orderBy` adds no order. Bounds are
 * compared with undefined, so that 0 and an empty text count as bounds; a limit of 0 is no limit.
 */
function constraintsOf(wanted: Query = { orderBy: '' }): QueryConstraint[] {
  const constraints: QueryConstraint[] = [];
  if (wanted.orderBy) constraints.push(wanted.orderBy === 'key' ? orderByKey() : orderByChild(wanted.orderBy));
  if (wanted.startAt !== undefined) constraints.push(startAt(wanted.startAt));
  if (wanted.endAt !== undefined) constraints.push(endAt(wanted.endAt));
  if (wanted.equalTo !== undefined) constraints.push(equalTo(wanted.equalTo));
  if (wanted.limitToFirst) constraints.push(limitToFirst(wanted.limitToFirst));
  if (wanted.limitToLast) constraints.push(limitToLast(wanted.limitToLast));
  return constraints;
}

/**
 * The official clients of database and accounts behind the operations that the page asks for. Runs in a worker, so that
 * the reconnection of a large salon doesn't stop the page.
 */
export class FirebaseClient implements FirebaseOperations {
  private readonly app: FirebaseApp;
  private readonly auth: Auth;
  private readonly connections = new Map<string, Connection>();
  /**
   * What ends each listener, under the number that the page chose for it.
   */
  private readonly listeners = new Map<number, Unsubscribe[]>();
  private watched: Connection | undefined;
  /**
   * Undefined until the page was told for the first time, so that the first state is told
   * whichever it is.
   */
  private tellsConnected: boolean | undefined;

  constructor(
    private readonly settings: Settings,
    persistence: Persistence,
    private readonly tell: (event: FirebaseEvent) => void,
    /** A sign-in is kept under this name: it must be the same at every start. */
    name = 'brivane',
  ) {
    // The emulator's address is not one of the app's options, so it is taken out of them.
    const { authEmulator, ...options } = settings.firebase;
    this.app = initializeApp(options, name);
    this.auth = initializeAuth(this.app, { persistence });
    if (authEmulator) connectAuthEmulator(this.auth, authEmulator, { disableWarnings: true });
    // Must come before the first database is opened; else a browser may not come back after the server was away.
    forceWebSockets();
  }

  async read(database: string, path: string, wanted?: Query): Promise<Stored> {
    const connection = this.connectionTo(database);
    const target = query(ref(connection.database, checked(path)), ...constraintsOf(wanted));
    // Replaced as soon as the listener is set, so that it is also taken off when the read ends
    // without a value.
    let stop = () => {};
    const answer = () =>
      new Promise<Stored>((resolve, reject) => {
        stop = onValue(target, (snapshot) => resolve(snapshot.val()), reject, { onlyOnce: true });
      });
    const value = connection.hasCaughtUp.then(answer);
    return connection.orAbsent(value, `No connection to read "${path}".`).finally(() => stop());
  }

  /**
   * Resolves without waiting for the server. What became of the write is told later by an event
   * with its number; without a `refusal` it was made. All paths are changed together or none is.
   */
  async write(
    database: string,
    write: number,
    values: Readonly<Record<string, Stored>>,
    mark?: WriteMark,
  ): Promise<void> {
    const { database: opened } = this.connectionTo(database);
    const note = mark && `${NOTES}/${mark.user}/${mark.writer}/${mark.number}`;
    // A note that can't be read counts as missing, and the write's own error is then told.
    const hasArrived = async () =>
      note !== undefined &&
      (await get(ref(opened, note)).then(
        (noted) => noted.exists(),
        () => false,
      ));
    const settled = (refusal?: string) => this.tell({ about: 'write', write, ...(refusal && { refusal }) });

    // A bad path fails the call itself, before anything is sent, and no event follows.
    const changes = Object.fromEntries(Object.entries(values).map(([path, value]) => [checked(path), value]));
    // A write belongs to the user in its mark and must not be sent in the name of another. One
    // without a mark is sent whoever is signed in.
    if (mark && mark.user !== this.auth.currentUser?.uid) {
      settled(SIGNED_OUT);
      return;
    }
    // Sent at once, also when it may have arrived before: a later write must not overtake it.
    update(ref(opened), { ...changes, ...(note && { [note]: true }) }).then(
      () => settled(),
      async (error: unknown) => settled((await hasArrived()) ? undefined : reasonOf(error)),
    );
  }

  /**
   * Removes the signed-in user's notes in every database opened so far, for the writers whose keys
   * lie from `first` to `last`, both included.
   */
  async forgetWrites(first: string, last: string): Promise<void> {
    const uid = this.auth.currentUser?.uid;
    if (!uid) return;
    for (const { database } of this.connections.values()) {
      const notes = ref(database, `${NOTES}/${uid}`);
      const found = await get(query(notes, orderByKey(), startAt(first), endAt(last)));
      const writers: [string, object][] = Object.entries(found.val() ?? {});
      // The notes { w1: { 3: true, 4: true } } give "w1/3" and "w1/4". Setting these paths to null
      // removes them in one update.
      const old = writers.flatMap(([writer, numbers]) => Object.keys(numbers).map((number) => `${writer}/${number}`));
      if (old.length > 0) await update(notes, Object.fromEntries(old.map((note) => [note, null])));
    }
  }

  async newKeys(database: string, path: string, count: number): Promise<string[]> {
    const parent = ref(this.connectionTo(database).database, checked(path));
    // Without a value, `push` only makes a key on this side and writes nothing.
    return Array.from({ length: count }, () => push(parent).key ?? '');
  }

  /**
   * Gives the lowest free number from 1 on, or the one that the holder has already. With 1, 2 and
   * 4 taken by a, b and c, a new holder gets 3, and b gets 2 again.
   */
  async reserveNumber(database: string, path: string, holder: string): Promise<number> {
    const connection = this.connectionTo(database);
    let number = 0;
    // The client may run this several times, first with what it happens to know and again with
    // what the server holds. So `number` is found anew in each run, and the last one counts.
    const reservation = runTransaction(ref(connection.database, checked(path)), (held: Stored) => {
      const holders: Record<string, Stored> = { ...held };
      const own = Object.keys(holders).find((key) => holders[key] === holder);
      number = own === undefined ? 1 : Number(own);
      while (own === undefined && holders[number]) number += 1;
      return { ...holders, [number]: holder };
    });
    await connection.orAbsent(reservation, `No connection to reserve a number in "${path}".`);
    return number;
  }

  async freeNumber(database: string, path: string, number: number): Promise<void> {
    const connection = this.connectionTo(database);
    // Null removes the number, which can then be reserved again; the others are kept.
    const release = runTransaction(ref(connection.database, checked(path)), (held: Stored) => ({
      ...held,
      [number]: null,
    }));
    await connection.orAbsent(release, `No connection to free a number in "${path}".`);
  }

  /**
   * Resolves once the listener is set, before any value is there. The first value comes as an
   * event like all later ones, and so does a refusal.
   */
  async listenToValue(listener: number, database: string, path: string, wanted?: Query): Promise<void> {
    const target = query(ref(this.connectionTo(database).database, checked(path)), ...constraintsOf(wanted));
    const stop = onValue(
      target,
      (snapshot) => this.tell({ about: 'value', listener, value: snapshot.val() }),
      (error) => this.tell({ about: 'refusedListener', listener, reason: reasonOf(error) }),
    );
    this.listeners.set(listener, [stop]);
  }

  /**
   * Answers with all children that are there at first, and tells each later change as an event.
   * Unlike in `listenToValue`, a refusal of the first load fails the call.
   */
  async listenToChildren(
    listener: number,
    database: string,
    path: string,
    wanted?: Query,
  ): Promise<Readonly<Record<string, Stored>>> {
    const target = query(ref(this.connectionTo(database).database, checked(path)), ...constraintsOf(wanted));
    // Collects the children until the first load is complete. Once it is undefined, `tell` sends
    // events instead.
    let first: Map<string, Stored> | undefined = new Map();
    const tell = (snapshot: DataSnapshot, isRemoved = false) => {
      const key = snapshot.key ?? '';
      if (!first) this.tell({ about: 'child', listener, key, value: snapshot.val(), isRemoved });
      else if (isRemoved) first.delete(key);
      else first.set(key, snapshot.val());
    };
    return new Promise((resolve, reject) => {
      // `stopListening` calls all of these. The last one fails a call that still waits for its
      // first children, which would otherwise never end; after the answer it has no effect.
      this.listeners.set(listener, [
        onChildAdded(target, (snapshot) => tell(snapshot)),
        onChildChanged(target, (snapshot) => tell(snapshot)),
        onChildRemoved(target, (snapshot) => tell(snapshot, true)),
        // The children are told before the whole, so this comes when the first of them are all there.
        onValue(
          target,
          () => {
            // The answer and the switch to events happen in one step, so no change can fall
            // between them or be told twice.
            resolve(Object.fromEntries(first ?? []));
            first = undefined;
          },
          reject,
          { onlyOnce: true },
        ),
        () => reject(new Error(`Listening to "${path}" has ended.`)),
      ]);
    });
  }

  async stopListening(listener: number): Promise<void> {
    for (const stop of this.listeners.get(listener) ?? []) stop();
    this.listeners.delete(listener);
  }

  async watchConnection(database: string): Promise<void> {
    const watched = this.connectionTo(database);
    // Replaces the database watched before, whose changes are no longer told.
    this.watched = watched;
    // A database that is only now being opened is not a lost connection.
    if (watched.isConnected) this.tellConnection(watched);
    else watched.whenAbsent(() => this.tellConnection(watched));
  }

  async reconnect(): Promise<void> {
    for (const connection of this.connections.values()) connection.retry();
  }

  /**
   * The page calls this when the network is gone, and `reconnect` when it is back or the
   * application becomes active.
   */
  async hangUp(): Promise<void> {
    for (const connection of this.connections.values()) connection.connectAnew();
  }

  async watchAccount(): Promise<void> {
    // Undefined differs from null, so the first report is told even if nobody is signed in. Later
    // ones for the same user are not.
    let known: string | null | undefined;
    onAuthStateChanged(this.auth, (user) => {
      const uid = user?.uid ?? null;
      if (uid !== known) this.tell({ about: 'account', uid });
      known = uid;
    });
  }

  /**
   * False means only that the e-mail or password was refused. Other failures are thrown, so that a
   * lost network isn't taken for a wrong password.
   */
  async signIn(email: string, password: string): Promise<boolean> {
    try {
      await signInWithEmailAndPassword(this.auth, email, password);
      return true;
    } catch (error) {
      if (isRefusal(error)) return false;
      throw named(error);
    }
  }

  async signInWithToken(token: string): Promise<void> {
    await signInWithCustomToken(this.auth, token);
  }

  async signOut(): Promise<void> {
    await signOut(this.auth);
  }

  /**
   * Firebase also signs the new user in. A refusal is thrown here with its own code, such as
   * "auth/email-already-in-use".
   */
  async createAccount(email: string, password: string): Promise<string> {
    try {
      return (await createUserWithEmailAndPassword(this.auth, email, password)).user.uid;
    } catch (error) {
      throw named(error);
    }
  }

  /** Signs in again, so that the sign-in is younger than a reset of the password. */
  async confirmPassword(email: string, password: string): Promise<boolean> {
    // A kept sign-in is restored only some time after the start; until then `currentUser` is null
    // even for someone who is signed in.
    await this.auth.authStateReady();
    const { currentUser } = this.auth;
    if (!currentUser) return false;
    try {
      await reauthenticateWithCredential(currentUser, EmailAuthProvider.credential(email, password));
      return true;
    } catch (error) {
      if (isRefusal(error)) return false;
      throw named(error);
    }
  }

  async sendPasswordReset(email: string): Promise<void> {
    await sendPasswordResetEmail(this.auth, email);
  }

  async setLanguage(code: string): Promise<void> {
    // Firebase writes its e-mails, such as that for a new password, in this language.
    this.auth.languageCode = code;
  }

  async token(): Promise<string> {
    await this.auth.authStateReady();
    const { currentUser } = this.auth;
    if (!currentUser) throw new Error('Nobody is signed in.');
    // Firebase gives the token it has while that is valid, and asks for a new one otherwise.
    return currentUser.getIdToken();
  }

  async close(): Promise<void> {
    for (const connection of this.connections.values()) connection.close();
    await deleteApp(this.app);
  }

  private connectionTo(name: string): Connection {
    const known = this.connections.get(name);
    if (known) return known;
    // The name is encoded so that it stays one piece of the address: "a/b" becomes "a%2Fb".
    const database = getDatabase(this.app, this.settings.databases.url.replace('{name}', encodeURIComponent(name)));
    const opened = new Connection(database, (connection) => {
      // Only the watched database speaks for the connection. When it is back, all opened ones are
      // told to come back, before the page hears of it.
      if (connection !== this.watched) return;
      if (connection.isConnected) for (const each of this.connections.values()) each.comeBack();
      this.tellConnection(connection);
    });
    this.connections.set(name, opened);
    return opened;
  }

  private tellConnection(connection: Connection): void {
    // Silent for a database that is no longer watched, as when a delayed report comes after a
    // change, and for a state that the page knows already.
    if (connection !== this.watched || connection.isConnected === this.tellsConnected) return;
    this.tellsConnected = connection.isConnected;
    this.tell({ about: 'connection', connected: connection.isConnected });
  }
}
