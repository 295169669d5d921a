import { OrderedMap } from 'immutable';

interface Entry {
  readonly deletedAt?: number | string | null;
}

interface EntrySet extends Entry {
  readonly children?: OrderedMap<string, Entry>;
}

const isDeleted = ({ deletedAt }: Entry): boolean => Boolean(deletedAt);

/** There is something to show besides what goes on. */
export const hasDeletedEntries = (tree: OrderedMap<string, EntrySet>): boolean =>
  tree.some((set) => isDeleted(set) || Boolean(set.children?.some(isDeleted)));

/** One entry alone has no order. */
export const sortButtonIsVisible = (set: EntrySet): boolean =>
  !isDeleted(set) && (set.children?.filterNot(isDeleted).size ?? 0) > 1;

interface Named extends Entry {
  readonly name?: string;
  readonly color?: string | null;
}

/** What a sort screen lists: the entries of a set, or the sets themselves. */
export const entriesToSort = (
  tree: OrderedMap<string, Named & { readonly children: OrderedMap<string, Named> }>,
  setId?: string,
): OrderedMap<string, Named> =>
  OrderedMap<string, Named>(setId ? tree.get(setId)?.children : tree).filterNot(isDeleted);
