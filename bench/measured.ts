import type { Locator } from 'playwright-core';

export interface Measured {
  name: string;
  value: number;
  unit: string;
  limit: number;
  better: 'less' | 'more';
}

export const median = (numbers: readonly number[]): number =>
  numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? Number.NaN;

/** Presses a control, or types into a field, and waits for the end of that frame. */
export const frameOf = (control: Locator, text?: string): Promise<number> =>
  control.evaluate(
    (element, typed) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        if (typed === undefined && element instanceof HTMLElement) element.click();
        else {
          // As a key does: React reads the field only when its value was set past its own setter.
          const { set } = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value') ?? {};
          set?.call(element, typed);
          element.dispatchEvent(new InputEvent('input', { bubbles: true }));
        }
        requestAnimationFrame(() => {
          const { port1, port2 } = new MessageChannel();
          // Style, layout and paint of the frame are done when the message arrives.
          port1.onmessage = () => resolve(performance.now() - start);
          port2.postMessage(null);
        });
      }),
    text,
  );
