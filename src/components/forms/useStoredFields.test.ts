// @vitest-environment happy-dom
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { useStoredFields } from './useStoredFields';

test('what is typed stays, what colleagues save meanwhile appears, and only edits are saved', () => {
  const form = renderHook(({ stored }) => useStoredFields(stored), {
    initialProps: { stored: { first: 3, last: 5, carrier: 'Post' } },
  });
  const store = (stored: { first: number; last: number; carrier: string }) => form.rerender({ stored });
  act(() => form.result.current.change({ first: 4 }));
  store({ first: 3, last: 6, carrier: 'Post' });
  expect(form.result.current).toMatchObject({ values: { first: 4, last: 6 }, changed: { first: 4 }, isChanged: true });
  // Saved, and changed again by somebody else.
  store({ first: 4, last: 6, carrier: 'Post' });
  expect(form.result.current.isChanged).toBe(false);
  store({ first: 2, last: 6, carrier: 'Post' });
  expect(form.result.current).toMatchObject({ values: { first: 2 }, isChanged: false });
  act(() => form.result.current.change({ carrier: 'Parcel' }));
  act(() => form.result.current.reset());
  expect(form.result.current.values.carrier).toBe('Post');
});
