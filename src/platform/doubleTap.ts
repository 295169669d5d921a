/** Longest time between two taps of a finger, and how far apart they can be, in points. */
const LONGEST_PAUSE = 400;
const FARTHEST = 20;

const CONTROLS = 'a, button, input, textarea, [tabindex]';

interface Tap {
  readonly x: number;
  readonly y: number;
  readonly time: number;
  readonly control: Element | null;
}

const tapOf = ({ clientX: x, clientY: y, timeStamp: time, target }: MouseEvent): Tap => ({
  x,
  y,
  time,
  control: target instanceof Element ? target.closest(CONTROLS) : null,
});

/** What took the tap has gone since, or something covers it. */
const hasGivenWay = ({ x, y, control }: Tap): boolean =>
  (document.elementFromPoint(x, y)?.closest(CONTROLS) ?? null) !== control;

/**
 * Who taps twice out of habit means one tap. The second one would close the menu that the first has opened, or press
 * what has come in its place: it counts only while the same control is there. A mouse numbers its clicks; an iPad doesn't
 * number its taps.
 */
export function ignoreStrayTaps(): void {
  let first: Tap | undefined;
  let isStray = false;
  let isMouse = false;
  const onPointerDown = ({ pointerType }: PointerEvent) => {
    isMouse = pointerType === 'mouse';
  };
  const isSecond = (event: MouseEvent, { x, y, time }: Tap) =>
    isMouse
      ? event.detail > 1
      : event.timeStamp - time < LONGEST_PAUSE && Math.hypot(event.clientX - x, event.clientY - y) < FARTHEST;
  const onMouseDown = (event: MouseEvent) => {
    isStray = first !== undefined && isSecond(event, first) && hasGivenWay(first);
    // The focus stays where the first tap has brought it.
    if (isStray) event.preventDefault();
  };
  const onClick = (event: MouseEvent) => {
    if (isStray) {
      event.preventDefault();
      event.stopPropagation();
    } else first = tapOf(event);
    isStray = false;
  };
  addEventListener('pointerdown', onPointerDown, { capture: true });
  addEventListener('mousedown', onMouseDown, { capture: true });
  addEventListener('click', onClick, { capture: true });
}
