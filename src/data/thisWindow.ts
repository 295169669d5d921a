import { buffers, channel } from 'redux-saga';
import { device } from '../platform/device';
import { takePlace, whenLeft } from '../platform/windowPlace';

interface Inheritance {
  /** Of a window that was closed. */
  readonly place: number;
  readonly isTakenOver: () => void;
}

/** What other windows leave when they are closed is looked after here. */
export const inheritances = channel<Inheritance>(buffers.expanding());

let place: Promise<number> | undefined;

const inherit = (left: number): Promise<void> =>
  new Promise((resolve) => inheritances.put({ place: left, isTakenOver: resolve }));

/** Each window of the browser has another number, which is free again when the window is closed. */
export function windowPlace(): Promise<number> {
  place ??= takePlace(inherit);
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

/** No two open windows in the world have the same name; a window that is opened again mostly gets its old one. */
export const windowName = async (): Promise<string> => `${await device.id()}-${await windowPlace()}`;
