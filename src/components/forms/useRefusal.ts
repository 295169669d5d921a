import { useState } from 'react';

/** What keeps a form from being saved: told when somebody tries to, and from then on until nothing is wrong any more. */
export function useRefusal<Problem extends string>(problem: Problem | null | undefined | false) {
  const [isTold, setIsTold] = useState(false);
  if (isTold && !problem) setIsTold(false);
  return {
    error: isTold && problem ? problem : undefined,
    /** Whether the form can't be saved as it is. */
    refuses: (): boolean => {
      setIsTold(Boolean(problem));
      return Boolean(problem);
    },
  };
}
