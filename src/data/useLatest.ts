import { useCallback, useEffect, useRef } from 'react';

/** Hands on the answer of the newest request only, and none once the component is gone. */
export function useLatest() {
  const newest = useRef(0);
  useEffect(
    () => () => {
      newest.current = Number.POSITIVE_INFINITY;
    },
    [],
  );
  return useCallback(<Answer>(request: Promise<Answer>, answered: (answer: Answer) => void, failed: () => void) => {
    newest.current += 1;
    const own = newest.current;
    request.then(
      (answer) => own === newest.current && answered(answer),
      (error: unknown) => {
        if (own !== newest.current) return;
        console.warn(error);
        failed();
      },
    );
  }, []);
}
