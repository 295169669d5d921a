/*
 * Places a `PriceInput` inside `WithUnit` and gives it the box and text styles received from
 * there. A missing amount shows as an empty field, and an emptied field is reported as null.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { PriceInput, type PriceInputProps } from './PriceInput';
import { WithUnit } from './WithUnit';

/**
 * The props left out are set below, except `style`, which here goes to `WithUnit`.
 */
interface PriceInputWithUnitProps extends Omit<PriceInputProps, 'style' | 'width' | 'skipInitialZero' | 'nullify'> {
  unit?: string;
  style?: StyleProp<ViewStyle>;
  unitStyle?: StyleProp<ViewStyle>;
}

/** An amount followed by its unit, drawn as one field. */
export const PriceInputWithUnit = ({
  unit,
  style,
  unitStyle,
  inputWrapperStyle,
  ...props
}: PriceInputWithUnitProps) => (
  <WithUnit unit={unit} style={style} unitStyle={unitStyle}>
    {({ box, text }) => (
      <PriceInput
        aria-label={unit}
        {...props}
        width={80}
        skipInitialZero
        nullify
        inputWrapperStyle={[box, inputWrapperStyle]}
        style={text}
      />
    )}
  </WithUnit>
);
