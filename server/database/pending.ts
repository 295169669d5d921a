import type { Path } from './paths';

interface Place {
  /** Text of the entry, null when it was removed, undefined when nothing is pending here. */
  text?: string | null;
  batch: number;
  below?: Map<string, Place>;
}

/** Entries that were written but are not yet on disk, kept as a tree so that those below a path are found quickly. */
export class Pending {
  private readonly top: Place = { batch: 0 };

  private place(path: Path): Place | undefined {
    let place: Place | undefined = this.top;
    for (const key of path) {
      place = place.below?.get(key);
      if (place === undefined) return undefined;
    }
    return place;
  }

  get(path: Path): string | null | undefined {
    return this.place(path)?.text;
  }

  set(path: Path, text: string | null, batch: number): void {
    let place = this.top;
    for (const key of path) {
      place.below ??= new Map();
      let next = place.below.get(key);
      if (next === undefined) {
        next = { batch };
        place.below.set(key, next);
      }
      place = next;
    }
    place.text = text;
    place.batch = batch;
  }

  /** Forgets an entry that has reached the disk, unless it was written again since. */
  settle(path: Path, batch: number): void {
    const passed: [Map<string, Place>, string][] = [];
    let place = this.top;
    for (const key of path) {
      const next = place.below?.get(key);
      if (place.below === undefined || next === undefined) return;
      passed.push([place.below, key]);
      place = next;
    }
    if (place.batch !== batch) return;
    place.text = undefined;
    for (const [siblings, key] of passed.reverse()) {
      const emptied = siblings.get(key);
      if (emptied?.text !== undefined || emptied?.below?.size) return;
      siblings.delete(key);
    }
  }

  clear(): void {
    this.top.below = undefined;
  }

  /** The pending entries below a path, with their keys relative to it. */
  *below(path: Path): Generator<[path: string[], text: string | null]> {
    const start = this.place(path);
    if (start?.below) yield* this.walk(start, []);
  }

  private *walk(place: Place, path: string[]): Generator<[path: string[], text: string | null]> {
    for (const [key, child] of place.below ?? []) {
      if (child.text !== undefined) yield [[...path, key], child.text];
      if (child.below?.size) yield* this.walk(child, [...path, key]);
    }
  }
}
