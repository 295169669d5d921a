import { FirebaseEmitter } from './events';

export const AVAILABILITIES_WERE_INVALIDATED = 'AVAILABILITIES_WERE_INVALIDATED';

/** Changes that come closer together than this are told together: the cache is rebuilt after the last one only. */
const BURST = 1000;

const CALENDAR_ITEM = /^\/?calendar_(recurring_)?(vevents|bindings)\/[^/]+\/[^/]+(\/(?<field>[^/]+))?/;

/** Fields that say nothing about when a calendar is free. */
const OTHER_FIELDS = new Set([
  'r',
  'receipt',
  'h',
  'honored',
  'cu',
  'customer',
  'uat',
  'updatedAt',
  'dby',
  'deletedBy',
]);

const changesAvailability = (path: string): boolean => {
  const item = CALENDAR_ITEM.exec(path);
  return item !== null && !OTHER_FIELDS.has(item.groups?.['field'] ?? '');
};

let burst: { days: Set<string> | undefined; at: number } = { days: new Set(), at: 0 };

/** Has the free times of online booking computed again: for the given days, or for all when the write names none. */
export function availabilitiesMayHaveChanged(paths: readonly string[], days?: readonly string[] | null): void {
  if (days?.length === 0 || !paths.some(changesAvailability)) return;
  if (Date.now() - burst.at > BURST) burst = { days: new Set(), at: 0 };
  burst.at = Date.now();
  if (!days) burst.days = undefined;
  for (const day of days ?? []) burst.days?.add(day);
  const invalidatedDays = burst.days && [...burst.days];
  setTimeout(() => FirebaseEmitter.emit(AVAILABILITIES_WERE_INVALIDATED, invalidatedDays ? { invalidatedDays } : {}));
}

/** After writes of which nobody knows the days any more. */
export const availabilitiesWereInvalidated = (): void => FirebaseEmitter.emit(AVAILABILITIES_WERE_INVALIDATED, {});
