import { useEffect, useRef } from 'react';

/** The value that was given at the previous drawing of the component. */
export function usePrevious<Value>(value: Value): Value | undefined {
  const previous = useRef<Value>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  return previous.current;
}
