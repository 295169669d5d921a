import { useState } from 'react';
import { TextInput, type TextInputProps } from './TextInput';

type Integer = number | null | undefined;

interface IntegerInputProps extends Omit<TextInputProps, 'value' | 'onChangeText'> {
  value?: Integer;
  /** Receives NaN for a field without a number, or null with `nullify`. */
  setValue: (value: number | null) => void;
  nullify?: boolean;
  noNegativeValue?: boolean;
  /** A larger number typed is taken down to it. */
  maxValue?: number;
  /** Accepts nothing but digits. */
  onlyNumerical?: boolean;
}

const textOf = (value: Integer): string => (typeof value === 'number' && !Number.isNaN(value) ? String(value) : '');

/** What can still become a number while it is typed, such as a minus alone. */
const NUMBER_SO_FAR = /^\s*-?\d*[.,]?\d*\s*$/;

/** A field that shows the caller's whole number, as it was typed for as long as that reads as this number. */
export function IntegerInput({
  value,
  setValue,
  nullify = false,
  noNegativeValue = false,
  maxValue = Number.MAX_SAFE_INTEGER,
  onlyNumerical = false,
  onBlur,
  ...props
}: IntegerInputProps) {
  const [typed, setTyped] = useState(textOf(value));
  const integer = Number.parseInt(typed, 10);
  // An empty field stays empty when the caller resets it to 0.
  const isTyped = Number.isNaN(integer) ? textOf(value || null) === '' : integer === value;
  const text = isTyped ? typed : textOf(value);
  return (
    <TextInput
      keyboardType="numeric"
      centered
      {...props}
      value={text}
      onChangeText={(entered) => {
        const kept = entered.replace(onlyNumerical ? /[\s.,-]/g : noNegativeValue ? /-/g : '', '');
        if (!NUMBER_SO_FAR.test(kept)) return;
        const read = Number.parseInt(kept, 10);
        setTyped(read > maxValue ? textOf(maxValue) : kept);
        setValue(nullify && Number.isNaN(read) ? null : Math.min(read, maxValue));
      }}
      onBlur={() => {
        setTyped(text && textOf(value));
        onBlur?.();
      }}
    />
  );
}
