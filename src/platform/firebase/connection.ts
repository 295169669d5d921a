import { type Database, goOffline, goOnline, onValue, ref } from 'firebase/database';

/** A connection that is being made, or was lost just now, is waited for. After that it counts as absent. */
const PATIENCE = 3000;
/** The client itself waits up to five minutes between two attempts: too long for a salon that is back. */
const LONGEST_PAUSE = 10_000;

/** Follows whether one database can be reached. */
export class Connection {
  isConnected = false;
  /** True once the connection has been missing for longer than a moment. */
  isAbsent = false;
  private readonly waiting = new Set<() => void>();
  private patience: ReturnType<typeof setTimeout> | undefined;
  private attempts: ReturnType<typeof setInterval> | undefined;

  constructor(
    readonly database: Database,
    private readonly changed: (connection: Connection) => void,
  ) {
    this.lost();
    onValue(ref(database, '.info/connected'), (snapshot) => {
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
    if (this.isConnected) return;
    goOffline(this.database);
    goOnline(this.database);
  }

  close(): void {
    this.found();
    goOffline(this.database);
  }

  private found(): void {
    clearTimeout(this.patience);
    clearInterval(this.attempts);
    this.isAbsent = false;
  }

  private lost(): void {
    this.attempts = setInterval(() => this.retry(), LONGEST_PAUSE);
    this.patience = setTimeout(() => {
      this.isAbsent = true;
      for (const callback of this.waiting) callback();
    }, PATIENCE);
  }
}
