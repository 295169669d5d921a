/*
 * Loads what a set of calendars holds: visits, bindings and attendances, each as single entries
 * and as series. `followCalendars` passes monitoring reads to `contentsOf` and raises the result
 * as one action, while `fetchDays` passes plain reads for a closed range of days and returns the
 * result. `contentsOf` itself does not know which kind it was given.
 */
import { fetchAttendances, fetchBindings, fetchVevents } from '../data/database';
import { raise } from '../data/events';
import { beforeChanges, isListening } from '../data/listening';
import {
  monitorAttendances,
  monitorBindings,
  monitorRecurringAttendances,
  monitorRecurringBindings,
  monitorRecurringVevents,
  monitorVevents,
} from '../data/monitors';
import type { Stored } from '../platform/firebase/protocol';
import { calendarsHaveLoaded } from './actions';
import {
  type Contents,
  collected,
  type Loaded,
  readAttendance,
  readBinding,
  readBindingSeries,
  readSeries,
  readVevent,
} from './contents';

type Records = Readonly<Record<string, Stored>>;
type Read = (calendarId: string) => Promise<Records>;

/**
 * Each kind needs a pair of reads, one for single entries and one for series, and `contentsOf`
 * calls them with the calendar id alone. Any day limits must therefore be bound beforehand, as the
 * arrow functions below do.
 */
interface Sources {
  readonly vevents: Read;
  readonly bindings: Read;
  readonly attendances: Read;
  readonly recurringVevents: Read;
  readonly recurringBindings: Read;
  readonly recurringAttendances: Read;
}

/**
 * Stands in for a read that is not wanted, so that `contentsOf` gets an empty result and needs no
 * special case.
 */
const nothing: Read = async () => ({});

/** Reads all calendars at once and builds what they hold beside the store. */
async function contentsOf(calendarIds: readonly string[], sources: Sources): Promise<Contents> {
  // The result keeps one entry per calendar, in the order of `calendarIds`, even when a calendar
  // holds nothing. A single read that rejects makes the whole load reject.
  const load = (singles: Read, series: Read): Promise<Loaded<Stored, Stored>[]> =>
    Promise.all(
      calendarIds.map(async (calendarId) => {
        const [ofDays, repeated] = await Promise.all([singles(calendarId), series(calendarId)]);
        return { calendarId, singles: ofDays, series: repeated };
      }),
    );
  const [vevents, bindings, attendances] = await Promise.all([
    load(sources.vevents, sources.recurringVevents),
    load(sources.bindings, sources.recurringBindings),
    load(sources.attendances, sources.recurringAttendances),
  ]);
  return {
    vevents: await collected(vevents, readVevent, readSeries),
    bindings: await collected(bindings, readBinding, readBindingSeries),
    attendances: await collected(attendances, readAttendance, readSeries),
  };
}

export interface Followed {
  readonly calendarIds: readonly string[];
  /** The first day, "2026-05-10". */
  readonly from: string;
  /**
   * When false, attendances are not read at all and come out empty.
   */
  readonly hasTimeClock: boolean;
}

/** Follows calendars from now on. What they hold comes as one action, later changes singly. */
export async function followCalendars({ calendarIds, from, hasTimeClock }: Followed): Promise<void> {
  await beforeChanges('calendars', async () => {
    const contents = await contentsOf(calendarIds, {
      vevents: (id) => monitorVevents(id, from),
      bindings: (id) => monitorBindings(id, from),
      attendances: hasTimeClock ? (id) => monitorAttendances(id, from) : nothing,
      recurringVevents: monitorRecurringVevents,
      recurringBindings: monitorRecurringBindings,
      recurringAttendances: hasTimeClock ? monitorRecurringAttendances : nothing,
    });
    // Loading takes time, and a calendar may no longer be listened to when it ends. If that holds
    // for even one of them, no action is raised and the contents are dropped. Only the path of the
    // visits is looked at, and an empty list of calendars passes.
    if (calendarIds.every((id) => isListening(`calendar_vevents/${id}`))) {
      raise(calendarsHaveLoaded.type, { calendarIds, from, contents });
    }
  });
}

/** What calendars held from the first to the last day. */
export const fetchDays = (
  calendarIds: readonly string[],
  { first, last, hasTimeClock }: { readonly first: string; readonly last: string; readonly hasTimeClock: boolean },
): Promise<Contents> =>
  contentsOf(calendarIds, {
    // Both ends of the range are bound here. Series are replaced by `nothing`, so the result has
    // only entries stored singly.
    vevents: (id) => fetchVevents(id, first, last),
    bindings: (id) => fetchBindings(id, first, last),
    attendances: hasTimeClock ? (id) => fetchAttendances(id, first, last) : nothing,
    recurringVevents: nothing,
    recurringBindings: nothing,
    recurringAttendances: nothing,
  });
