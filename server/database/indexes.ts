import { isAtOrBelow, type Path } from './paths';
import { Index, type Move } from './queries';
import type { Storage } from './storage';

// Indexes of queries that nobody listens to any more are kept for the next time, up to this many.
const mostIdle = 200;
// Beyond this many children at once, building an index again is faster than following.
const mostMoves = 500;

interface Kept {
  parent: Path;
  index: Index;
  listeners: number;
}

/** What an operation did to the indexes it touched; 'rebuilt' where it went too far to be followed. */
export type Moves = Map<Index, Move[] | 'rebuilt'>;

/** The indexes that queries have asked for, kept true through every change. */
export class Indexes {
  private readonly kept = new Map<string, Kept>();

  constructor(private readonly storage: Storage) {}

  private keep(parent: Path, name: string): Kept {
    const id = `${parent.join('/')}?${name}`;
    const known = this.kept.get(id);
    if (known) {
      // The last ones used stand at the end.
      this.kept.delete(id);
      this.kept.set(id, known);
      return known;
    }
    if (this.kept.size >= mostIdle) {
      for (const [idle, { listeners }] of this.kept) {
        if (listeners > 0) continue;
        this.kept.delete(idle);
        break;
      }
    }
    const children = {
      keys: () => this.storage.keys(parent),
      has: (key: string) => this.storage.has([...parent, key]),
      all: (field: Path) => this.storage.fields(parent, field),
      one: (key: string, field: Path) => this.storage.field(parent, key, field),
    };
    const added = { parent, index: new Index(name, children), listeners: 0 };
    this.kept.set(id, added);
    return added;
  }

  get(parent: Path, name: string): Index {
    return this.keep(parent, name).index;
  }

  /** An index that stays until it is released. */
  hold(parent: Path, name: string): { index: Index; release(): void } {
    const kept = this.keep(parent, name);
    kept.listeners++;
    return {
      index: kept.index,
      release: () => {
        kept.listeners--;
      },
    };
  }

  follow(written: readonly Path[]): Moves {
    const moves: Moves = new Map();
    for (const { parent, index } of this.kept.values()) {
      const children = new Set<string>();
      let isRebuilt = false;
      for (const path of written) {
        const child = path[parent.length];
        if (child !== undefined && isAtOrBelow(path, parent)) children.add(child);
        else if (isAtOrBelow(parent, path)) isRebuilt = true;
      }
      if (isRebuilt || children.size > mostMoves) {
        index.reset();
        moves.set(index, 'rebuilt');
      } else if (children.size > 0) {
        moves.set(
          index,
          [...children].map((key) => index.update(key)),
        );
      }
    }
    return moves;
  }
}
