import { useEffect, useRef } from 'react';
import type { FormHandle } from './FormFrame';

/** Errors stand at the top of a form: it scrolls there when one appears, and when it stops another try to save. */
export function useErrorInView(error: unknown, save: () => void) {
  const frame = useRef<FormHandle>(null);
  useEffect(() => {
    if (error) frame.current?.scrollToTop();
  }, [error]);
  const trySaving = () => {
    if (error) frame.current?.scrollToTop();
    save();
  };
  return { frame, trySaving };
}
