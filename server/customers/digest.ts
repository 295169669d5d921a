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
  private readonly parts = new Map<string, Promise<readonly Item[]>>();
  private forgotten = 0;

  constructor(private readonly read: (part: string) => Iterable<Item>) {}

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

  private async collect(part: string): Promise<readonly Item[]> {
    await turn();
    const items: Item[] = [];
    for (const item of this.read(part)) {
      if (isTurnOver()) await turn();
      items.push(item);
    }
    return items;
  }

  async of(parts: readonly string[]): Promise<Item[]> {
    const found: (readonly Item[])[] = [];
    for (const part of parts) {
      const collecting = this.parts.get(part) ?? this.collect(part);
      // Kept while it is being read: who writes meanwhile has it forgotten, and others can join.
      this.parts.set(part, collecting);
      try {
        found.push(await collecting);
      } catch (error) {
        this.parts.delete(part);
        throw error;
      }
    }
    return found.flat();
  }
}
