/*
 * Fills the agenda of a demo salon in two matching forms. Records for the database are gathered as
 * series, single items and attendances, while blocks keep the same times in memory as a worker, a
 * span and a test for days; takenTimes answers from the blocks. Whatever adds an entry has to
 * write both, or takenTimes would not report a time that the database holds. Ids are drawn from
 * the dice in the order in which entries are made, so moving a call can change them.
 */
import type { Catalogue, Worker } from './catalogue';
import type { Dice } from './dice';
import type { Salon, Span, WeekDay } from './salon';
import { type Day, localStart } from './time';

type Tree = Record<string, unknown>;

/** What stands in the agenda before anybody books: breaks, days off, absences, and who comes every week. */
interface Standing {
  takenTimes(worker: Worker, day: Day): readonly Span[];
  /** Single items, in the short form in which the database keeps them. */
  readonly single: readonly { calendarId: string; id: string; record: Tree }[];
  /** Series, in their long form. */
  readonly recurring: readonly { calendarId: string; id: string; record: Tree }[];
  /** When staff work other hours than the salon is open. Nodes by path. */
  readonly attendances: Tree;
  /**
   * Its hour is among the taken times, but its record is not in recurring: the caller gets the
   * parts to write it from.
   */
  readonly weekly: WeeklyVisit;
}

/** The appointment of a client who always has the same hour. */
export interface WeeklyVisit {
  readonly calendarId: string;
  readonly id: string;
  readonly rrule: Tree;
  readonly serviceId: string;
  readonly minutes: number;
  readonly price: number | undefined;
}

interface Block {
  readonly worker: Worker;
  readonly span: Span;
  readonly on: (day: Day) => boolean;
}

/**
 * Spans are minutes after midnight. absent compares with this very array to mark an item as
 * lasting all day, so pass the constant and not an equal pair.
 */
const WHOLE_DAY: Span = [0, 1440];
const LUNCH_MINUTES = 60;
const HALF_DAY_MINUTES = 240;
/**
 * From 10:00 to 16:00; the late day below runs from 11:00 to 19:00.
 */
const SHORT_DAY: Span = [600, 960];
const LATE_DAY: Span = [660, 1140];
const DAY = 86_400_000;

export function standingAppointments(
  salon: Salon,
  { staff, offers }: Catalogue,
  days: readonly Day[],
  now: Date,
  author: string,
  dice: Dice,
): Standing {
  const blocks: Block[] = [];
  const attendances: Tree = {};
  const single: { calendarId: string; id: string; record: Tree }[] = [];
  const recurring: { calendarId: string; id: string; record: Tree }[] = [];
  const reason = (code: string, duration: number) => ({ code: `${salon.business.countryCode}_${code}`, duration });
  const newId = () => dice.pushId(now.getTime());
  // Days without opening hours although their weekday has an entry in the salon's hours, as when
  // an exception closes them.
  const closedDays = days.filter((day) => day.open.length === 0 && salon.hours[day.weekDay]);

  // Gives the stored rule and the test for days from the same weekdays, so that record and block
  // agree. The series starts on the first matching day of the range, which relies on days being in
  // ascending order.
  function weekly(weekDays: readonly WeekDay[], [from, to]: Span): { rrule: Tree; on: (day: Day) => boolean } {
    const first = days.find((day) => weekDays.includes(day.weekDay));
    // Entries that begin at midnight, such as days off, stay in force on closed days. The others
    // leave those days out, by keys in the same form as dtStart, since an exclusion has to name
    // the exact start of an occurrence.
    const skipped = from === 0 ? [] : closedDays.filter((day) => weekDays.includes(day.weekDay));
    return {
      rrule: {
        freq: 'WEEKLY',
        byDay: weekDays.map((weekDay) => weekDay.toUpperCase()).join(','),
        dtStart: localStart(first?.date ?? '', from),
        ...(skipped.length > 0 && {
          exDate: Object.fromEntries(skipped.map(({ date }) => [localStart(date, from), true])),
        }),
      },
      on: (day) => to > from && weekDays.includes(day.weekDay),
    };
  }

  function repeat(worker: Worker, weekDays: readonly WeekDay[], span: Span, fields: Tree): void {
    const { rrule, on } = weekly(weekDays, span);
    const id = newId();
    blocks.push({ worker, span, on });
    recurring.push({
      calendarId: worker.calendarId,
      id,
      record: { ...itemWithoutClient(worker, id, span), ...fields, rrule },
    });
  }

  // Without a worker or a day nothing is added, so a small staff or a short range of days just has
  // fewer absences.
  function absent(worker: Worker | undefined, day: Day | undefined, span: Span, fields: Tree): void {
    if (!worker || !day) return;
    const id = newId();
    // Three days before now or before the day itself, whichever is earlier, so that no absence is
    // noted in the future. One that lies 8 days ahead was noted 3 days ago.
    const createdAt = Math.min(now.getTime(), day.at(0)) - 3 * 86_400_000;
    blocks.push({ worker, span, on: ({ date }) => date === day.date });
    single.push({
      calendarId: worker.calendarId,
      id,
      record: {
        sq: id,
        s: localStart(day.date, span[0]),
        st: span[0],
        d: span[1] - span[0],
        ca: worker.calendarId,
        rf: '',
        cu: { d: true },
        cby: author,
        cat: createdAt,
        uat: createdAt,
        ...(span === WHOLE_DAY && { ad: true }),
        ...fields,
      },
    });
  }

  /** Somebody comes at hours of their own. What lies outside of them is taken. */
  function attend(worker: Worker | undefined, [from, to]: Span, on: (day: Day) => boolean, fields: Tree): void {
    if (!worker) return;
    const id = newId();
    // Hours of 600 to 960 leave [0, 600] and [960, 1440] as taken. For [0, 0] the first part is
    // empty and is dropped, and the second takes the whole day.
    const outside: Span[] = [
      [0, from],
      [to, 1440],
    ];
    for (const span of outside) if (span[0] < span[1]) blocks.push({ worker, span, on });
    const record = { ...itemWithoutClient(worker, id, [from, to]), updatedAt: now.getTime() - DAY, ...fields };
    const node = fields.rrule ? 'calendar_recurring_attendances' : 'calendar_attendances';
    // Each worker has one entry per node; a second attendance of the same kind would replace the
    // first.
    attendances[`${node}/${worker.calendarId}`] = { [id]: record };
  }

  const openDays = Object.keys(salon.hours).filter((day): day is WeekDay => day in salon.hours);
  for (const worker of staff) {
    const workDays = openDays.filter((day) => day !== worker.dayOff);
    if (worker.lunch !== undefined)
      repeat(worker, workDays, [worker.lunch, worker.lunch + LUNCH_MINUTES], {
        title: salon.words.lunch,
        // Where hours are counted, nobody owes this one.
        ...(salon.modules.timeClock && { abs: reason('NO_WORK', 0.5) }),
      });
    if (worker.dayOff) repeat(worker, [worker.dayOff], WHOLE_DAY, { allDay: true, abs: reason('NO_WORK', 1) });
  }

  const [first, second, third] = staff;
  // Nobody is away on the two days on which the salon is fullest.
  const workDay = (worker: Worker | undefined, ahead: number) =>
    days.find(
      ({ ahead: distance, open, weekDay }) =>
        distance >= ahead && open.length > 0 && weekDay !== worker?.dayOff && weekDay !== 'Fr' && weekDay !== 'Sa',
    );
  absent(second, workDay(second, 8), WHOLE_DAY, { t: salon.words.training, abs: reason('TRAINING', 1) });
  absent(third, workDay(third, -9), WHOLE_DAY, { abs: reason('SICK_LEAVE', 1) });
  const halfDay = workDay(first, 4);
  const [opening, midday] = halfDay?.open[0] ?? WHOLE_DAY;
  // The leave ends after four hours, or at lunch or the end of the first opening span if that
  // comes sooner. Opening at 540 with lunch at 720 gives [540, 720], not [540, 780], so leave and
  // lunch do not overlap.
  absent(first, halfDay, [opening, Math.min(opening + HALF_DAY_MINUTES, first?.lunch ?? midday)], {
    abs: reason('PAID_LEAVE', 0.5),
  });

  const last = staff.at(-1);
  const startOn = (day: Day | undefined, time: number) => ({
    start: localStart(day?.date ?? '', time),
    startTime: time,
  });
  const shortDay = workDay(first, 9);
  // The test compares the day object itself, so takenTimes has to be asked with the objects from
  // days, not with copies.
  attend(first, SHORT_DAY, (day) => day === shortDay, startOn(shortDay, SHORT_DAY[0]));
  const freeDay = workDay(second, 12);
  attend(second, [0, 0], (day) => day === freeDay, { ...startOn(freeDay, 0), attendanceIsDayOff: true });
  const late = weekly(['Th'], LATE_DAY);
  attend(last, LATE_DAY, late.on, { rrule: late.rrule });

  const visit = offers.find(({ key }) => key === salon.weeklyVisit);
  if (!first || !visit) throw new Error('A demo salon needs somebody who serves its weekly client');
  // Fridays from 10:00 on; a service of 45 minutes takes [600, 645].
  const span: Span = [600, 600 + visit.minutes];
  const { rrule, on } = weekly(['Fr'], span);
  blocks.push({ worker: first, span, on });

  return {
    // Spans come in the order in which they were added and may overlap, so they are neither sorted
    // nor merged.
    takenTimes: (worker, day) =>
      blocks.filter((block) => block.worker === worker && block.on(day)).map((block) => block.span),
    single,
    recurring,
    attendances,
    weekly: {
      calendarId: first.calendarId,
      id: newId(),
      rrule,
      serviceId: visit.serviceId,
      minutes: visit.minutes,
      price: visit.price,
    },
  };
}

/**
 * The fields that series and attendances share. The start is missing because it stands in the rule
 * of a series or in the fields that the caller adds.
 */
function itemWithoutClient(worker: Worker, id: string, [from, to]: Span): Tree {
  return { sequence: id, duration: to - from, calendars: worker.calendarId, removedFrom: '', customer: { d: true } };
}
