import { readSettings } from '../platform/settings';

export const DEFAULT_DATABASE_NAME = 'DEFAULT';

/** 1 to 4 for the appointments of a calendar, which are spread over four databases; 0 for everything else. */
export function getCalendarsShardIndex(path: unknown): number {
  const calendarId = typeof path === 'string' ? /^\/?calendar_vevents\/([^/]+)/.exec(path)?.[1] : undefined;
  if (!calendarId) return 0;
  const sum = Array.from(calendarId).reduce((total, character) => total + character.charCodeAt(0), 0);
  return (sum % 4) + 1;
}

let current = DEFAULT_DATABASE_NAME;

/** The shard of the salon that is open: everything without a place of its own is kept there. */
export const currentShard = (): string => current;

export const followShard = (name?: string | null): void => {
  current = name || DEFAULT_DATABASE_NAME;
};

/** Name of the database with this index, for a salon on the given shard. */
export async function databaseAt(index: number, shard: string): Promise<string> {
  const { databases } = await readSettings();
  return databases.vevents[index - 1] ?? (shard === DEFAULT_DATABASE_NAME ? databases.default : shard);
}

export const databaseOf = (path: string): Promise<string> => databaseAt(getCalendarsShardIndex(path), current);

export const timeclockDatabase = async (): Promise<string> => (await readSettings()).databases.timeclock;
