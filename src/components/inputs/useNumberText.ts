import { useState } from 'react';

interface NumberText<Value> {
  readonly value: Value;
  readonly initialText: string;
  /** Whether a text says the caller's value, however it is written. */
  readonly says: (text: string, value: Value) => boolean;
  readonly write: (value: Value) => string;
}

/** The text of a field whose number belongs to the caller: written anew only when it no longer says that number. */
export function useNumberText<Value>({ value, initialText, says, write }: NumberText<Value>) {
  const [text, setText] = useState(initialText);
  const [shownValue, setShownValue] = useState(value);
  if (!Object.is(value, shownValue)) {
    setShownValue(value);
    if (!says(text, value)) setText(write(value));
  }
  return [text, setText] as const;
}
