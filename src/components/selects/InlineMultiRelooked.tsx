import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { WithRelooking } from '../relooking';
import { colors, UI } from '../theme';
import { ChoiceRow } from './ChoiceRow';
import { colorOf } from './items';
import { TreeColumns, type TreeRowProps, type TreeSelectProps } from './TreeColumns';

interface InlineMultiRelookedProps extends TreeSelectProps {
  /** The width of every row. */
  itemWidth?: StyleProp<ViewStyle>;
  /** Leaves the colour marks out. */
  colorHidden?: boolean;
  /** Stands at the foot of the first column. */
  withButton?: ComponentType<{ style?: { container?: StyleProp<ViewStyle> }; onClick?: () => void }>;
  onButtonClick?: () => void;
}

const ROW_HEIGHT = 56;

/** Checks leaves of a tree that is shown in place, in the new look: the columns read as one box. */
export function InlineMultiRelooked({
  itemWidth,
  colorHidden,
  withButton: FooterButton,
  onButtonClick,
  ...props
}: InlineMultiRelookedProps) {
  return (
    <WithRelooking>
      <View style={styles.box}>
        <View style={styles.columns}>
          <TreeColumns
            {...props}
            Row={colorHidden ? PlainRow : ColoredRow}
            rowHeight={ROW_HEIGHT}
            rowStyle={itemWidth}
            columnStyle={styles.column}
            footer={FooterButton && <FooterButton style={{ container: styles.footer }} onClick={onButtonClick} />}
          />
        </View>
      </View>
    </WithRelooking>
  );
}

const ColoredRow = (props: TreeRowProps) => <PlainRow {...props} barColor={colorOf(props.item, true)} />;

const PlainRow = ({ item, style, ...row }: TreeRowProps & { barColor?: string }) => (
  <ChoiceRow {...row} text={item.name} style={[styles.row, row.isOpen && styles.open, style]} textStyle={styles.text} />
);

const styles = StyleSheet.create({
  box: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: colors.white,
  },
  // The outermost lines of the rows lie under the frame of the box.
  columns: { marginRight: -UI.borderWidth, marginBottom: -UI.borderWidth },
  column: { borderRightWidth: UI.borderWidth, borderRightColor: colors.grey200 },
  footer: { borderTopWidth: 0, borderBottomLeftRadius: 6 },
  row: { width: 292, minHeight: ROW_HEIGHT, borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  open: { backgroundColor: 'rgb(240, 240, 240)' },
  text: { color: colors.grey900, fontSize: 14 },
});
