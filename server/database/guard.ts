/*
 * Answers whether a client may read or write a path, and refuses where no single line of the rules
 * settles it. A decision first picks the line for the path, then gives that line's function the
 * keys matched by its pattern and ways to look at the data before and after the writes. Reads go
 * through the same steps with an empty set of writes.
 */
import type { Access } from './access';
import { CalendarOwners } from './calendars';
import { serverDatabase } from './names';
import type { Path } from './paths';
import { PlacedWrites } from './placedWrites';
import { rules } from './rules';
import type { Change, Tree, Writes } from './tree';

const lines = rules.map(([pattern, read, write]) => ({ pattern: pattern.split('/'), read, write }));

type Line = (typeof lines)[number];
type Act = 'read' | 'write';

const nothing = new PlacedWrites([]);

/**
 * Compares only the first keys, as many as length says; a pattern key starting with "$" matches
 * any key.
 */
const fits = (pattern: readonly string[], path: Path, length: number) => {
  for (let depth = 0; depth < length; depth++) {
    if (pattern[depth] !== path[depth] && !pattern[depth]?.startsWith('$')) return false;
  }
  return true;
};

/** The line that holds for a path, unless lines below it give another right. */
function lineFor(path: Path, act: Act): Line | undefined {
  let found: Line | undefined;
  // The longest fitting pattern wins: of two that fit with one and three keys, the one with three.
  // At equal length the earlier line stays.
  for (const line of lines) {
    const { length } = line.pattern;
    if (length <= path.length && length > (found?.pattern.length ?? 0) && fits(line.pattern, path, length))
      found = line;
  }
  // Access to a path covers all below it, so one deeper line with another right refuses the whole.
  // Rights are compared as function references, not by what they do.
  const isMixed = lines.some(
    ({ pattern, [act]: right }) =>
      pattern.length > path.length && right !== found?.[act] && fits(pattern, path, path.length),
  );
  return isMixed ? undefined : found;
}

/** Decides by the table of rules what a client may do. */
export class Guard {
  private readonly calendars: CalendarOwners;

  constructor(private readonly tree: Tree) {
    this.calendars = new CalendarOwners(tree);
  }

  close(): void {
    this.calendars.close();
  }

  mayRead(uid: string | undefined, name: string, path: Path): boolean {
    return this.may('read', uid, name, path, nothing);
  }

  mayWrite(uid: string | undefined, name: string, writes: Writes): boolean {
    const placed = new PlacedWrites(writes);
    // One refused path refuses all the writes. Each is judged with the whole set in view, so a
    // rule can take the others into account.
    return writes.every(([path]) => this.may('write', uid, name, path, placed));
  }

  private may(act: Act, uid: string | undefined, name: string, path: Path, writes: PlacedWrites): boolean {
    const line = name === serverDatabase ? undefined : lineFor(path, act);
    if (line === undefined) return false;
    const { tree, calendars } = this;
    // With a pattern of two keys and a path of four, the first two are the place and the last two
    // go into below.
    const place = path.slice(0, line.pattern.length);
    const keys: Record<string, string> = {};
    line.pattern.forEach((key, depth) => {
      if (key.startsWith('$')) keys[key.slice(1)] = place[depth] ?? '';
    });
    const valueAfter = (wanted: Path) => tree.preview(name, wanted, writes);
    const access: Access = {
      tree,
      calendars,
      uid,
      name,
      keys,
      below: path.slice(place.length),
      writes,
      // These two take paths relative to the place, while valueAfter counts from the top of the
      // tree.
      record: (...below) => tree.valueAt(name, [...place, ...below]),
      recordAfter: (...below) => valueAfter([...place, ...below]),
      valueAfter,
    };
    return line[act](access);
  }

  /** Whether a change may have ended somebody's right to listen. */
  static isTouchedBy({ written }: Change): boolean {
    // A write at the root has no first key; undefined differs from false, so it counts as
    // touching.
    return written.some((path) => path[0]?.startsWith('pros') !== false || CalendarOwners.areTouchedBy(path));
  }
}
