import type { Catalogue, Worker } from './catalogue';
import type { Dice } from './dice';
import { without } from './planning';
import type { Span } from './salon';
import type { Day } from './time';

type Tree = Record<string, unknown>;

const WEEKS_KEPT = 3;
/** Nobody clocks out for less. */
const SHORTEST_BREAK = 60;

/** Personal codes, and who came and went at what time in the last weeks. */
export function timeClocks(
  { businessId, staff }: Catalogue,
  days: readonly Day[],
  takenTimes: (worker: Worker, day: Day) => readonly Span[],
  now: Date,
  dice: Dice,
): Tree {
  const present = now.getTime();
  const codes: Tree = {};
  const clocks: Tree = {};
  const createdAt = (days[0]?.at(0) ?? present) - 1;

  for (const [index, worker] of staff.entries()) {
    // Distinct for any staff of less than a hundred.
    const code = String(1204 + index * 89).padStart(4, '0');
    codes[worker.calendarId] = { code, createdAt, updatedAt: createdAt };
    for (const day of days) {
      if (day.ahead > 0 || day.ahead < -7 * WEEKS_KEPT) continue;
      const away = takenTimes(worker, day).filter(([from, to]) => to - from >= SHORTEST_BREAK);
      for (const [from, to] of day.open.flatMap((span) => without(span, away))) {
        const start = day.at(from - dice.between(0, 8));
        const end = day.at(to + dice.between(0, 12));
        if (start > present) continue;
        const isRunning = end > present;
        clocks[dice.pushId(start)] = {
          calendar: worker.calendarId,
          start,
          ...(!isRunning && { end }),
          createdAt: start,
          updatedAt: isRunning ? start : end,
        };
      }
    }
  }
  return { [`timeclock_codes/${businessId}`]: codes, [`timeclocks_businesses/${businessId}`]: clocks };
}
