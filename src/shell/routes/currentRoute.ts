import type { RouteEntry } from './routeEntry';

/** The entry that a tab shows, with its place in the menu. */
export interface CurrentRoute extends RouteEntry {
  readonly setIndex: number;
  readonly childIndex: number;
  /** The entries of its section, itself included. */
  readonly siblings?: readonly RouteEntry[];
  /** Given to the entry's screen. */
  readonly props?: Readonly<Record<string, unknown>>;
}

type Tree = readonly RouteEntry[];

/** The entry at a place of the menu, inside its section's header of periods unless it has one of its own. */
export function routeAt(tree: Tree, setIndex: number, childIndex: number): CurrentRoute | undefined {
  const section = tree[setIndex];
  const entry = section?.children?.[childIndex];
  return entry && { setIndex, childIndex, siblings: section.children, manager: section.manager, ...entry };
}

/** Where the first entry stands that fits; the first of all, with a warning, when none does. */
function placeIn(entries: Tree, fits: (entry: RouteEntry) => boolean | undefined, warning: string): number {
  const place = entries.findIndex(fits);
  if (place < 0) console.warn(warning);
  return Math.max(place, 0);
}

/** The entry with a route value, else the first of the menu. */
export function routeOf(tree: Tree, value?: string): CurrentRoute | undefined {
  if (!value || tree.length === 0) return routeAt(tree, 0, 0);
  const isWanted = (entry: RouteEntry) => entry.value === value;
  const setIndex = placeIn(tree, ({ children }) => children?.some(isWanted), `😨 No route found for value ${value}`);
  const entries = tree[setIndex]?.children ?? [];
  return routeAt(tree, setIndex, placeIn(entries, isWanted, `😨 No sub route found for value ${value}`));
}

/** Two entries of one menu can share a value, and entries of two sections a title. */
const isSame = (a: RouteEntry, b?: RouteEntry): boolean =>
  a.value === b?.value && a.localizedTitle === b?.localizedTitle;

/** The same entry in a menu that was built again; one that is gone gives way to what now has its place. */
export function keptRoute(tree: Tree, current: CurrentRoute | undefined): CurrentRoute | undefined {
  if (!current) return undefined;
  const { setIndex, childIndex, props } = current;
  const atItsPlace = routeAt(tree, setIndex, childIndex) ?? routeAt(tree, 0, 0);
  const places = tree.flatMap(({ children = [] }, set) => children.map((_, child) => routeAt(tree, set, child)));
  const route = [atItsPlace, ...places].find((each) => isSame(current, each)) ?? atItsPlace;
  return route && { ...route, props };
}
