/** A place within the element that recognises gestures, in points from its corner. */
export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface GestureHandlers {
  /** How far a sideways movement has come. */
  readonly onSwipe: (distance: number) => void;
  readonly onSwipeEnd: (distance: number) => void;
  /** A finger rests, and may then move on. */
  readonly onHold: (point: Point) => void;
  /** The finger that rested was lifted; not when it was flicked away. */
  readonly onHoldEnd: (point: Point | undefined) => void;
  readonly onTap: (point: Point) => void;
  /** A mouse is dragged up or down; fingers scroll by themselves. */
  readonly onDrag: (distance: number) => void;
  readonly onDragEnd: () => void;
}

/** Less than this is no movement. */
const MOVEMENT = 10;
const HOLD_AFTER = 250;
/** In points a millisecond. */
const FLICK = 1;

type Gesture = 'SWIPE' | 'DRAG' | 'HOLD';

interface Touch {
  readonly id: number;
  readonly startX: number;
  readonly startY: number;
  readonly startedAt: number;
  readonly isMouse: boolean;
  readonly holding: ReturnType<typeof setTimeout>;
  gesture?: Gesture;
  last: PointerEvent;
  speed: number;
}

/** The browser scrolls the element up and down, and leaves movements to the side to the gestures around it. */
export function scrollOnlyUpAndDown(element: HTMLElement): void {
  element.style.touchAction = 'pan-y';
  element.style.overscrollBehavior = 'contain';
}

/**
 * Tells taps, swipes to the side and long presses apart. Movements up and down stay with the browser, which scrolls.
 * Controls inside get their clicks, unless the touch became a gesture.
 */
export function recogniseGestures(element: HTMLElement, handlers: () => GestureHandlers): () => void {
  let touch: Touch | undefined;
  let swallowsClick = false;
  let hasHeld = false;

  const pointOf = ({ clientX, clientY }: MouseEvent): Point => {
    const { left, top } = element.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };

  const end = (): Touch | undefined => {
    const ended = touch;
    if (ended) clearTimeout(ended.holding);
    touch = undefined;
    return ended;
  };

  const cancel = () => {
    const ended = end();
    if (ended?.gesture === 'SWIPE') handlers().onSwipeEnd(0);
    if (ended?.gesture === 'DRAG') handlers().onDragEnd();
    if (ended?.gesture === 'HOLD') handlers().onHoldEnd(undefined);
  };

  const down = (event: PointerEvent) => {
    swallowsClick = false;
    hasHeld = false;
    if (touch) {
      // A second finger.
      cancel();
      return;
    }
    if (event.button !== 0) return;
    const holding = setTimeout(() => {
      if (!touch || touch.gesture) return;
      touch.gesture = 'HOLD';
      swallowsClick = true;
      handlers().onHold(pointOf(touch.last));
    }, HOLD_AFTER);
    touch = {
      id: event.pointerId,
      startX: event.clientX,
      startY: event.clientY,
      startedAt: event.timeStamp,
      isMouse: event.pointerType === 'mouse',
      holding,
      last: event,
      speed: 0,
    };
  };

  const move = (event: PointerEvent) => {
    if (event.pointerId !== touch?.id) return;
    const [dx, dy] = [event.clientX - touch.startX, event.clientY - touch.startY];
    const elapsed = Math.max(1, event.timeStamp - touch.last.timeStamp);
    touch.speed =
      Math.max(Math.abs(event.clientX - touch.last.clientX), Math.abs(event.clientY - touch.last.clientY)) / elapsed;
    touch.last = event;
    if (!touch.gesture && (Math.abs(dx) >= MOVEMENT || Math.abs(dy) >= MOVEMENT)) {
      clearTimeout(touch.holding);
      touch.gesture = Math.abs(dx) > Math.abs(dy) ? 'SWIPE' : 'DRAG';
      swallowsClick = true;
    }
    if (touch.gesture === 'SWIPE') handlers().onSwipe(dx);
    if (touch.gesture === 'DRAG' && touch.isMouse) handlers().onDrag(dy);
    if (touch.gesture === 'HOLD') handlers().onHold(pointOf(event));
  };

  const up = (event: PointerEvent) => {
    if (event.pointerId !== touch?.id) return;
    const ended = end();
    hasHeld = ended?.gesture === 'HOLD';
    if (ended?.gesture === 'SWIPE') handlers().onSwipeEnd(event.clientX - ended.startX);
    if (ended?.gesture === 'DRAG') handlers().onDragEnd();
    if (ended?.gesture === 'HOLD') handlers().onHoldEnd(ended.speed > FLICK ? undefined : pointOf(event));
  };

  const lost = (event: PointerEvent) => {
    if (event.pointerId === touch?.id) cancel();
  };

  /** Once a finger rests, the page must not scroll away below it. */
  const keepStill = (event: TouchEvent) => {
    if (touch?.gesture === 'HOLD' && event.cancelable) event.preventDefault();
  };

  /** The browser would make a click of the lifted finger, and press what has opened below it. */
  const press = (event: TouchEvent) => {
    if (hasHeld && event.cancelable) event.preventDefault();
    hasHeld = false;
  };

  const click = (event: MouseEvent) => {
    if (swallowsClick) {
      swallowsClick = false;
      event.stopPropagation();
      event.preventDefault();
      return;
    }
    handlers().onTap(pointOf(event));
  };
  const prevent = (event: Event) => event.preventDefault();

  element.style.touchAction = 'pan-y';
  // Below a finger that rests, Safari would select text, and end the touch.
  element.style.webkitUserSelect = 'none';
  const page = element.ownerDocument;
  element.addEventListener('pointerdown', down);
  page.addEventListener('pointermove', move);
  page.addEventListener('pointerup', up);
  page.addEventListener('pointercancel', lost);
  element.addEventListener('touchmove', keepStill, { passive: false });
  element.addEventListener('touchend', press, { passive: false });
  element.addEventListener('click', click, true);
  element.addEventListener('contextmenu', prevent);
  // A mouse that moves would select what is below it, and drag that away the next time.
  element.addEventListener('selectstart', prevent);
  element.addEventListener('dragstart', prevent);
  return () => {
    cancel();
    element.removeEventListener('pointerdown', down);
    page.removeEventListener('pointermove', move);
    page.removeEventListener('pointerup', up);
    page.removeEventListener('pointercancel', lost);
    element.removeEventListener('touchmove', keepStill);
    element.removeEventListener('touchend', press);
    element.removeEventListener('click', click, true);
    element.removeEventListener('contextmenu', prevent);
    element.removeEventListener('selectstart', prevent);
    element.removeEventListener('dragstart', prevent);
  };
}
