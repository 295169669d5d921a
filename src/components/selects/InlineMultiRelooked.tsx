import type { ComponentType } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Checkbox } from '../Checkbox';
import { WithRelooking } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { besideCheckbox } from './ChoiceList';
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
        <TreeColumns
          {...props}
          Row={colorHidden ? PlainRow : ColoredRow}
          rowHeight={ROW_HEIGHT}
          rowStyle={itemWidth}
          columnStyle={styles.column}
          footer={FooterButton && <FooterButton style={{ container: styles.footer }} onClick={onButtonClick} />}
        />
      </View>
    </WithRelooking>
  );
}

const ColoredRow = (props: TreeRowProps) => (
  <PlainRow {...props}>
    <View style={[styles.colorBar, { backgroundColor: props.item.color || UI.grey }]} />
  </PlainRow>
);

function PlainRow({
  item,
  subtitle,
  state,
  isOpen,
  onPress,
  onToggle,
  style,
  children,
}: TreeRowProps & { children?: React.ReactNode }) {
  const { name = '' } = item;
  return (
    <View style={[styles.row, isOpen && styles.open, style]}>
      {children}
      <Checkbox checked={state} onPress={onToggle} aria-label={name} wrapperStyle={styles.checkbox} />
      <Touchable
        {...(item.children ? { 'aria-expanded': isOpen } : besideCheckbox)}
        onPress={onPress}
        style={styles.content}
      >
        <Text style={styles.name}>
          {name}
          {subtitle ? <Text style={styles.subtitle}> {subtitle}</Text> : null}
        </Text>
      </Touchable>
    </View>
  );
}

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
  column: { borderRightWidth: UI.borderWidth, borderRightColor: colors.grey200 },
  footer: { borderBottomLeftRadius: 6 },
  row: {
    width: 292,
    flexDirection: 'row',
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  open: { backgroundColor: 'rgb(240, 240, 240)' },
  colorBar: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 4 },
  checkbox: { paddingLeft: 16, paddingRight: 6 },
  content: { flex: 1, minHeight: ROW_HEIGHT - 1, padding: 8, justifyContent: 'center' },
  name: { flexShrink: 1, color: colors.grey900, fontSize: 14 },
  subtitle: { color: colors.grey600 },
});
