// @vitest-environment happy-dom
import { act, cleanup, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { DelaySpinner } from './DelaySpinner';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

it('shows a spinner only for what takes longer than its delay, and waits anew for each load', () => {
  const { rerender } = render(<DelaySpinner checksum="a" delay={500} />);
  const isShownAfter = (milliseconds: number) => {
    act(() => void vi.advanceTimersByTime(milliseconds));
    return screen.queryByRole('progressbar') !== null;
  };
  const load = (checksum: unknown) => rerender(<DelaySpinner checksum={checksum} delay={500} />);

  expect(isShownAfter(300)).toBe(false);
  load(false);
  expect(isShownAfter(1000)).toBe(false);

  load('a');
  expect(isShownAfter(499)).toBe(false);
  expect(isShownAfter(1)).toBe(true);
  load('b');
  expect(isShownAfter(499)).toBe(false);
  expect(isShownAfter(1)).toBe(true);

  load(false);
  expect(isShownAfter(0)).toBe(false);
  load('b');
  expect(isShownAfter(499)).toBe(false);
});
