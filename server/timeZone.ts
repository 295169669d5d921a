import { Settings } from 'luxon';

/** The name by which a zone is known, however it is written. Date libraries remember each name that they are asked for. */
export function knownZone(name: string): string | undefined {
  try {
    return new Intl.DateTimeFormat('en', { timeZone: name }).resolvedOptions().timeZone;
  } catch {
    return undefined;
  }
}

/** Does something as a tablet in this zone would: the application's own rules read the default zone. */
export function inZone<Result>(timeZone: string, work: () => Result): Result {
  const former = Settings.defaultZone;
  Settings.defaultZone = timeZone;
  try {
    return work();
  } finally {
    Settings.defaultZone = former;
  }
}
