import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Dropdown } from '../layers/Dropdown';
import { AmountPad, type AmountPadProps } from '../pickers/AmountPad';
import { Text } from '../Text';
import { UI } from '../theme';

interface AmountProps extends AmountPadProps {
  style?: StyleProp<ViewStyle>;
  /** Said before the amount, in place of the title. */
  'aria-label'?: string;
}

/** A field that shows an amount as it is, and opens the pad to change it. */
export const Amount = ({ style, 'aria-label': ariaLabel, ...props }: AmountProps) => (
  <Dropdown
    component={AmountPad}
    props={{ ...props, skipPositionning: true }}
    aria-label={`${ariaLabel ?? props.title ?? ''} ${props.amount ?? ''}`.trim()}
    style={[styles.field, style]}
  >
    <Text style={styles.amount}>{props.amount}</Text>
  </Dropdown>
);

const styles = StyleSheet.create({
  field: { minHeight: 44, justifyContent: 'center' },
  amount: { textAlign: 'center', color: UI.textColor },
});
