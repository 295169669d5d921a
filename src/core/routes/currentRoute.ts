import type { RouteEntry } from './routeEntry';

/** The entry that a tab shows, with its place in the menu. */
export interface CurrentRoute extends RouteEntry {
  readonly setIndex: number;
  readonly childIndex: number;
  /** Given to the entry's screen. */
  readonly props?: Readonly<Record<string, unknown>>;
}

type Tree = readonly RouteEntry[];

/** The entry at a place of the menu, inside its section's header of periods unless it has one of its own. */
export function routeAt(tree: Tree, setIndex: number, childIndex: number): CurrentRoute | undefined {
  const section = tree[setIndex];
  const entry = section?.children?.[childIndex];
  return entry && { setIndex, childIndex, ...(section.manager && { manager: section.manager }), ...entry };
}

/** The entry with a route value, else the first of the menu. */
export function routeOf(tree: Tree, value?: string): CurrentRoute | undefined {
  if (!value) return routeAt(tree, 0, 0);
  const setIndex = tree.findIndex(({ children }) => children?.some((entry) => entry.value === value));
  if (setIndex < 0) {
    console.warn(`No route found for value ${value}`);
    return routeAt(tree, 0, 0);
  }
  const childIndex = tree[setIndex]?.children?.findIndex((entry) => entry.value === value) ?? 0;
  return routeAt(tree, setIndex, childIndex);
}

/** The same entry in a menu that was built again; one that is gone gives way to what now has its place. */
export function keptRoute(tree: Tree, current: CurrentRoute | undefined): CurrentRoute | undefined {
  if (!current) return undefined;
  const { value, setIndex, childIndex, props } = current;
  const isThere = tree.some(({ children }) => children?.some((entry) => entry.value === value));
  const route = isThere ? routeOf(tree, value) : routeAt(tree, setIndex, childIndex);
  return route && { ...route, ...(props && { props }) };
}
