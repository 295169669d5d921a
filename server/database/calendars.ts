import type { Path } from './paths';
import type { Change, Tree } from './tree';
import { type Value, within } from './values';

/** Knows which salon lists a calendar, without searching the salons at every access. */
export class CalendarOwners {
  private readonly owners = new Map<string, string>();
  private readonly calendars = new Map<string, Set<string>>();
  private readonly stop: () => void;

  constructor(private readonly tree: Tree) {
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
    const businesses = this.tree.valueAt(name, ['businesses']);
    const known = [...this.calendars.keys()]
      .filter((id) => id.startsWith(`${name}/`))
      .map((id) => id.slice(name.length + 1));
    for (const businessId of new Set([...known, ...Object.keys(businesses ?? {})])) this.read(name, businessId);
  }

  private read(name: string, businessId: string): void {
    const id = `${name}/${businessId}`;
    const listed = new Set(calendarsIn(this.tree.valueAt(name, ['businesses', businessId, 'calendars'])));
    for (const calendarId of this.calendars.get(id) ?? []) {
      if (!listed.has(calendarId)) this.owners.delete(calendarId);
    }
    for (const calendarId of listed) this.owners.set(calendarId, businessId);
    this.calendars.set(id, listed);
  }
}

/** The calendars that the sets of a salon name. */
export function calendarsIn(sets: Value): string[] {
  return Object.values(sets ?? {}).flatMap((set) => Object.keys(within(set, ['children']) ?? {}));
}
