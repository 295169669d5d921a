/*
 * Draws a number between a minus and a plus button, in one of two looks chosen by `useIsRelooked`.
 * The value belongs to the owner: it comes in as `quantity`, a press hands the next number to
 * `setQuantity`, and the number shown stays the same until new props arrive. Both looks build
 * their buttons with the same `step` from `minus` and `plus`, so limits, labels and test ids agree
 * between them.
 */
import { mdiMinus, mdiPlus } from '@mdi/js';
import { type GestureResponderEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Glyph } from '../Glyph';
import { useIsRelooked } from '../relooking';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';

interface QuantityProps {
  quantity?: number | null;
  setQuantity?: (quantity: number) => void;
  /** Shown while `quantity` is not set. */
  defaultQuantity?: number | '';
  /**
   * Both limits are inclusive and stop the buttons alone: with `max` 10, a quantity of 12 is shown
   * as it is, and a press on the minus gives 11.
   */
  min?: number;
  max?: number;
  onDecrement?: (event: GestureResponderEvent) => void;
  onIncrement?: (event: GestureResponderEvent) => void;
  hasWarning?: boolean;
  hasError?: boolean;
  hideQuantityButtons?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A value between a minus and a plus. */
export function Quantity({
  quantity,
  setQuantity,
  defaultQuantity = 1,
  min = 0,
  max = Number.POSITIVE_INFINITY,
  onDecrement,
  onIncrement,
  hasWarning,
  hasError,
  hideQuantityButtons,
  style,
}: QuantityProps) {
  const isRelooked = useIsRelooked();
  const translate = useTranslate();
  // Zero is a quantity and is kept, while null, undefined and NaN fall back to the default.
  const shown = quantity || quantity === 0 ? quantity : defaultQuantity;
  // An empty default shows nothing but counts as 0: with `min` 0 the minus is off, and a press on
  // the plus gives 1.
  const number = Number(shown);

  // At a limit a press does nothing, whether it steps or only tells its owner.
  const minus = {
    label: translate('controls/decrease'),
    isOff: number <= min,
    // The owner gets the new number before it is told of the press.
    onPress: (event: GestureResponderEvent) => {
      setQuantity?.(number - 1);
      onDecrement?.(event);
    },
  };
  const plus = {
    label: translate('controls/increase'),
    isOff: number >= max,
    onPress: (event: GestureResponderEvent) => {
      setQuantity?.(number + 1);
      onIncrement?.(event);
    },
  };
  const step = ({ label, isOff, onPress }: typeof minus, path: string, testID: string) => (
    <Touchable
      testID={testID}
      aria-label={label}
      disabled={isOff}
      onPress={onPress}
      style={isRelooked ? [newLook.box, newLook.button] : oldLook.box}
    >
      <Glyph path={path} size={20} color={isOff ? colors.grey400 : colors.grey800} />
    </Touchable>
  );

  // `hideQuantityButtons` works in this look alone; `style`, `hasWarning` and `hasError` work in
  // the other.
  if (isRelooked) {
    return (
      <View style={newLook.row}>
        {!hideQuantityButtons && step(minus, mdiMinus, 'quantity-minus-container')}
        <View
          testID="quantity-value-container"
          style={[newLook.box, newLook.value, hideQuantityButtons && newLook.alone]}
        >
          <Text style={newLook.text}>{shown}</Text>
        </View>
        {!hideQuantityButtons && step(plus, mdiPlus, 'quantity-plus-container')}
      </View>
    );
  }
  // An error wins over a warning when both are set, as its style comes later in the list.
  return (
    <View style={[oldLook.row, style]}>
      {step(minus, mdiMinus, 'quantity-minus-container')}
      <View testID="quantity-value-container" style={[oldLook.box, oldLook.value]}>
        <Text style={[oldLook.text, hasWarning && oldLook.warning, hasError && oldLook.error]}>{shown}</Text>
      </View>
      {step(plus, mdiPlus, 'quantity-plus-container')}
    </View>
  );
}

const newLook = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  box: {
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey400,
    borderRadius: 4,
  },
  button: { width: 46 },
  value: { width: 76 },
  alone: { backgroundColor: UI.backgroundGrey },
  text: { color: colors.grey900, fontSize: 14 },
});

const oldLook = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: {
    minWidth: 62,
    height: 62,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderRadius: 5,
  },
  value: { marginHorizontal: 1 },
  text: { color: UI.textColor },
  warning: { color: 'orange' },
  error: { color: 'tomato' },
});
