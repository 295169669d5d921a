import { turn } from '../customers/digest';
import type { Database } from '../database/database';
import { defaultDatabase, placeOfVisits } from '../database/names';
import { readSalon } from '../salons';
import { calendarFeed } from './feed';

export interface Feeds {
  /** Undefined when the calendar isn't this salon's. */
  textOf(businessId: string, calendarId: string): Promise<string | undefined>;
}

interface Kept {
  readonly text: string | undefined;
  /** What lies a year back leaves a feed day by day. */
  readonly day: number;
  forget(): void;
}

const DAY = 86_400_000;
const MOST = 500;

/**
 * The texts of feeds, which calendar programs fetch again and again: each is made anew only when its calendar or the
 * salon's record has changed, and one after the other.
 */
export function openFeeds(database: Database): Feeds {
  const feeds = new Map<string, Kept>();
  let work: Promise<unknown> = Promise.resolve();

  const today = () => Math.floor(Date.now() / DAY);

  function build(businessId: string, calendarId: string): string | undefined {
    const id = `${businessId}/${calendarId}`;
    const held = feeds.get(id);
    if (held?.day === today()) return held.text;
    held?.forget();
    const text = calendarFeed(database, businessId, calendarId);
    if (text === undefined) return undefined;
    const forget = () => {
      for (const stop of stops) stop();
      feeds.delete(id);
    };
    const places = [
      [readSalon(database, businessId).database, `businesses/${businessId}`],
      [placeOfVisits(calendarId), `calendar_vevents/${calendarId}`],
      [defaultDatabase, `calendar_recurring_vevents/${calendarId}`],
    ] as const;
    const stops = places.map(([name, path]) => database.watch(name, path, forget));
    feeds.set(id, { text, day: today(), forget });
    if (feeds.size > MOST) feeds.values().next().value?.forget();
    return text;
  }

  return {
    textOf(businessId, calendarId) {
      const text = work.then(turn).then(() => build(businessId, calendarId));
      work = text.catch(() => undefined);
      return text;
    },
  };
}
