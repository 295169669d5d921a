import { isTextField } from './focus';
import { onNextFrame } from './frames';

interface Place {
  readonly x: number;
  readonly y: number;
}

/** Where each key leads, to the right and downwards. */
const WAYS: Readonly<Record<string, Place>> = {
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
};

/** The index of the place that lies next in the direction of an arrow key; straight ahead goes before sideways. */
export function nextPlace(key: string, from: Place, places: readonly Place[]): number | undefined {
  const way = WAYS[key];
  if (!way) return undefined;
  const distances = places.map(({ x, y }) => {
    const ahead = (x - from.x) * way.x + (y - from.y) * way.y;
    const aside = Math.abs((x - from.x) * way.y) + Math.abs((y - from.y) * way.x);
    return ahead > 1 ? ahead + aside / 4 : Number.POSITIVE_INFINITY;
  });
  const least = Math.min(...distances);
  return Number.isFinite(least) ? distances.indexOf(least) : undefined;
}

const COLUMNS = '[role=radiogroup], [role=group]';

const centreOf = (element: Element): Place => {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
};

const enter = (control?: HTMLElement) => {
  control?.focus({ preventScroll: true });
  control?.scrollIntoView({ block: 'nearest' });
};

/**
 * Brings the focus to what is chosen in a list that has just opened, and lets arrow keys move it: up and down within a
 * column, left and right between columns. The answer ends that.
 */
export function followArrowKeys(list: HTMLElement): () => void {
  const controls = () => [...list.querySelectorAll<HTMLElement>('[tabindex="0"]')];
  const start = () => {
    const { top } = list.getBoundingClientRect();
    const shown = controls().filter((control) => control.getBoundingClientRect().top >= top - 1);
    return shown.find((control) => control.ariaChecked === 'true') ?? shown[0];
  };

  const onKeyDown = (event: KeyboardEvent) => {
    const { activeElement } = document;
    if (!(event.key in WAYS) || event.defaultPrevented || !activeElement) return;
    if (isTextField(activeElement) && event.key !== 'ArrowDown') return;

    let next: HTMLElement | undefined;
    if (list.contains(activeElement)) {
      const column = WAYS[event.key]?.x === 0 && activeElement.closest(COLUMNS);
      const reached = controls().filter((control) => !column || control.closest(COLUMNS) === column);
      next = reached[nextPlace(event.key, centreOf(activeElement), reached.map(centreOf)) ?? -1];
    } else if (activeElement.contains(list)) {
      // A row that was scrolled away has left the focus to what lies around the list.
      next = start();
    } else return;
    event.preventDefault();
    enter(next);
  };

  document.addEventListener('keydown', onKeyDown);
  // The layer around the list takes the focus first.
  const forget = onNextFrame(() => {
    for (const set of list.querySelectorAll('[aria-expanded=true]')) set.scrollIntoView({ block: 'nearest' });
    enter(start());
  });
  return () => {
    forget();
    document.removeEventListener('keydown', onKeyDown);
  };
}
