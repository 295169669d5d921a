import { type ReactElement, useState } from 'react';

interface WithValueProps<Value> {
  initial: Value;
  /** Told of every change. */
  log: (value: Value) => void;
  children: (value: Value, setValue: (value: Value) => void) => ReactElement;
}

/** Holds the value of a control that leaves it to its owner. Another initial one, as an input gives it, replaces it. */
export const WithValue = <Value,>(props: WithValueProps<Value>) => (
  <Held key={JSON.stringify(props.initial)} {...props} />
);

function Held<Value>({ initial, log, children }: WithValueProps<Value>) {
  const [value, setValue] = useState(initial);
  return children(value, (next) => {
    log(next);
    setValue(next);
  });
}
