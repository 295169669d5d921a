import { useSelector } from 'react-redux';
import type { State } from '../../core/store/state';
import { colors, UI } from '../theme';
import { ChoiceList, type ChoiceListProps } from './ChoiceList';
import { setToOpen } from './items';

const LEAST_WIDTH = 280;

/** The list that a select opens, at least as wide as its field. */
export function SelectList(props: ChoiceListProps) {
  const fieldWidth = useSelector(
    ({ globalUI: { currentDropdown, currentPrompt } }: State) => (currentPrompt ?? currentDropdown)?.width ?? 0,
  );
  const columns = setToOpen(props.items) === undefined ? 1 : 2;
  const columnWidth = Math.max(LEAST_WIDTH, props.inline ? 0 : (fieldWidth - 2 * UI.borderWidth) / columns);
  return <ChoiceList {...props} look={{ rowHeight: 49, columnWidth, strongColor: colors.green500 }} />;
}
