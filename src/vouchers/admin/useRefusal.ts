import { useState } from 'react';

/** Says why a form can't be saved once somebody has tried, for as long as the reason holds. */
export function useRefusal(problems: readonly string[]) {
  const [refused, setRefused] = useState<string>();
  return {
    /** The key of a text. */
    error: refused && problems.includes(refused) ? refused : undefined,
    isAccepted: (): boolean => {
      setRefused(problems[0]);
      return problems.length === 0;
    },
  };
}
