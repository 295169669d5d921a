import type { OrderedMap } from 'immutable';
import { useEffect, useMemo, useState } from 'react';
import { normalizeString } from '../helpers/texts';

interface SetOf<Item> {
  readonly children: OrderedMap<string, Item>;
}

/** A text of an entry, or of the set that holds it. */
type Key<Item, ItemsSet> = (item: Item, set: ItemsSet) => string | null | undefined;

/** The sets with those entries of which a text holds the query, whatever its accents and capitals. */
export function getFilteredMap<Item, ItemsSet extends SetOf<Item>>(
  tree: OrderedMap<string, ItemsSet>,
  keys: readonly Key<Item, ItemsSet>[],
  query: string,
): OrderedMap<string, ItemsSet> {
  const sought = normalizeString(query);
  return tree
    .map((set) => ({
      ...set,
      children: set.children.filter((item) =>
        keys.some((key) => normalizeString(String(key(item, set) ?? '')).includes(sought)),
      ),
    }))
    .filter(({ children }) => children.size > 0);
}

const PAUSE_IN_TYPING = 500;

/** What was typed, and the part of the tree that it asks for. The text stays when the tree changes. `keys` is constant. */
export function useSearch<Item, ItemsSet extends SetOf<Item>>(
  tree: OrderedMap<string, ItemsSet>,
  keys: readonly Key<Item, ItemsSet>[],
) {
  const [query, setQuery] = useState('');
  const [applied, setApplied] = useState('');
  useEffect(() => {
    const timer = setTimeout(() => setApplied(query.trim()), PAUSE_IN_TYPING);
    return () => clearTimeout(timer);
  }, [query]);
  const found = useMemo(() => (applied ? getFilteredMap(tree, keys, applied) : tree), [tree, keys, applied]);
  return { query, setQuery, found };
}
