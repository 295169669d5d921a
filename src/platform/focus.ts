const TEXT_FIELDS = 'input:not([type=checkbox]):not([type=radio]), textarea, select, [contenteditable=true]';
const CONTROLS = 'a[href], button, input, textarea, select, [tabindex]';

export const isTextField = (target: unknown): boolean => target instanceof Element && target.matches(TEXT_FIELDS);

interface Layer {
  readonly element: HTMLElement;
  /** Of two layers the one with the higher number lies above. */
  readonly height: number;
  /** It floats beside a control: a text field in which someone is typing there keeps the focus. */
  readonly isFloating?: boolean;
  readonly onEscape?: () => void;
}

/** The layers on screen, the uppermost last: only that one hears the keyboard. */
const layers: Layer[] = [];

const controlsOf = (element: HTMLElement) =>
  [...element.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    (control) => control.tabIndex >= 0 && !control.matches(':disabled') && control.getClientRects().length > 0,
  );

function turnInside(element: HTMLElement, event: KeyboardEvent) {
  const controls = controlsOf(element);
  const { activeElement } = document;
  const [first] = controls;
  const last = controls.at(-1);
  const isInside = element.contains(activeElement);
  const isAtEdge = activeElement === (event.shiftKey ? first : last) || activeElement === element;
  if (isInside && !(isAtEdge && (event.shiftKey || activeElement === last))) return;
  event.preventDefault();
  (event.shiftKey ? last : first)?.focus();
}

/** Moves the focus to the control before or after it, from the last one to the first. */
export function moveFocus(element: HTMLElement, step: 1 | -1): void {
  const controls = controlsOf(element);
  const index = controls.findIndex((control) => control.matches(':focus'));
  controls.at((index + step) % controls.length)?.focus();
}

/** What closes with a layer: a form that fills an open dropdown does so with that. */
const closingWith = (layer: Layer): Layer | undefined =>
  layers.findLast(({ element, onEscape }) => onEscape && element.contains(layer.element));

function onKeyDown(event: KeyboardEvent) {
  const layer = layers.at(-1);
  if (!layer || event.defaultPrevented) return;
  if (event.key === 'Tab') turnInside(layer.element, event);
  if (event.key !== 'Escape') return;
  const closing = closingWith(layer);
  if (closing) event.preventDefault();
  closing?.onEscape?.();
}

/**
 * The browser's way back, such as the button of an Android tablet, would leave the application with all that is typed there.
 * Instead it closes what the Escape key closes, unless that is a form.
 */
export function guardWayBack(): void {
  const [exit, inside] = ['exit', 'inside'];
  let retry: ReturnType<typeof setTimeout>;
  /** Once more where another press of the way back has cancelled it. */
  const returnInside = () => {
    retry = setTimeout(returnInside, 200);
    history.forward();
  };
  addEventListener('popstate', () => {
    clearTimeout(retry);
    if (history.state !== exit) return;
    returnInside();
    const layer = layers.at(-1);
    const isForm = layer && !layer.isFloating && layer.element.querySelector(TEXT_FIELDS);
    if (layer && !isForm) closingWith(layer)?.onEscape?.();
  });
  const standInside = () => {
    if (history.state === inside) return;
    history.replaceState(exit, '');
    history.pushState(inside, '');
  };
  // Browsers pass over what is put into their history without a tap.
  addEventListener('click', standInside, { capture: true });
}

/** Brings the focus into a layer and keeps it there until the answer is called, which gives it back. */
export function holdFocus(layer: Layer): () => void {
  const { activeElement: former } = document;
  const { element } = layer;
  if (!layers.length) document.addEventListener('keydown', onKeyDown);
  // A layer inside another lies above it, whatever their numbers.
  const above = layers.findIndex(
    (other) => element.contains(other.element) || (other.height > layer.height && !other.element.contains(element)),
  );
  layers.splice(above < 0 ? layers.length : above, 0, layer);
  const isTyping = layer.isFloating && isTextField(former);
  if (above < 0 && !isTyping && !element.contains(former)) element.focus({ preventScroll: true });
  return () => {
    layers.splice(layers.indexOf(layer), 1);
    if (!layers.length) document.removeEventListener('keydown', onKeyDown);
    const { activeElement } = document;
    const isFree = !activeElement || activeElement === document.body || element.contains(activeElement);
    if (isFree && former instanceof HTMLElement && former.isConnected) former.focus({ preventScroll: true });
  };
}
