/** Plain data of the tree database. Lists come back as lists or as records "0", "1", … */
// biome-ignore lint/suspicious/noExplicitAny: what a node holds is known to the one function that reads it in
export type Stored = any;

/** The children that a read or a listener is about. */
export interface Query {
  /** A field of the children, or "key" for their keys. */
  readonly orderBy: string;
  readonly startAt?: string | number | boolean | null;
  readonly endAt?: string | number | boolean | null;
  readonly equalTo?: string | number | boolean | null;
  readonly limitToFirst?: number;
  readonly limitToLast?: number;
}

/** Goes with a write into the same database, so that a write is never made twice. */
export interface WriteMark {
  /** The professional who made the write: it is sent under no other sign-in. */
  readonly user: string;
  /** The run of the application that made the write. */
  readonly writer: string;
  /** Its place among the writes of that run. */
  readonly number: number;
}

export type FirebaseEvent =
  | { readonly about: 'account'; readonly uid: string | null }
  | { readonly about: 'connection'; readonly connected: boolean }
  | { readonly about: 'value'; readonly listener: number; readonly value: Stored }
  | {
      readonly about: 'child';
      readonly listener: number;
      readonly key: string;
      readonly value: Stored;
      readonly isRemoved: boolean;
    }
  | { readonly about: 'refusedListener'; readonly listener: number; readonly reason: string }
  /** What became of a write: confirmed, or refused with a reason. */
  | { readonly about: 'write'; readonly write: number; readonly refusal?: string };

/** A failure keeps its message and its code on the way between worker and page. */
export interface Failure {
  readonly message: string;
  readonly code?: string;
}

/** What the page can ask of the clients, which run in a worker. Databases go by their names. */
export interface FirebaseOperations {
  /** Rejects at once without a connection, unless the client holds the value. */
  read(database: string, path: string, query?: Query): Promise<Stored>;
  /** Resolves when the own listeners have seen the values; a 'write' event tells the server's answer. */
  write(database: string, write: number, values: Readonly<Record<string, Stored>>, mark?: WriteMark): Promise<void>;
  /** Removes the notes of writes that can't come a second time: those of the writers whose names lie between the two. */
  forgetWrites(first: string, last: string): Promise<void>;
  newKeys(database: string, path: string, count: number): Promise<string[]>;
  /** Takes the smallest free number from 1 on, or gives back the one that the holder has already. */
  reserveNumber(database: string, path: string, holder: string): Promise<number>;
  /** A plain write would make a reservation beside it fail. */
  freeNumber(database: string, path: string, number: number): Promise<void>;
  listenToValue(listener: number, database: string, path: string, query?: Query): Promise<void>;
  /** Resolves with the first contents; every later change is an event. */
  listenToChildren(
    listener: number,
    database: string,
    path: string,
    query?: Query,
  ): Promise<Readonly<Record<string, Stored>>>;
  stopListening(listener: number): Promise<void>;
  /** From now on, 'connection' events are about this database. */
  watchConnection(database: string): Promise<void>;
  /** The network may be back: tries to connect without further waiting. */
  reconnect(): Promise<void>;
  /** The network is gone: ends connections that would stay open without an answer. */
  hangUp(): Promise<void>;

  /** From now on, 'account' events tell who is signed in. */
  watchAccount(): Promise<void>;
  /**
   * False when e-mail and password are refused. Other failures of the accounts reject with "NETWORK_ERROR",
   * "TOO_MANY_ATTEMPTS" or "WEAK_PASSWORD".
   */
  signIn(email: string, password: string): Promise<boolean>;
  signInWithToken(token: string): Promise<void>;
  signOut(): Promise<void>;
  createAccount(email: string, password: string): Promise<string>;
  confirmPassword(email: string, password: string): Promise<boolean>;
  sendPasswordReset(email: string): Promise<void>;
  setLanguage(code: string): Promise<void>;
  token(): Promise<string>;
}

export interface ToWorker {
  readonly call: number;
  readonly name: keyof FirebaseOperations;
  readonly args: readonly unknown[];
}

export type FromWorker =
  /**
   * A large record comes in parts before its answer, so that taking it in doesn't stop the page. As JSON, which a page
   * reads several times faster than a copy of the record.
   */
  | { readonly part: number; readonly json: string }
  | { readonly answer: number; readonly result?: Stored; readonly failure?: Failure }
  | { readonly event: FirebaseEvent };
