/** From clocking in to clocking out, in milliseconds. */
export interface TimeClock {
  readonly calendar: string;
  readonly start: number;
  /** Absent while somebody is there, and when clocking out was forgotten. */
  readonly end?: number | null;
  readonly createdAt?: number;
  readonly updatedAt?: number;
  readonly deletedAt?: number | null;
}

export interface TimeClockCode {
  /** Four digits; older ones can be stored as a number. */
  readonly code: string | number;
  readonly createdAt?: number;
  readonly updatedAt?: number;
}

/** Clocks by their ids, as they stand in a record or in a map. */
export type Clocks = Iterable<readonly [id: string, clock: TimeClock]>;

export interface RunningClock {
  readonly id: string;
  readonly start: number;
}

/**
 * Who is clocked in: of somebody's clocks without an end that began today, the latest one runs. Any other without an end
 * is a forgotten clock-out, and counts no time.
 */
export function runningClocks(clocks: Clocks, today: number): ReadonlyMap<string, RunningClock> {
  const running = new Map<string, RunningClock>();
  for (const [id, { calendar, start, end, deletedAt }] of clocks) {
    if (deletedAt || end || start < today) continue;
    if (start >= (running.get(calendar)?.start ?? 0)) running.set(calendar, { id, start });
  }
  return running;
}

/** Whose code it is. Of two people with the same one, always the first. */
export const calendarOfCode = (
  codes: Iterable<readonly [calendarId: string, code: TimeClockCode]>,
  typed: string,
): string | undefined => [...codes].find(([, { code }]) => String(code) === typed)?.[0];
