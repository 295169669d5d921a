import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface CellsWrapperProps {
  isLast?: boolean;
  /** Per cent of the row; without it, blocks share the free width equally. */
  percentWidth?: number;
  withoutBorder?: boolean;
  children?: ReactNode;
}

/** Groups cells of a statistics table into a block that stands beside others. */
export const CellsWrapper = ({ isLast, percentWidth, withoutBorder, children }: CellsWrapperProps) => (
  <View
    role="table"
    style={[
      percentWidth === undefined ? styles.shared : { width: `${percentWidth}%` },
      !withoutBorder && [styles.bordered, !isLast && styles.spaced],
    ]}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({
  shared: { flex: 1 },
  bordered: {
    borderWidth: UI.borderWidth,
    borderTopColor: colors.white,
    borderRightColor: colors.white,
    borderBottomColor: UI.borderColor,
    borderLeftColor: UI.borderColor,
  },
  spaced: { marginRight: 12 },
});
