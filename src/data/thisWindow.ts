import { device } from '../platform/device';
import { uuid } from '../platform/identifiers';
import { isTaken, takePlace } from '../platform/windowPlace';

/** No other window comes this far. */
const anyPlace = (): number => 1000 + Math.floor(Math.random() * 1_000_000_000);

async function placeOfWindow(): Promise<number> {
  try {
    return await takePlace();
  } catch (error) {
    console.error('The storage of the device does not work: writes may be lost when the page is closed.', error);
    return anyPlace();
  }
}

let name: Promise<string> | undefined;

/** No two open windows in the world have the same name; a window that is opened again mostly gets its old one. */
export function windowName(): Promise<string> {
  name ??= Promise.all([device.id().catch(uuid), placeOfWindow()]).then(([id, place]) => `${id}-${place}`);
  return name;
}

/** Whether another window of this device, by its name, is open now. */
export async function isOpenElsewhere(name: string): Promise<boolean> {
  if (name === (await windowName())) return false;
  const place = Number(/-(\d+)$/.exec(name)?.[1]);
  return Number.isInteger(place) && isTaken(place);
}
