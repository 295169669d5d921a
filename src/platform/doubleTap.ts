/** Longest time between two taps of a finger, and how far apart they can be, in points. */
const LONGEST_PAUSE = 400;
const FARTHEST = 20;

const CONTROLS = 'a, button, input, textarea, [tabindex]';

const controlOf = (target: EventTarget | null): Element | null =>
  target instanceof Element ? target.closest(CONTROLS) : null;

interface Tap {
  readonly event: MouseEvent;
  readonly control: Element | null;
}

/** What took the tap has gone since, or something covers it. */
const hasGivenWay = ({ event, control }: Tap): boolean =>
  controlOf(document.elementFromPoint(event.clientX, event.clientY)) !== control;

/** A mouse numbers its clicks; an iPad doesn't number its taps. */
const isSecond = (event: MouseEvent, first: MouseEvent, isMouse: boolean): boolean =>
  isMouse
    ? event.detail > 1
    : event.timeStamp - first.timeStamp < LONGEST_PAUSE &&
      Math.hypot(event.clientX - first.clientX, event.clientY - first.clientY) < FARTHEST;

/**
 * Who taps twice out of habit means one tap. The second one would close the menu that the first has opened, or press
 * what has come in its place: it counts only while the same control is there.
 */
export function ignoreStrayTaps(): void {
  let first: Tap | undefined;
  let isStray = false;
  let isMouse = false;
  const onPointerDown = ({ pointerType }: PointerEvent) => {
    isMouse = pointerType === 'mouse';
  };
  const onMouseDown = (event: MouseEvent) => {
    isStray = first !== undefined && isSecond(event, first.event, isMouse) && hasGivenWay(first);
    // The focus stays where the first tap has brought it.
    if (isStray) event.preventDefault();
  };
  const onClick = (event: MouseEvent) => {
    if (isStray) {
      event.preventDefault();
      event.stopPropagation();
    } else first = { event, control: controlOf(event.target) };
    isStray = false;
  };
  addEventListener('pointerdown', onPointerDown, { capture: true });
  addEventListener('mousedown', onMouseDown, { capture: true });
  addEventListener('click', onClick, { capture: true });
}
