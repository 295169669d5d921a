import { formatPrice, parsePrice, typedPrice } from '../../helpers/prices';
import { UI } from '../theme';
import { TextInput, type TextInputProps } from './TextInput';
import { useNumberText } from './useNumberText';

export interface PriceInputProps extends Pick<TextInputProps, 'ref' | 'inputWrapperStyle' | 'style' | 'aria-label'> {
  /** In cents. */
  value?: number | null;
  setValue: (value: number | null) => void;
  width?: number;
  /** Shows a missing value as an empty field, not as 0. */
  skipInitialZero?: boolean;
  /** Reports an emptied field as null, not as 0. */
  nullify?: boolean;
  noNegativeValue?: boolean;
  disabled?: boolean;
}

/** An amount, shown as it was typed for as long as the caller holds that amount. */
export function PriceInput({
  value,
  setValue,
  width = UI.priceInputWidth,
  skipInitialZero = false,
  nullify = false,
  noNegativeValue = false,
  ...props
}: PriceInputProps) {
  const isMissing = typeof value !== 'number' || Number.isNaN(value);
  const [text, setText] = useNumberText({
    value,
    initialText: isMissing && skipInitialZero ? '' : formatPrice(value, true),
    says: (typed, amount) => amount === parsePrice(typed) || (amount === null && typed === ''),
    write: (amount) => (nullify && !amount ? '' : formatPrice(amount, true)),
  });
  return (
    <TextInput
      {...props}
      width={width}
      centered
      keyboardType="decimal-pad"
      multipleInputs
      value={text}
      onChangeText={(entered) => {
        const typed = typedPrice(noNegativeValue ? entered.replace(/-/g, '') : entered);
        setText(typed);
        setValue(nullify && typed === '' ? null : parsePrice(typed));
      }}
    />
  );
}
