import { createContext, useCallback, useContext } from 'react';
import { env } from '../../core/environment';
import { callLambda } from '../../data/functions';
import { useServerAnswer } from '../../data/ServerAnswer';

interface OfCalendar {
  readonly calendarId: string;
  readonly businessId: string;
}

/** The key for the addresses below it, where no server is to be asked. */
export const FeedKey = createContext<string | undefined>(undefined);

const keys = new Map<string, Promise<{ key: string }>>();

/** One for all calendars of a salon. Where the page's settings don't name it, the server tells it to who works there. */
async function fetchKey(businessId: string): Promise<{ key: string }> {
  if (env.icalFeedKey) return { key: env.icalFeedKey };
  const asked =
    keys.get(businessId) ??
    callLambda<{ key: string }>('getCalendarFeedKey', { businessId }).catch((error) => {
      keys.delete(businessId);
      throw error;
    });
  keys.set(businessId, asked);
  return asked;
}

/** The address under which other calendar programs read a calendar, once it is known. */
export function useFeedAddress({ calendarId, businessId }: OfCalendar): string | undefined {
  const given = useContext(FeedKey);
  const ask = useCallback(() => fetchKey(businessId), [businessId]);
  const { answer } = useServerAnswer(given ? undefined : ask);
  const key = given ?? (typeof answer === 'object' ? answer.value?.key : undefined);
  if (!key) return undefined;
  const address = new URL('getCalendarIcalEvents', new URL(env.lambdasEndpoint ?? '', location.href));
  address.search = new URLSearchParams({ calendarId, businessId, key }).toString();
  return address.href;
}
