import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { AddButton } from '../buttons/AddButton';
import { ExportButton } from '../buttons/ExportButton';
import { ScanButton } from '../buttons/ScanButton';
import { SortButton } from '../buttons/SortButton';
import { SynchronizeButton } from '../buttons/SynchronizeButton';
import { VisibilityButton } from '../buttons/VisibilityButton';
import { SearchInput } from '../inputs/SearchInput';
import { colors, UI } from '../theme';
import { type Contents, SideContents } from './SideContents';

/** Each control shows when its callback is given. Labels are translation keys; an empty one means the usual label. */
interface AdminIndexHeaderProps {
  onCreatePress?: () => void;
  createLabel?: string;
  onExportPress?: () => void;
  exportLabel?: string;
  onSortPress?: () => void;
  sortLabel?: string;
  onToggleShowDeleted?: () => void;
  isDisplayingDeleted?: boolean;
  displayDeletedLabel?: string;
  hideDeletedLabel?: string;
  onSynchronize?: () => void;
  synchronizeLabel?: string;
  onScan?: () => void;
  scanLabel?: string;
  onSearchQueryChange?: (text: string) => void;
  searchQuery?: string;
  searchPlaceholderLabel?: string;
  /** Room for a long hint. */
  searchWidth?: number;
  additionnalContentsLeftSide?: Contents;
  additionnalContentsRightSide?: Contents;
}

/** The toolbar above an administration list. */
export function AdminIndexHeader(props: AdminIndexHeaderProps) {
  const { onExportPress, onCreatePress, onSortPress, onToggleShowDeleted, onSynchronize, onScan } = props;
  const buttons: [string, ReactElement | undefined][] = [
    ['export', onExportPress && <ExportButton localizedText={props.exportLabel} onPress={onExportPress} />],
    ['create', onCreatePress && <AddButton localizedText={props.createLabel} onPress={onCreatePress} />],
    ['sort', onSortPress && <SortButton localizedText={props.sortLabel} onPress={onSortPress} />],
    [
      'showDeleted',
      onToggleShowDeleted && (
        <VisibilityButton
          isClosed={props.isDisplayingDeleted}
          localizedOpenText={props.displayDeletedLabel ?? ''}
          localizedClosedText={props.hideDeletedLabel ?? ''}
          onPress={onToggleShowDeleted}
        />
      ),
    ],
    [
      'synchronize',
      onSynchronize && <SynchronizeButton localizedText={props.synchronizeLabel} onPress={onSynchronize} />,
    ],
    ['scan', onScan && <ScanButton localizedText={props.scanLabel} onPress={onScan} />],
  ];
  return (
    <View style={styles.header}>
      <View style={[styles.side, styles.left]}>
        {buttons.map(
          ([name, button]) =>
            button && (
              <View key={name} testID={`adminIndexHeader-${name}-container`}>
                {button}
              </View>
            ),
        )}
        <SideContents
          contents={props.additionnalContentsLeftSide}
          testID="adminIndexHeader-additionnal-left-container"
        />
      </View>
      <View style={[styles.side, styles.right]}>
        <SideContents
          contents={props.additionnalContentsRightSide}
          testID="adminIndexHeader-additionnal-right-container"
        />
        {props.onSearchQueryChange && (
          <View testID="adminIndexHeader-search-container">
            <SearchInput
              value={props.searchQuery ?? ''}
              onChange={props.onSearchQueryChange}
              localizedPlaceholder={props.searchPlaceholderLabel}
              style={props.searchWidth ? { container: { width: props.searchWidth } } : undefined}
            />
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    minHeight: 60,
    paddingVertical: 8,
    paddingHorizontal: 16,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    columnGap: 24,
    rowGap: 8,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  side: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 24 },
  // Its longest button fits in; where there is less room, the search stands below.
  left: { flex: 1, minWidth: 250 },
  right: { justifyContent: 'flex-end', rowGap: 8, marginLeft: 'auto' },
});
