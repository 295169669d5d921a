/*
 * Places an `IntegerInput` inside `WithUnit`, which hands its child function one style for the box
 * and one for the text. The value stays with the caller.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { IntegerInput } from './IntegerInput';
import { WithUnit } from './WithUnit';

interface InputWithUnitProps {
  value?: number | null;
  setValue: (value: number | null) => void;
  /**
   * Also becomes the accessible name of the number field.
   */
  unit?: string;
  maxValue?: number;
  noNegativeValue?: boolean;
  disabled?: boolean;
  /**
   * Styles the surrounding `WithUnit`, not the text.
   */
  style?: StyleProp<ViewStyle>;
  inputWrapperStyle?: StyleProp<ViewStyle>;
  unitStyle?: StyleProp<ViewStyle>;
}

/** A whole number followed by its unit, drawn as one field. */
export const InputWithUnit = ({ unit, style, unitStyle, inputWrapperStyle, ...props }: InputWithUnitProps) => (
  <WithUnit unit={unit} style={style} unitStyle={unitStyle}>
    {({ box, text }) => (
      <IntegerInput {...props} width={80} aria-label={unit} inputWrapperStyle={[box, inputWrapperStyle]} style={text} />
    )}
  </WithUnit>
);
