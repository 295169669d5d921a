import { Map } from 'immutable';
import { keepEqual } from './keepEqual';

/** A collection that arrived whole, laid over the one that is held: entries that are equal stay the same objects. */
export function keptMap<Entry extends object>(
  former: Map<string, Entry>,
  incoming: Readonly<Record<string, Entry>> | null | undefined,
): Map<string, Entry> {
  const entries = Object.entries(incoming ?? {});
  const kept = Map(entries.map(([id, entry]): [string, Entry] => [id, keepEqual(former.get(id), entry)]));
  return kept.size === former.size && kept.every((entry, id) => former.get(id) === entry) ? former : kept;
}
