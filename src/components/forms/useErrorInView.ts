import { type RefObject, useEffect, useRef } from 'react';
import type { FormHandle } from './FormFrame';

/** Errors stand at the top of a form: it scrolls there when one appears. */
export function useErrorInView(error: unknown): RefObject<FormHandle | null> {
  const form = useRef<FormHandle>(null);
  useEffect(() => {
    if (error) form.current?.scrollToTop();
  }, [error]);
  return form;
}
