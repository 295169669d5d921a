/*
 * Counts appointments, sales and worked time from the steps of visits and reports them by time,
 * service, calendar and slot of the week. activityIn has to run first: it cuts the salon's history
 * down to a range and adds opening days and columns. The reports take one or two such activities,
 * tally each side on its own and only then set the sides against each other. Two weak maps keep
 * the searches through the history, so reports that are asked for together share them. Steps are
 * placed by the clock on the wall of the salon, not by UTC.
 */
import { DateTime } from 'luxon';
import { dayNumber, minutesOf } from '../../src/calendar/floatingTime';
import type { TimeRange } from '../../src/helpers/periods';
import type {
  ActivityById,
  ActivityFigures,
  AppointmentFigures,
  AppointmentStats,
  CalendarStats,
  OccupancyStats,
  ServiceStats,
} from '../../src/reports/answers';
import type { BackEnd } from '../backEnd';
import { isTurnOver, turn } from '../customers/digest';
import type { VisitStep } from '../customers/history';
import type { Salon } from '../salons';
import { compared, eachSide, eachSideInTurn, type Sides } from './compared';
import { type OpenDay, openDays } from './openHours';
import { type Column, columnsOf } from './staff';
import { rowsOf, stepsOf, type Timed, type TimeUnit } from './time';

/** What happened in a range, until yesterday evening. */
export interface Activity {
  readonly range: TimeRange;
  readonly steps: readonly VisitStep[];
  readonly days: readonly OpenDay[];
  /** Staff in their order, then cabins. */
  readonly columns: ReadonlyMap<string, Column>;
}

/** Minutes since 1970 by the clock on the wall. */
const minuteAt = (time: number, zone: string): number =>
  minutesOf(DateTime.fromMillis(time, { zone }).toFormat('yyyy-MM-dd HH:mm'));

/**
 * Keyed by the array of steps itself, so the results can go when nobody holds the array any more.
 * They stay right only as long as an array isn't changed after it was searched.
 */
const found = new WeakMap<readonly VisitStep[], Map<string, Promise<readonly VisitStep[]>>>();

/** The steps that began between two minutes. Screens ask for several figures of the same range at once. */
function stepsWithin(steps: readonly VisitStep[], first: number, last: number): Promise<readonly VisitStep[]> {
  async function search() {
    const within: VisitStep[] = [];
    for (const step of steps) {
      if (isTurnOver()) await turn();
      if (step.minute >= first && step.minute <= last) within.push(step);
    }
    return within;
  }
  const ranges = found.get(steps) ?? new Map<string, Promise<readonly VisitStep[]>>();
  found.set(steps, ranges);
  const range = `${first} ${last}`;
  // The promise is stored, not its result, with no await between looking it up and storing it. So
  // a second call for the same range joins the search that already runs.
  const searching = ranges.get(range) ?? search();
  ranges.set(range, searching);
  return searching;
}

const begun = new WeakMap<readonly VisitStep[], Promise<ReadonlyMap<string, number>>>();

/** The day of the first visit in each calendar. */
function firstVisits(steps: readonly VisitStep[]): Promise<ReadonlyMap<string, number>> {
  async function search() {
    const first = new Map<string, number>();
    for (const { day, calendars } of steps) {
      if (isTurnOver()) await turn();
      for (const id of calendars) if (day < (first.get(id) ?? Number.POSITIVE_INFINITY)) first.set(id, day);
    }
    return first;
  }
  const searching = begun.get(steps) ?? search();
  begun.set(steps, searching);
  return searching;
}

export async function activityIn({ history, database }: BackEnd, salon: Salon, range: TimeRange): Promise<Activity> {
  const minuteOf = (time: number) => minuteAt(time, salon.timeZone);
  const [first, last] = [minuteOf(range.start), minuteOf(range.end)];
  const yesterday = dayNumber(minuteOf(Date.now())) - 1;
  const all = await history.steps(salon.id);
  // firstVisits needs the whole history: within the range alone, a calendar with visits in earlier
  // years would seem to begin there.
  const [steps, began] = [await stepsWithin(all, first, last), await firstVisits(all)];
  // Screens ask for several figures at once.
  await turn();
  // The earlier of two days counts as the first of a column: if its id says day 19000 but its
  // first visit was on day 18900, it is 18900. Otherwise openMinutes would leave out days that
  // were worked.
  return {
    range,
    steps,
    days: openDays(database, salon, { first: dayNumber(first), last: Math.min(dayNumber(last), yesterday) }),
    columns: new Map(
      [...columnsOf(database, salon)].map(([id, column]) => [
        id,
        { ...column, firstDay: Math.min(column.firstDay, began.get(id) ?? column.firstDay) },
      ]),
    ),
  };
}

const rateOf = (part: number, whole: number): number => (whole > 0 ? part / whole : 0);

interface Booked {
  offline: number;
  online: number;
}

/**
 * Shared by all empty steps, so nobody may count in it; appointmentsBy counts in a copy.
 */
const NOBODY: Booked = { offline: 0, online: 0 };

const count = (booked: Booked, isOnline: boolean): void => {
  if (isOnline) booked.online += 1;
  else booked.offline += 1;
};

/** Appointments with a service by the hour, day or month in which they began. */
async function appointmentsBy(
  { range, steps }: Activity,
  unit: TimeUnit,
  zone: string,
  honored: boolean,
): Promise<Timed<Booked>> {
  // A visit can have several steps but is one appointment. It begins with its earliest step, so
  // 600 and 570 give 570, and it is online as soon as one of its steps is.
  const visits = new Map<string, { minute: number; isOnline: boolean }>();
  for (const { visit, serviceId, isMissed, minute, isOnline } of steps) {
    if (isTurnOver()) await turn();
    // Passes over missed steps when honored is true, and all others when it is false. A visit with
    // both kinds appears in both reports.
    if (!serviceId || isMissed === honored) continue;
    const known = visits.get(visit);
    if (!known) visits.set(visit, { minute, isOnline });
    else {
      known.minute = Math.min(minute, known.minute);
      known.isOnline ||= isOnline;
    }
  }
  // The keys of the result have to be the instants that stepsOf makes, or rowsOf won't find them
  // again.
  const starts = stepsOf(range, unit, zone).map((start) => ({ start, minute: minuteAt(start, zone) }));
  const found = new Map<number, Booked>();
  for (const { minute, isOnline } of visits.values()) {
    if (isTurnOver()) await turn();
    // Visits only know the minute on the wall, so the starts are compared by it as well: with
    // hours from 540 and 600, a visit at 590 belongs to 540. When clocks go back, two hours begin
    // at the same minute and the later one gets the visits.
    const { start } = starts.findLast((step) => step.minute <= minute) ?? { start: range.start };
    const booked = found.get(start) ?? { ...NOBODY };
    found.set(start, booked);
    count(booked, isOnline);
  }
  return found;
}

const appointmentFigures = (sides: Sides<Booked>): AppointmentFigures =>
  compared(
    eachSide(sides, ({ offline, online }) => ({
      allAppointments: offline + online,
      offline,
      online,
      onlineRate: 100 * rateOf(online, offline + online),
    })),
  );

/** By the hour, day or month in which they began: those who came, or those who didn't. */
export async function appointmentStats(
  activity: Sides<Activity>,
  { unit, zone, honored }: { readonly unit: TimeUnit; readonly zone: string; readonly honored: boolean },
): Promise<AppointmentStats> {
  const sides = await eachSideInTurn(activity, async (side) => ({
    range: side.range,
    found: await appointmentsBy(side, unit, zone, honored),
  }));
  const rows = rowsOf(sides, { unit, zone, nothing: NOBODY });
  const total = (side: 0 | 1): Booked => ({
    offline: rows.reduce((sum, row) => sum + (row.sides[side]?.offline ?? 0), 0),
    online: rows.reduce((sum, row) => sum + (row.sides[side]?.online ?? 0), 0),
  });
  return {
    byWeb: [
      rows.map(({ start, sides: [{ offline }] }) => ({ x: start, y: offline })),
      rows.map(({ start, sides: [{ online }] }) => ({ x: start, y: online })),
    ],
    byPeriod: {
      data: Object.fromEntries(rows.map((row) => [row.start, appointmentFigures(row.sides)])),
      totals: appointmentFigures(activity[1] ? [total(0), total(1)] : [total(0)]),
    },
  };
}

/** What a service or a calendar has of the appointments of a range. */
interface Tally extends Booked {
  /**
   * Minutes, taken once for each calendar that counts. Missed appointments are in it, while sales
   * leave them out.
   */
  busy: number;
  sales: number;
}

const newTally = (): Tally => ({ offline: 0, online: 0, busy: 0, sales: 0 });

interface Tallies {
  readonly byId: ReadonlyMap<string, Tally>;
  readonly total: Tally;
  /** Minutes in which work was possible. */
  open(id?: string): number;
}

function tallied(tallies: Map<string, Tally>, id: string): Tally {
  const tally = tallies.get(id) ?? newTally();
  tallies.set(id, tally);
  return tally;
}

/** Whose time counts: one calendar, or all staff. */
const isCounted =
  ({ columns }: Activity, calendarId: string | undefined) =>
  (id: string) =>
    calendarId === undefined ? columns.get(id)?.isStaff === true : id === calendarId;

/** Whether somebody belonged to the salon on a day. */
const isThere = ({ firstDay, lastDay }: Column, day: number): boolean => day >= firstDay && day <= lastDay;

/**
 * Each wanted column brings its own minutes: two people on a day of 480 minutes make 960.
 */
const openMinutes = ({ days, columns }: Activity, isWanted: (id: string) => boolean): number => {
  let open = 0;
  for (const [id, column] of columns) {
    if (!isWanted(id)) continue;
    for (const { day, minutes } of days) if (isThere(column, day)) open += minutes;
  }
  return open;
};

/** An appointment counts once for each service, whoever does it; missed ones only keep their time. */
async function tallyServices(activity: Activity, calendarId: string | undefined): Promise<Tallies> {
  const isWanted = isCounted(activity, calendarId);
  const byId = new Map<string, Tally>();
  const total = newTally();
  /** Services by visit. */
  const counted = new Map<string, string[]>();
  for (const { visit, serviceId, calendars, duration, isMissed, isOnline, price } of activity.steps) {
    if (isTurnOver()) await turn();
    if (!serviceId || (calendarId !== undefined && !calendars.includes(calendarId))) continue;
    // Thirty minutes by two of the staff are 60. With no calendar wanted, a cabin in the list adds
    // nothing.
    const busy = duration * calendars.filter(isWanted).length;
    const before = counted.get(visit);
    // Looked up by visit and service: a service done in two steps is one appointment, yet both
    // steps add their time and price. Missed steps aren't noted, so a later one that was kept
    // still counts.
    const isNew = !isMissed && !before?.includes(serviceId);
    if (isNew && before) before.push(serviceId);
    else if (isNew) counted.set(visit, [serviceId]);
    for (const tally of [tallied(byId, serviceId), total]) {
      tally.busy += busy;
      if (!isMissed) tally.sales += price;
      if (isNew) count(tally, isOnline);
    }
  }
  // All services share the same open minutes, so their occupancies add up to that of the total.
  const open = openMinutes(activity, isWanted);
  return { byId, total, open: () => open };
}

/** Each step counts in each of its calendars, and as often in the total, which has its price once. */
async function tallyCalendars(activity: Activity, wantedService: string | undefined): Promise<Tallies> {
  const byId = new Map<string, Tally>();
  const total = newTally();
  for (const { serviceId, calendars, duration, isMissed, isOnline, price } of activity.steps) {
    if (isTurnOver()) await turn();
    if (wantedService !== undefined && serviceId !== wantedService) continue;
    const add = (tally: Tally, busy: number) => {
      tally.busy += busy;
      if (!isMissed) tally.sales += price;
    };
    const ids = calendars.filter((id) => activity.columns.has(id));
    for (const id of ids) {
      const tally = tallied(byId, id);
      add(tally, duration);
      // A step of 50 with one of the staff and a cabin gives each of them one appointment and
      // sales of 50. The total gets two appointments, but the price and the time of the staff only
      // once, after the loop. Steps without a service bring time and sales but no appointment.
      if (serviceId && !isMissed) for (const counting of [tally, total]) count(counting, isOnline);
    }
    add(total, duration * ids.filter((id) => activity.columns.get(id)?.isStaff).length);
  }
  return { byId, total, open: (id) => openMinutes(activity, isCounted(activity, id)) };
}

/**
 * workingHours holds busy as it is, in minutes. The rates are percentages: 3 offline and 1 online
 * make an onlineRate of 25.
 */
const activityFigures = (sides: Sides<{ readonly tally: Tally; readonly open: number }>): ActivityFigures =>
  compared(
    eachSide(sides, ({ tally: { offline, online, busy, sales }, open }) => ({
      allAppointments: offline + online,
      offlineAppointments: offline,
      onlineAppointments: online,
      onlineRate: 100 * rateOf(online, offline + online),
      occupancy: 100 * rateOf(busy, open),
      workingHours: busy,
      sales,
    })),
  );

/**
 * An id found only in the compared range has zeros for the shown one. The totals come from the
 * tallies and not from the rows, since in tallyCalendars one price can stand in several rows.
 */
function figuresById(tallies: Sides<Tallies>, order: (ids: string[]) => string[]): ActivityById {
  const ids = new Set(tallies.flatMap((side) => [...(side?.byId.keys() ?? [])]));
  const figuresOf = (id: string) =>
    activityFigures(eachSide(tallies, ({ byId, open }) => ({ tally: byId.get(id) ?? newTally(), open: open(id) })));
  return {
    data: Object.fromEntries(order([...ids]).map((id) => [id, figuresOf(id)])),
    totals: activityFigures(eachSide(tallies, ({ total, open }) => ({ tally: total, open: open() }))),
  };
}

/** The same as short rows, for those who draw shares. */
const bookedRows = ({ data }: ActivityById): ServiceStats['data'] =>
  Object.entries(data)
    .filter(([, { allAppointments }]) => allAppointments > 0)
    .map(([id, { offlineAppointments, onlineAppointments }]) => [id, offlineAppointments, onlineAppointments]);

/** By service, most booked first. */
export async function serviceStats(activity: Sides<Activity>, calendarId?: string): Promise<ServiceStats> {
  const tallies = await eachSideInTurn(activity, (side) => tallyServices(side, calendarId));
  const bookedOf = (id: string) => {
    const { offline, online } = tallies[0].byId.get(id) ?? NOBODY;
    return offline + online;
  };
  // Ranked by the shown range alone; a service that only the compared one has counts as 0.
  const byService = figuresById(tallies, (ids) => ids.sort((one, other) => bookedOf(other) - bookedOf(one)));
  return { data: bookedRows(byService), byService };
}

/** By calendar: staff in their order, then cabins. */
export async function calendarStats(activity: Sides<Activity>, serviceId?: string): Promise<CalendarStats> {
  const tallies = await eachSideInTurn(activity, (side) => tallyCalendars(side, serviceId));
  const bySeller = figuresById(tallies, (ids) => [...activity[0].columns.keys()].filter((id) => ids.includes(id)));
  return { data: bookedRows(bySeller), bySeller };
}

/** Minutes of a slot of a weekday: worked, and open. */
interface Slot {
  busy: number;
  open: number;
}

const MINUTES_A_DAY = 1440;
const WEEKDAYS = [0, 1, 2, 3, 4, 5, 6] as const;

/** By weekday and slot. What lies outside the opening hours is left out. */
async function slotsOf(activity: Activity, span: number, calendarId: string | undefined): Promise<Slot[][]> {
  const isWanted = isCounted(activity, calendarId);
  // span has to divide 1440 without a rest; 30 gives 48 slots a day.
  const slots = WEEKDAYS.map(() => Array.from({ length: MINUTES_A_DAY / span }, (): Slot => ({ busy: 0, open: 0 })));
  // Cuts a range at the borders of the slots: with a span of 60, 570 to 690 gives 30, 60 and 30
  // minutes to slots 9, 10 and 11. A range that ends before it starts adds nothing, on which the
  // busy minutes below rely.
  const add = (weekday: number, [from, to]: readonly [number, number], field: keyof Slot, times: number) => {
    for (let at = from; at < to; ) {
      const end = Math.min(to, (Math.floor(at / span) + 1) * span);
      const slot = slots[weekday]?.[Math.floor(at / span)];
      if (slot) slot[field] += times * (end - at);
      at = end;
    }
  };
  const days = new Map(activity.days.map((day) => [day.day, day]));
  const workers = [...activity.columns].filter(([id]) => isWanted(id));
  for (const { day, weekday, hours } of activity.days) {
    const present = workers.filter(([, column]) => isThere(column, day)).length;
    for (const range of hours) add(weekday, range, 'open', present);
  }
  for (const { day, minute, duration, calendars } of activity.steps) {
    if (isTurnOver()) await turn();
    const open = days.get(day);
    const times = calendars.filter(isWanted).length;
    if (!open || times === 0) continue;
    const start = minute - day * MINUTES_A_DAY;
    for (const [from, to] of open.hours) {
      // Only what overlaps the opening hours: with 540 to 720 open, an hour from 700 counts 20
      // minutes. For a second range from 780 the bounds become 780 and 760, and nothing is added.
      add(open.weekday, [Math.max(from, start), Math.min(to, start + duration)], 'busy', times);
    }
  }
  return slots;
}

/** How full each slot of the week was, from the earliest to the latest in which the salon was open. */
export async function occupancyStats(
  activity: Sides<Activity>,
  span: number,
  calendarId?: string,
): Promise<OccupancyStats> {
  const sides = await eachSideInTurn(activity, (side) => slotsOf(side, span, calendarId));
  const places = Array.from({ length: MINUTES_A_DAY / span }, (_, place) => place);
  // A slot is open when it was so on some weekday in either range, so both matrices have the same
  // rows and can be subtracted.
  const isOpen = (place: number) => sides.some((slots) => slots?.some((weekday) => (weekday[place]?.open ?? 0) > 0));
  const [first, last] = [places.findIndex(isOpen), places.findLastIndex(isOpen)];
  // Closed slots in between stay in, so the rows remain evenly spaced. findIndex gives -1 when
  // nothing was open, and the result is then empty.
  const shown = first < 0 ? [] : places.slice(first, last + 1);
  const [matrix, before] = eachSide(sides, (slots) =>
    shown.map((place) => WEEKDAYS.map((weekday) => rateIn(slots[weekday]?.[place]))),
  );
  // previousMatrixPoints holds differences, not the earlier rates: 0.75 now and 0.5 before give
  // 0.25. hours are minutes since midnight, so place 18 with a span of 30 is 540.
  return {
    matrix,
    hours: shown.map((place) => place * span),
    ...(before && {
      previousMatrixPoints: matrix.map((row, place) =>
        row.map((rate, weekday) => rate - (before[place]?.[weekday] ?? 0)),
      ),
    }),
  };
}

/**
 * A fraction, not a percentage as in activityFigures; a slot that was never open gives 0.
 */
const rateIn = (slot: Slot | undefined): number => rateOf(slot?.busy ?? 0, slot?.open ?? 0);
