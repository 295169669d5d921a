import type { OrderedMap } from 'immutable';
import { type ComponentType, useState } from 'react';
import { AdminIndex } from '../components/adminIndex/AdminIndex';
import { AdminIndexHeader } from '../components/adminIndex/AdminIndexHeader';
import { AdminIndexItem, type AdminIndexItemProps } from '../components/adminIndex/AdminIndexItem';
import { AdminIndexItemsList, type AdminItemProps } from '../components/adminIndex/AdminIndexItemsList';
import type { AdminRecord } from '../components/adminIndex/adminRows';

interface DefinitionsPageProps<Entry extends AdminRecord> {
  /** The group of its texts. */
  texts: string;
  entries: OrderedMap<string, Entry>;
  row: ComponentType<AdminItemProps<Entry>>;
  onCreate?: () => void;
  onSort: () => void;
  /** Unless told otherwise, there must be something to sort. */
  canSort?: boolean;
}

/** The page on which a salon keeps one kind of what its register offers. */
export function DefinitionsPage<Entry extends AdminRecord>({
  texts,
  entries,
  row,
  onCreate,
  onSort,
  canSort = entries.size > 0,
}: DefinitionsPageProps<Entry>) {
  const [showsDeleted, setShowsDeleted] = useState(false);
  const hasDeleted = entries.some(({ deletedAt }) => Boolean(deletedAt));
  return (
    <AdminIndex
      headerComponent={
        <AdminIndexHeader
          onCreatePress={onCreate}
          createLabel={`${texts}/buttons/add`}
          onSortPress={canSort ? onSort : undefined}
          sortLabel={`${texts}/buttons/sort`}
          onToggleShowDeleted={hasDeleted ? () => setShowsDeleted(!showsDeleted) : undefined}
          isDisplayingDeleted={showsDeleted}
          displayDeletedLabel={`${texts}/buttons/showDeleted`}
          hideDeletedLabel={`${texts}/buttons/hideDeleted`}
        />
      }
      itemsListComponent={<AdminIndexItemsList tree={entries} isDisplayingDeleted={showsDeleted} itemComponent={row} />}
    />
  );
}

interface DefinitionRowProps extends Omit<AdminIndexItemProps, 'title' | 'color' | 'isDeleted' | 'isRootTreeStyle'> {
  entry: AdminRecord & { readonly name?: string | null; readonly color?: string | null };
}

export const DefinitionRow = ({ entry: { name, color, deletedAt }, ...row }: DefinitionRowProps) => (
  <AdminIndexItem {...row} isRootTreeStyle title={name ?? ''} color={color} isDeleted={Boolean(deletedAt)} />
);
