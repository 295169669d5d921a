import { useRef } from 'react';
import { TextInput, type TextInputProps } from './TextInput';
import { useNumberText } from './useNumberText';

type Integer = number | null | undefined;

interface IntegerInputProps extends Omit<TextInputProps, 'value' | 'onChangeText'> {
  value?: Integer;
  /** Receives NaN for an emptied field, or null with `nullify`. */
  setValue: (value: number | null) => void;
  nullify?: boolean;
  noNegativeValue?: boolean;
  /** A larger number typed is taken down to it. */
  maxValue?: number;
  /** Accepts nothing but digits. */
  onlyNumerical?: boolean;
}

const textOf = (value: Integer): string => (typeof value === 'number' && !Number.isNaN(value) ? String(value) : '');

/** A field that shows the caller's whole number: what is typed appears once the caller has taken it over. */
export function IntegerInput({
  value,
  setValue,
  nullify = false,
  noNegativeValue = false,
  maxValue = Number.MAX_SAFE_INTEGER,
  onlyNumerical = false,
  ...props
}: IntegerInputProps) {
  const typed = useRef<Integer>(undefined);
  const [text, setText] = useNumberText({
    value,
    initialText: textOf(value),
    // An empty field stays empty when the caller resets it to 0, unless a 0 was typed.
    says: (shown, integer) => integer === Number(shown) && integer !== typed.current,
    write: textOf,
  });

  const read = (entered: string): number | null => {
    if (entered.trim() === '') return nullify && entered === '' ? null : Number.NaN;
    const integer = Math.min(Math.trunc(Number(entered)), maxValue);
    return noNegativeValue ? Math.abs(integer) : integer;
  };

  return (
    <TextInput
      keyboardType="numeric"
      centered
      {...props}
      value={text}
      onChangeText={(entered) => {
        if (Number.isNaN(Number(entered)) || (onlyNumerical && /\D/.test(entered))) return;
        const next = read(entered);
        typed.current = next;
        if (Object.is(next, value)) setText(textOf(next));
        setValue(next);
      }}
    />
  );
}
