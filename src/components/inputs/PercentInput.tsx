import { UI } from '../theme';
import { TextInput, type TextInputProps } from './TextInput';
import { useNumberText } from './useNumberText';

interface PercentInputProps extends Pick<TextInputProps, 'ref' | 'aria-label'> {
  value?: number | null;
  /** Receives at most 100, and NaN for an emptied field. */
  setValue: (value: number) => void;
  width?: number;
  /** Shows a missing value as an empty field, not as 0. */
  skipInitialZero?: boolean;
  disabled?: boolean;
}

const write = (value?: number | null): string => String(value || 0).replace('.', ',');
const read = (text: string): number => Math.min(Number.parseFloat(text.replace(',', '.')), 100);

export function PercentInput({
  value,
  setValue,
  width = UI.priceInputWidth,
  skipInitialZero = false,
  ...props
}: PercentInputProps) {
  const isMissing = typeof value !== 'number' || Number.isNaN(value);
  const [text, setText] = useNumberText({
    value,
    initialText: isMissing && skipInitialZero ? '' : write(value),
    // A comma or a sign is no number yet, but may become one.
    says: (typed, percentage) =>
      percentage === read(typed) || (Number.isNaN(percentage) && (typed !== '' || skipInitialZero)),
    write,
  });
  return (
    <TextInput
      {...props}
      width={width}
      centered
      keyboardType="decimal-pad"
      value={text}
      onChangeText={(entered) => {
        // Letters and signs pass the keyboard of a desk; an emptied field shows 0, which the next digit replaces.
        const typed = entered.replace(/[^\d\s.,]/g, '').replace(/^0+(?=\d)/, '');
        setText(typed);
        setValue(read(typed));
      }}
    />
  );
}
