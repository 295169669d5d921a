import { bundle } from '../platform/bundle';
import { device } from '../platform/device';
import { uuid } from '../platform/identifiers';
import { isTaken, takeAgain, takePlace } from '../platform/windowPlace';

/** No other window comes this far. */
const anyPlace = (): number => 1000 + Math.floor(Math.random() * 1_000_000_000);

let place: Promise<number> | undefined;

/** Without its place, the window has no name: another one could get the same. */
function regain(lost: number): void {
  place = takeAgain(lost, regain)
    .catch((error: unknown) => console.error('The storage of the device does not come back.', error))
    .then(async (isOurs) => {
      if (isOurs) return lost;
      await bundle.restartOnceReachable();
      return new Promise<never>(() => {});
    });
}

async function placeOfWindow(): Promise<number> {
  try {
    return await takePlace(regain);
  } catch (error) {
    console.error('The storage of the device does not work: writes may be lost when the page is closed.', error);
    return anyPlace();
  }
}

let id: Promise<string> | undefined;

/** No two open windows in the world have the same name; a window that is opened again mostly gets its old one. */
export async function windowName(): Promise<string> {
  id ??= device.id().catch(uuid);
  place ??= placeOfWindow();
  return `${await id}-${await place}`;
}

/** Whether another window of this device, by its name, is open now. */
export async function isOpenElsewhere(name: string): Promise<boolean> {
  if (name === (await windowName())) return false;
  const place = Number(/-(\d+)$/.exec(name)?.[1]);
  return Number.isInteger(place) && isTaken(place);
}
