import { useEffect, useRef } from 'react';
import { getLastAuthEmail } from '../core/localSettings';

/** Hands over the e-mail of the last sign-in on this device, once, when a form is first shown. */
export function useLastEmail(onRead: (email: string) => void): void {
  const latest = useRef(onRead);
  latest.current = onRead;
  useEffect(() => {
    let isShown = true;
    getLastAuthEmail().then((email) => {
      if (isShown) latest.current(email ?? '');
    }, console.warn);
    return () => {
      isShown = false;
    };
  }, []);
}
