import { buffers, channel } from 'redux-saga';
import { device } from '../platform/device';
import { uuid } from '../platform/identifiers';
import { takePlace, whenLeft } from '../platform/windowPlace';

export interface Inheritance {
  /** Of a window that was closed. */
  readonly place: number;
  /** It was closed before this window was opened: all that is written here is newer. */
  readonly isOlder: boolean;
  readonly isTakenOver: () => void;
}

/** What other windows leave when they are closed is looked after here. */
export const inheritances = channel<Inheritance>(buffers.expanding());

let place: Promise<number> | undefined;

/** What is free within this time after the opening was left before it. */
const OPENING = 1000;
let isOpening = true;

const inherit = (left: number): Promise<void> =>
  new Promise((resolve) => inheritances.put({ place: left, isOlder: isOpening, isTakenOver: resolve }));

/** No other window comes this far, and what is left here is found like everything else. */
const anyPlace = (): number => 1000 + Math.floor(Math.random() * 1_000_000_000);

/** Each window of the browser has another number, which is free again when the window is closed. */
export function windowPlace(): Promise<number> {
  if (place) return place;
  place = takePlace(inherit).catch((error: unknown) => {
    console.error('The storage of the device does not work: writes may be lost when the page is closed.', error);
    return anyPlace();
  });
  place.then(() =>
    setTimeout(() => {
      isOpening = false;
    }, OPENING),
  );
  return place;
}

const lookedAfter = new Set<number>();

/** What is kept at these places is taken over as soon as their windows are closed, or now. */
export async function lookAfter(places: readonly number[]): Promise<void> {
  const own = await windowPlace();
  for (const other of places) {
    if (other === own || lookedAfter.has(other)) continue;
    lookedAfter.add(other);
    whenLeft(other, inherit).finally(() => lookedAfter.delete(other));
  }
}

let name: Promise<string> | undefined;

/** No two open windows in the world have the same name; a window that is opened again mostly gets its old one. */
export function windowName(): Promise<string> {
  name ??= Promise.all([device.id().catch(uuid), windowPlace()]).then(([id, own]) => `${id}-${own}`);
  return name;
}
