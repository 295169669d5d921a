import { isCollection, isIndexed, isKeyed, isOrdered, List, Map, OrderedMap, OrderedSet, Set } from 'immutable';
import type { Stored } from '../platform/firebase/protocol';

/** Marks a collection in the text. A plain record with this field is marked as well, so that it stays one. */
const KIND = '@kind';

const rebuild: Readonly<Record<string, (content: Stored) => unknown>> = {
  map: (entries) => Map(entries),
  orderedMap: (entries) => OrderedMap(entries),
  list: (members) => List(members),
  set: (members) => Set(members),
  orderedSet: (members) => OrderedSet(members),
  record: (entries) => Object.fromEntries(entries),
};

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function marked(value: unknown): unknown {
  if (isCollection(value)) {
    const isSorted = isOrdered(value);
    if (isKeyed(value)) {
      return { [KIND]: isSorted ? 'orderedMap' : 'map', content: value.entrySeq().toArray().map(marked) };
    }
    const kind = isIndexed(value) ? 'list' : isSorted ? 'orderedSet' : 'set';
    return { [KIND]: kind, content: value.valueSeq().toArray().map(marked) };
  }
  if (Array.isArray(value)) return value.map(marked);
  if (!isRecord(value)) return value;
  const entries = Object.entries(value).map(([key, member]): [string, unknown] => [key, marked(member)]);
  return KIND in value ? { [KIND]: 'record', content: entries } : Object.fromEntries(entries);
}

/** A text from which `deserialize` makes the same values again, plain and immutable collections apart. */
export const serialize = (value: unknown): string => JSON.stringify(marked(value));

export const deserialize = (text: string): unknown =>
  JSON.parse(text, (_, value: unknown) => {
    if (!isRecord(value) || typeof value[KIND] !== 'string') return value;
    return rebuild[value[KIND]]?.(value['content']);
  });
