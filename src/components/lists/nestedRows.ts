/** What is read of an item besides its id and name. */
export interface ListedItem {
  readonly isFirstLabel?: boolean;
  readonly isSecondLabel?: boolean;
  readonly giftVoucher?: boolean;
}

/** By name: lists are sets of items, records are groups of sets and groups; anything else is not drawn. */
export interface NestedData {
  readonly [name: string]: unknown;
}

interface NestedRow {
  readonly kind: 'group' | 'set' | 'item';
  readonly name: string;
  /** Its own id, or those of all items below it. */
  readonly ids: readonly string[];
  readonly isTop: boolean;
  readonly item?: ListedItem;
}

const isRecord = (value: unknown): value is NestedData => typeof value === 'object' && value !== null;

const textIn = (record: NestedData, field: string): string | undefined => {
  const value = record[field];
  return value === undefined || value === null ? undefined : String(value);
};

/** The rows from top to bottom: each set and group above what it holds. */
export function nestedRows(data: NestedData, idKey: string, displayKey: string, isTop = true): NestedRow[] {
  return Object.entries(data).flatMap(([name, entry]): NestedRow[] => {
    if (!isRecord(entry)) return [];
    const below = Array.isArray(entry)
      ? entry.filter(isRecord).map(
          (item): NestedRow => ({
            kind: 'item',
            name: textIn(item, displayKey) ?? '',
            ids: [textIn(item, idKey) ?? []].flat(),
            isTop: false,
            item,
          }),
        )
      : nestedRows(entry, idKey, displayKey, false);
    const ids = [...new Set(below.flatMap((row) => (row.kind === 'item' ? row.ids : [])))];
    return [{ kind: Array.isArray(entry) ? 'set' : 'group', name, ids, isTop }, ...below];
  });
}
