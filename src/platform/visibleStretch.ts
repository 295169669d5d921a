import { onNextFrame } from './frames';

/** What can be seen of a drawn element, in points from its top edge; out of view, both lie outside it. */
export interface Stretch {
  readonly top: number;
  readonly bottom: number;
}

export interface StretchWatch {
  /** Nothing while the element, or a surface around it, has no room on the screen. */
  current(): Stretch | undefined;
  stop(): void;
}

const clippingAncestors = (element: Element): Element[] => {
  const found: Element[] = [];
  for (let parent = element.parentElement; parent; parent = parent.parentElement) {
    if (getComputedStyle(parent).overflowY !== 'visible') found.push(parent);
  }
  return found;
};

/**
 * Follows which stretch of an element can be seen, whatever scrolls it: a list of its own, or the page around it.
 * `onChange` is called within the frame of a scroll, and in the frame after a change of size.
 */
export function watchVisibleStretch(element: Element, onChange: () => void): StretchWatch {
  const ancestors = clippingAncestors(element);

  const onScroll = ({ target }: Event) => {
    if (target instanceof Node && target.contains(element)) onChange();
  };
  // Scroll events do not bubble, but they can be caught on their way down.
  window.addEventListener('scroll', onScroll, { capture: true, passive: true });

  // Answering at once would change sizes while they are being reported.
  const sizes = new ResizeObserver(() => onNextFrame(onChange));
  for (const ancestor of ancestors) {
    sizes.observe(ancestor);
    if (ancestor.firstElementChild) sizes.observe(ancestor.firstElementChild);
  }

  return {
    current() {
      let top = 0;
      let bottom = window.innerHeight;
      for (const ancestor of ancestors) {
        const box = ancestor.getBoundingClientRect();
        top = Math.max(top, box.top);
        bottom = Math.min(bottom, box.bottom);
      }
      const origin = element.getBoundingClientRect().top;
      return bottom > top ? { top: top - origin, bottom: bottom - origin } : undefined;
    },
    stop() {
      window.removeEventListener('scroll', onScroll, { capture: true });
      sizes.disconnect();
    },
  };
}

/** The heights of an element's children, in their order. */
export const heightsOfChildren = (element: Element): number[] =>
  Array.from(element.children, (child) => child.getBoundingClientRect().height);
