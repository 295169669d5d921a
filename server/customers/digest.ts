const waiting: (() => void)[] = [];

/** Milliseconds of work, and of rest after it: a write goes through several rounds of the event loop until it is on disk. */
const [stretch, rest] = [10, 2];
let restedAt = 0;
let beganAt = 0;

/** Asked in the middle of a long loop: whether it is time for a `turn`. */
export const isTurnOver = (): boolean => performance.now() - beganAt > stretch;

function goOn(): void {
  beganAt = performance.now();
  waiting.shift()?.();
  if (waiting.length > 0) setImmediate(restOrGoOn);
}

function restOrGoOn(): void {
  if (performance.now() - restedAt < stretch) goOn();
  else {
    setTimeout(() => {
      restedAt = performance.now();
      goOn();
    }, rest);
  }
}

/**
 * Gives others their turn in the middle of long work. However many do such work at the same time, what comes from
 * outside is looked at after each piece.
 */
export const turn = () =>
  new Promise<void>((resolve) => {
    waiting.push(resolve);
    if (waiting.length === 1) setImmediate(restOrGoOn);
  });

/** What is made of the parts of a large collection. A part that has changed is read again before the next answer. */
export class Digest<Item> {
  private readonly parts = new Map<string, readonly Item[]>();
  private forgotten = 0;

  constructor(private readonly read: (part: string) => readonly Item[]) {}

  /** Another number after every change: what was made of all parts counts as long as it stays. */
  get version(): number {
    return this.forgotten;
  }

  /** Without a part, all of them. */
  forget(part?: string) {
    this.forgotten += 1;
    if (part === undefined) this.parts.clear();
    else this.parts.delete(part);
  }

  async of(parts: readonly string[]): Promise<Item[]> {
    const found: (readonly Item[])[] = [];
    for (const part of parts) {
      // Others who ask for the same may have read it meanwhile.
      if (!this.parts.has(part)) await turn();
      const items = this.parts.get(part) ?? this.read(part);
      this.parts.set(part, items);
      found.push(items);
    }
    return found.flat();
  }
}
