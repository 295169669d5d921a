import type { CalendarOwners } from './calendars';
import type { Path } from './paths';
import type { PlacedWrites } from './placedWrites';
import type { Tree } from './tree';
import type { Value } from './values';

/** Who wants to read or write what, as the rights see it. */
export interface Access {
  tree: Tree;
  calendars: CalendarOwners;
  /** Nobody's, before a client has signed in. */
  uid: string | undefined;
  name: string;
  /** The keys that stand at the "$…" of the pattern. */
  keys: Readonly<Record<string, string>>;
  /** The keys that lead from the place of the pattern to what is read or written. */
  below: Path;
  /** All that is written in one step, of which this is a part; nothing for reads. */
  writes: PlacedWrites;
  /** What the place of the pattern holds, or a place below it. */
  record(...below: Path): Value;
  /** What it holds after the write; the same as before for reads. */
  recordAfter(...below: Path): Value;
  /** What any other place holds after the write. */
  valueAfter(path: Path): Value;
}

export type Right = (access: Access) => boolean;
