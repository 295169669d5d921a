import type { OrderedMap } from 'immutable';

export interface AdminRecord {
  /** Of a record that was deleted and can be restored. */
  readonly deletedAt?: number | string | null;
  /** Its place among its siblings. */
  readonly sort?: number | null;
}

export interface AdminSet<Member> extends AdminRecord {
  readonly children?: OrderedMap<string, Member>;
}

/** What a row component reads besides the record's own fields. */
interface RowFields {
  /** Its position among the siblings shown, before they are sorted. */
  readonly index: number;
  readonly isDisplayingDeleted: boolean;
}

interface Row<Shown> {
  readonly id: string;
  readonly data: Shown & RowFields;
  /** The sets around it, outermost first. */
  readonly parentsIds: readonly string[];
  /** How many of the sets around it, or of those and itself, end with this row. */
  readonly endingSets: number;
}

export interface ItemRow<Item> extends Row<Item> {
  readonly isSet: false;
}

export interface SetRow<ItemsSet> extends Row<ItemsSet> {
  readonly isSet: true;
  readonly isCollapsed: boolean;
}

type AdminRow<Item, ItemsSet> = ItemRow<Item> | SetRow<ItemsSet>;

interface Shown {
  isDisplayingDeleted: boolean;
  /** Records of the first level are sets, with or without children. */
  assumeHasChildren?: boolean;
  /** By `pathOf`. */
  collapsedSets: ReadonlySet<string>;
}

export const pathOf = (parentsIds: readonly string[], id: string): string => [...parentsIds, id].join('/');

/** The rows of a tree from top to bottom, siblings in the order of `sort`; those without one come last. */
export function adminRows<Item extends AdminRecord, ItemsSet extends AdminSet<Item | ItemsSet>>(
  tree: OrderedMap<string, Item | ItemsSet>,
  shown: Shown,
  parentsIds: readonly string[] = [],
): AdminRow<Item, ItemsSet>[] {
  const { isDisplayingDeleted, assumeHasChildren, collapsedSets } = shown;
  const isSet = (record: Item | ItemsSet): record is ItemsSet =>
    assumeHasChildren || ('children' in record && record.children !== undefined);

  const siblings = [...tree]
    .filter(([, { deletedAt }]) => isDisplayingDeleted || !deletedAt)
    .map(([id, record], index) => ({ id, record, fields: { index, isDisplayingDeleted } }))
    .sort((a, b) => (a.record.sort ?? Number.MAX_VALUE) - (b.record.sort ?? Number.MAX_VALUE));

  return siblings.flatMap(({ id, record, fields }): AdminRow<Item, ItemsSet>[] => {
    if (!isSet(record)) return [{ isSet: false, id, data: { ...record, ...fields }, parentsIds, endingSets: 0 }];
    const isCollapsed = collapsedSets.has(pathOf(parentsIds, id));
    const rows: AdminRow<Item, ItemsSet>[] = [
      { isSet: true, id, data: { ...record, ...fields }, parentsIds, isCollapsed, endingSets: 0 },
    ];
    if (record.children && !isCollapsed) {
      rows.push(...adminRows(record.children, { ...shown, assumeHasChildren: false }, [...parentsIds, id]));
    }
    const last = rows.pop();
    return last ? [...rows, { ...last, endingSets: last.endingSets + 1 }] : rows;
  });
}
