/*
 * Turns requests for a salon's figures into server functions. One wrapper finds the salon, reads
 * its activity for one range or for two, and hands the result to a small function that picks the
 * options out of the request. The comparing variants reuse the plain ones and, except for
 * occupancy, return just one field of their result.
 */
import { turn } from '../customers/digest';
import { readSalon, textIn } from '../salons';
import { comparedRanges, rangeIn, type Sides } from '../statistics/compared';
import { unitOf } from '../statistics/time';
import {
  type Activity,
  activityIn,
  appointmentStats,
  calendarStats,
  occupancyStats,
  serviceStats,
} from '../statistics/visits';
import { type FunctionRequest, forSalon, type ServerFunction } from './function';

type Answer = (activity: Sides<Activity>, request: FunctionRequest, zone: string) => unknown;

/** What happened in the range of a request; of one that compares, also in the earlier range. */
const ask = (answer: Answer, isCompared: boolean): ServerFunction =>
  forSalon(async (request, businessId, _caller, backEnd) => {
    const salon = readSalon(backEnd.database, businessId);
    // Without a comparison the list has one range, so `before` stays undefined and a single side
    // is read below.
    const [now, before] = isCompared ? comparedRanges(request) : [rangeIn(request, 'start', 'end')];
    const activity = await activityIn(backEnd, salon, now);
    const sides: Sides<Activity> = before ? [activity, await activityIn(backEnd, salon, before)] : [activity];
    await turn();
    return answer(sides, request, salon.timeZone);
  });

/**
 * Not typed as `Answer`, whose unknown result would hide `byPeriod` from the comparison below. A
 * request without `honored` counts as true; only an explicit false turns it off.
 */
const appointments = (activity: Sides<Activity>, request: FunctionRequest, zone: string) =>
  appointmentStats(activity, { unit: unitOf(request['interval']), zone, honored: request['honored'] !== false });

const occupancy: Answer = (activity, request) => {
  // Strict equality: the number 15 gives 15, but the text '15', 45 or nothing gives 60.
  const span = [15, 30].find((minutes) => minutes === request['span']) ?? 60;
  return occupancyStats(activity, span, textIn(request, 'calendarId') || undefined);
};

/**
 * An empty `calendarId` becomes undefined, the same as none.
 */
const services = (activity: Sides<Activity>, request: FunctionRequest) =>
  serviceStats(activity, textIn(request, 'calendarId') || undefined);

const calendars = (activity: Sides<Activity>, request: FunctionRequest) =>
  calendarStats(activity, textIn(request, 'serviceId') || undefined);

/** The figures of appointments, all until yesterday evening. */
export const statisticsFunctions = {
  getAppointmentStats: ask(appointments, false),
  getAppointmentStatsComparison: ask(async (...question) => (await appointments(...question)).byPeriod, true),
  getServiceStats: ask(services, false),
  getServiceStatsComparison: ask(async (activity, request) => (await services(activity, request)).byService, true),
  getCalendarStats: ask(calendars, false),
  getCalendarStatsComparison: ask(async (activity, request) => (await calendars(activity, request)).bySeller, true),
  getOccupancyRateStats: ask(occupancy, false),
  getOccupancyRateStatsComparison: ask(occupancy, true),
};
