import { type ReactElement, useState } from 'react';

interface WithValueProps<Value> {
  initial: Value;
  /** Told of every change. */
  log: (value: Value) => void;
  children: (value: Value, setValue: (value: Value) => void) => ReactElement;
}

/** Holds the value of a control that leaves it to its owner. */
export function WithValue<Value>({ initial, log, children }: WithValueProps<Value>) {
  const [value, setValue] = useState(initial);
  return children(value, (next) => {
    log(next);
    setValue(next);
  });
}
