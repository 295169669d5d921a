import type { Database } from './database';
import { serverDatabase } from './names';
import type { Path } from './paths';
import type { Change, Tree } from './tree';
import { isBranch, type Value, within } from './values';

const memory = 'calendar_owners';

/**
 * Knows whose a calendar is, without searching the salons at every access: it belongs to the salon that listed it first,
 * also when that doesn't list it any more. Else its visits would be open to whoever names it next.
 */
export class CalendarOwners {
  private readonly owners = new Map<string, string>();
  private readonly stop: () => void;
  /** Not noted yet. */
  private news: Record<string, string> = {};

  constructor(private readonly tree: Tree) {
    const noted = tree.valueAt(serverDatabase, [memory]);
    for (const [id, owner] of Object.entries(isBranch(noted) ? noted : {})) this.owners.set(id, String(owner));
    for (const name of tree.names()) this.readAll(name);
    this.stop = tree.follow((change) => this.refresh(change));
  }

  close(): void {
    this.stop();
  }

  salonOf(calendarId: string): string | undefined {
    return this.owners.get(calendarId);
  }

  static areTouchedBy(path: Path): boolean {
    return path.length === 0 || (path[0] === 'businesses' && (path.length < 3 || path[2] === 'calendars'));
  }

  private refresh({ name, written }: Change): void {
    for (const path of written) {
      if (!CalendarOwners.areTouchedBy(path)) continue;
      const businessId = path[1];
      if (businessId === undefined) this.readAll(name);
      else this.read(name, businessId);
    }
  }

  private readAll(name: string): void {
    for (const businessId of Object.keys(this.tree.valueAt(name, ['businesses']) ?? {})) this.read(name, businessId);
  }

  private read(name: string, businessId: string): void {
    for (const calendarId of calendarsIn(this.tree.valueAt(name, ['businesses', businessId, 'calendars']))) {
      if (this.owners.has(calendarId)) continue;
      this.owners.set(calendarId, businessId);
      if (Object.keys(this.news).length === 0) setImmediate(() => this.note());
      this.news[calendarId] = businessId;
    }
  }

  /** Together, and not in the middle of the write that told of them. */
  private note(): void {
    const { news } = this;
    this.news = {};
    this.tree
      .update(serverDatabase, memory, news)
      .catch((error) => console.error('The owners of new calendars were not noted:', error));
  }
}

/** The salon of a calendar, as noted. */
export function ownerOf(database: Database, calendarId: string): string | undefined {
  const owner = database.read(serverDatabase, `${memory}/${calendarId}`);
  return typeof owner === 'string' ? owner : undefined;
}

/** The calendars that the sets of a salon name. */
export function calendarsIn(sets: Value): string[] {
  return Object.values(sets ?? {}).flatMap((set) => Object.keys(within(set, ['children']) ?? {}));
}
