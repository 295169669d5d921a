import { buffers, channel } from 'redux-saga';
import { device } from '../platform/device';
import { takePlace } from '../platform/windowPlace';

interface Inheritance {
  /** Of a window that was closed. */
  readonly place: number;
  readonly isTakenOver: () => void;
}

/** What other windows leave when they are closed is looked after here. */
export const inheritances = channel<Inheritance>(buffers.expanding());

let place: Promise<number> | undefined;

/** Each window of the browser has another number, which is free again when the window is closed. */
export function windowPlace(): Promise<number> {
  place ??= takePlace((left) => new Promise((resolve) => inheritances.put({ place: left, isTakenOver: resolve })));
  return place;
}

/** No two open windows in the world have the same name; a window that is opened again mostly gets its old one. */
export const windowName = async (): Promise<string> => `${await device.id()}-${await windowPlace()}`;
