import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors } from '../theme';

interface ToggleSwitchProps {
  isChecked?: boolean;
  onToggle?: (isChecked: boolean) => void;
  label?: string;
  labelPosition?: 'left' | 'right';
  labelStyle?: StyleProp<TextStyle>;
  size?: keyof typeof SIZES;
  trackOnStyle?: StyleProp<ViewStyle>;
  trackOffStyle?: StyleProp<ViewStyle>;
  thumbOnStyle?: StyleProp<ViewStyle>;
  thumbOffStyle?: StyleProp<ViewStyle>;
  /** The name for a screen reader, where there is no label. */
  'aria-label'?: string;
}

const SIZES = { small: 14, medium: 18, large: 22 };
const MARGIN = 2;

/** Shows `isChecked`, which its owner changes in `onToggle`. */
export function ToggleSwitch({
  isChecked = false,
  onToggle,
  label,
  labelPosition = 'left',
  labelStyle,
  size = 'large',
  trackOnStyle,
  trackOffStyle,
  thumbOnStyle,
  thumbOffStyle,
  'aria-label': ariaLabel,
}: ToggleSwitchProps) {
  const thumb = SIZES[size];
  return (
    <Touchable
      role="switch"
      aria-checked={isChecked}
      aria-label={ariaLabel}
      onPress={() => onToggle?.(!isChecked)}
      style={[styles.row, labelPosition === 'right' && styles.labelOnRight]}
    >
      {label ? <Text style={[styles.label, labelStyle]}>{label}</Text> : null}
      <View
        style={[
          styles.track,
          { width: 2 * thumb + 2 * MARGIN, height: thumb + 2 * MARGIN },
          isChecked ? [styles.trackOn, trackOnStyle] : [styles.trackOff, trackOffStyle],
        ]}
      >
        <View
          style={[
            styles.thumb,
            { width: thumb, height: thumb, transform: [{ translateX: isChecked ? thumb : 0 }] },
            isChecked ? thumbOnStyle : thumbOffStyle,
          ]}
        />
      </View>
    </Touchable>
  );
}

/** Known to browsers only, and so not to the types of styles. */
const SLIDING: object = { transitionProperty: 'transform, background-color', transitionDuration: '150ms' };

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minWidth: 44,
    minHeight: 44,
  },
  labelOnRight: { flexDirection: 'row-reverse' },
  label: { flexShrink: 1, fontSize: 14, color: colors.grey900 },
  track: { padding: MARGIN, borderRadius: 100, flexShrink: 0, ...SLIDING },
  trackOn: { backgroundColor: colors.toggleGreen },
  trackOff: { backgroundColor: colors.grey400 },
  thumb: {
    borderRadius: 100,
    backgroundColor: colors.white,
    boxShadow: '0 1px 2px rgba(52, 66, 62, 0.3)',
    ...SLIDING,
  },
});
