import type { Path } from './paths';
import type { Writes } from './tree';

interface Place {
  readonly writes: Writes[number][];
  readonly below: Map<string, Place>;
}

const newPlace = (): Place => ({ writes: [], below: new Map() });

/** What is written in one step, by its paths: the writes around a place are found without looking through all. */
export class PlacedWrites {
  private readonly top = newPlace();

  constructor(writes: Writes) {
    for (const write of writes) {
      let place = this.top;
      for (const key of write[0]) {
        const next = place.below.get(key) ?? newPlace();
        place.below.set(key, next);
        place = next;
      }
      place.writes.push(write);
    }
  }

  /** Those above a place, at it and below it. */
  around(path: Path): Writes {
    const found: Writes[number][] = [];
    let place = this.top;
    for (const key of path) {
      found.push(...place.writes);
      const next = place.below.get(key);
      if (!next) return found;
      place = next;
    }
    const places = [place];
    for (const { writes, below } of places) {
      found.push(...writes);
      for (const next of below.values()) places.push(next);
    }
    return found;
  }
}
