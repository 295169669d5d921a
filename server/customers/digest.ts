/** Gives others their turn in the middle of long work. */
export const turn = () => new Promise<void>((resolve) => setImmediate(resolve));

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
      const known = this.parts.get(part);
      const items = known ?? this.read(part);
      found.push(items);
      if (known) continue;
      this.parts.set(part, items);
      await turn();
    }
    return found.flat();
  }
}
