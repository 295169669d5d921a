import type * as salon from '../shell/salon';

type SalonCode = typeof salon;

let load: (() => Promise<SalonCode>) | undefined;
let loading: Promise<SalonCode> | undefined;

/** Said once at start: how the code of an open salon is fetched and put to work. */
export const salonCodeComesFrom = (fetchAndStart: () => Promise<SalonCode>): void => {
  load = fetchAndStart;
  loading = undefined;
};

/** The slices, tasks and texts of an open salon. Asked for early, it is there when the professional has signed in. */
export function loadSalonCode(): Promise<SalonCode> {
  if (!load) throw new Error('Nothing tells where the code of a salon comes from.');
  loading ??= load().catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

/** Nothing when no salon could have been open yet. */
export const loadedSalonCode = async (): Promise<SalonCode | undefined> => loading;
