import type { RunningClock } from '../timeClocks/clocks';

/** From one instant to another; the second is 0 as long as nobody has clocked out. */
export type ClockedRange = readonly [start: number, end: number];

/** The clocks of one person on one day by their ids, in their order. */
export type ClockDetails = Readonly<Record<string, ClockedRange>>;

/** What one person has worked in a day, a month or a year. Instants are milliseconds, durations minutes. */
export interface ClockInReportEntry {
  readonly start?: number;
  /** Absent as long as the last clock has no end. */
  readonly end?: number;
  readonly breakDuration: number;
  readonly workingHours: number;
  /** Absent where nothing was planned yet. */
  readonly estimation?: number;
  readonly difference: number;
  readonly details: ClockDetails;
}

/** By the first instant of each day, or of the longer period, and by calendar. */
export type ClockInReport = Readonly<Record<string, Readonly<Record<string, ClockInReportEntry>>>>;

/** One person's day in a report. */
export interface ReportedDay {
  /** Its first instant, as the report names it. */
  readonly day: string;
  readonly calendarId: string;
}

const inMinutes = (milliseconds: number): number => Math.floor(milliseconds / 60_000);

interface Circumstances {
  readonly estimation?: number;
  /** The clock that runs, and now. Any other without an end counts no time. */
  readonly running?: RunningClock;
  readonly now?: number;
}

export function workedDay(
  details: ClockDetails,
  { estimation, running, now = 0 }: Circumstances = {},
): ClockInReportEntry {
  const clocks = Object.entries(details);
  let [worked, away, lastEnd] = [0, 0, 0];
  for (const [id, [start, ended]] of clocks) {
    const end = ended || (id === running?.id ? now : start);
    worked += end - start;
    // Clocks of two tablets can overlap.
    if (lastEnd > 0) away += Math.max(0, start - lastEnd);
    lastEnd = ended ? Math.max(lastEnd, end) : 0;
  }
  const [first, last] = [clocks[0]?.[1], clocks.at(-1)?.[1]];
  const workingHours = inMinutes(worked);
  return {
    ...(first && { start: first[0] }),
    ...(last?.[1] && { end: last[1] }),
    breakDuration: inMinutes(away),
    workingHours,
    ...(estimation !== undefined && { estimation }),
    difference: workingHours - (estimation ?? 0),
    details,
  };
}

export interface WorkedTotals {
  readonly breakDuration: number;
  readonly workingHours: number;
  readonly estimation?: number;
  readonly difference: number;
}

/** The sums of several entries; where nothing was planned in any, there is no planned time. */
export function totalOf(entries: readonly WorkedTotals[]): WorkedTotals {
  const sum = (field: keyof WorkedTotals) => entries.reduce((total, entry) => total + (entry[field] ?? 0), 0);
  const isPlanned = entries.some(({ estimation }) => estimation !== undefined);
  return {
    breakDuration: sum('breakDuration'),
    workingHours: sum('workingHours'),
    ...(isPlanned && { estimation: sum('estimation') }),
    difference: sum('difference'),
  };
}
