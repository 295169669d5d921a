import { type Database, get, goOffline, goOnline, onValue, ref } from 'firebase/database';

/** A connection that is being made, or was lost just now, is waited for. After that it counts as absent. */
const PATIENCE = 3000;
/** The client itself waits up to five minutes between two attempts: too long for a salon that is back. */
const LONGEST_PAUSE = 10_000;
const PAUSE_BETWEEN_SIGNS = 10_000;
/** Long enough for the first contents of a large salon on a poor network, since answers come after them. */
const LONGEST_SILENCE = 45_000;

/** Follows whether one database can be reached. */
export class Connection {
  isConnected = false;
  /** True once the connection has been missing for longer than a moment. */
  isAbsent = false;
  /** Until then, the client answers what it follows as it was before it lost the connection. */
  hasCaughtUp: Promise<unknown> = Promise.resolve();
  private wasConnected = false;
  private readonly waiting = new Set<() => void>();
  private patience: ReturnType<typeof setTimeout> | undefined;
  private attempts: ReturnType<typeof setInterval> | undefined;
  private signs: ReturnType<typeof setInterval> | undefined;
  private readonly stopFollowing: () => void;

  constructor(
    readonly database: Database,
    private readonly changed: (connection: Connection) => void,
  ) {
    this.lost();
    this.stopFollowing = onValue(ref(database, '.info/connected'), (snapshot) => {
      if (snapshot.val() === this.isConnected) return;
      this.isConnected = !this.isConnected;
      if (this.isConnected) this.found();
      else this.lost();
      this.changed(this);
    });
  }

  /** Calls back once the database can't be reached; the result takes that back. */
  whenAbsent(callback: () => void): () => void {
    this.waiting.add(callback);
    // What the client holds is there within this turn.
    const late = this.isAbsent ? setTimeout(callback) : undefined;
    return () => {
      clearTimeout(late);
      this.waiting.delete(callback);
    };
  }

  /** What needs the server fails without a connection, unless the client knows the answer by itself. */
  async orAbsent<Result>(answer: Promise<Result>, message: string): Promise<Result> {
    let stopWaiting = () => {};
    const absence = new Promise<never>((_, reject) => {
      stopWaiting = this.whenAbsent(() => reject(new Error(message)));
    });
    try {
      return await Promise.race([answer, absence]);
    } finally {
      stopWaiting();
    }
  }

  retry(): void {
    if (!this.isConnected) this.connectAnew();
    // After a sleep of the device, only sending something shows that the server has hung up.
    else this.askForSign();
  }

  /**
   * Another database was reached again, so this one will be, too. It is called at once, and waited for like one that was
   * lost just now: the page counts as connected by then.
   */
  comeBack(): void {
    if (this.isConnected || !this.wasConnected) return;
    clearTimeout(this.patience);
    clearInterval(this.attempts);
    this.isAbsent = false;
    this.lost();
    this.hasCaughtUp = this.askForSign();
    this.connectAnew();
  }

  close(): void {
    this.stopFollowing();
    clearTimeout(this.patience);
    clearInterval(this.attempts);
    clearInterval(this.signs);
    goOffline(this.database);
  }

  /** Ends what is open. A server on this device is found again at once. */
  connectAnew(): void {
    goOffline(this.database);
    goOnline(this.database);
  }

  private found(): void {
    clearTimeout(this.patience);
    clearInterval(this.attempts);
    this.isAbsent = false;
    // Answered after all that has changed meanwhile.
    if (this.wasConnected) this.hasCaughtUp = this.askForSign();
    this.wasConnected = true;
    this.expectSigns();
  }

  /** A server that went to sleep closes nothing, and the client would count as connected for a quarter of an hour. */
  private expectSigns(): void {
    let silence = 0;
    clearInterval(this.signs);
    this.signs = setInterval(() => {
      if (silence === 0) {
        this.askForSign().then(() => {
          silence = 0;
        });
      }
      silence += PAUSE_BETWEEN_SIGNS;
      if (silence > LONGEST_SILENCE) this.connectAnew();
    }, PAUSE_BETWEEN_SIGNS);
  }

  /** Nothing is there and nobody listens to it, so only the server can answer, be it with a refusal. */
  private askForSign(): Promise<unknown> {
    return get(ref(this.database, 'app_settings/sign_of_life')).catch(() => undefined);
  }

  private lost(): void {
    this.hasCaughtUp = Promise.resolve();
    clearInterval(this.signs);
    this.attempts = setInterval(() => this.retry(), LONGEST_PAUSE);
    this.patience = setTimeout(() => {
      this.isAbsent = true;
      this.hasCaughtUp = Promise.resolve();
      for (const callback of this.waiting) callback();
    }, PATIENCE);
  }
}
