import { WithRelooking } from '../relooking';
import { colors, UI } from '../theme';
import { ChoiceList, type ChoiceListProps } from './ChoiceList';

/** Fields and rows of the new look have one size, so that the open list continues its field. */
export const RELOOKED_ROW = { width: 292, height: 56 };

const look = {
  rowHeight: RELOOKED_ROW.height,
  columnWidth: RELOOKED_ROW.width - 2 * UI.borderWidth,
  hasBars: true,
  strongColor: colors.grey800,
  textStyle: { color: colors.grey900, fontSize: 14 },
};

export const RelookedSelectList = (props: ChoiceListProps) => (
  <WithRelooking>
    <ChoiceList {...props} look={look} />
  </WithRelooking>
);
