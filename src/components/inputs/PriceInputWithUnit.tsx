import type { StyleProp, ViewStyle } from 'react-native';
import { PriceInput, type PriceInputProps } from './PriceInput';
import { unitFieldStyles, WithUnit } from './WithUnit';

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
    <PriceInput
      aria-label={unit}
      {...props}
      width={80}
      skipInitialZero
      nullify
      inputWrapperStyle={[unitFieldStyles.box, unit ? unitFieldStyles.joinedBox : undefined, inputWrapperStyle]}
      style={unitFieldStyles.text}
    />
  </WithUnit>
);
