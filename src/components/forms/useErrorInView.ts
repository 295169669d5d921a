import { useEffect, useRef } from 'react';
import type { FormHandle } from './FormFrame';

/**
 * Errors stand at the top of a form: it scrolls there when one appears, and when something stops another try to save.
 * `save` answers with false when that is told beside one of the first fields.
 */
export function useErrorInView(error: unknown, save: () => unknown) {
  const frame = useRef<FormHandle>(null);
  useEffect(() => {
    if (error) frame.current?.scrollToTop();
  }, [error]);
  const trySaving = () => {
    const isRefused = save() === false;
    if (error || isRefused) frame.current?.scrollToTop();
  };
  return { frame, trySaving };
}
