import { startTransition, useEffect, useState } from 'react';

/** False while a component is drawn for the first time, so that what is out of sight can follow in short steps. */
export function useIsDrawn(): boolean {
  const [isDrawn, setIsDrawn] = useState(false);
  useEffect(() => startTransition(() => setIsDrawn(true)), []);
  return isDrawn;
}
