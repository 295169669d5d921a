/*
 * Keeps the selected ids in React state and logs each change before applying it, so a story sees
 * the arguments as the select gave them.
 */
import { useState } from 'react';
import type { StoryTools } from './story';

/** Holds what is chosen in a select of several items. */
export function useChosen({ action }: StoryTools, initial: readonly string[]) {
  const [selectedItems, setSelectedItems] = useState(initial);
  const logs = { select: action('onSelect'), remove: action('onRemove'), clear: action('clear') };
  return {
    selectedItems,
    onSelect(ids: string | readonly string[]) {
      logs.select(ids);
      // One id or several are accepted; the Set drops those already selected and keeps the order.
      setSelectedItems([...new Set([...selectedItems, ...[ids].flat()])]);
    },
    onRemove(ids: string | readonly string[]) {
      logs.remove(ids);
      setSelectedItems(selectedItems.filter((id) => ![ids].flat().includes(id)));
    },
    clear() {
      logs.clear();
      setSelectedItems([]);
    },
  };
}
