/*
 * Derives clock records from the opening hours, less the longer times at which a worker is taken,
 * and shifts both ends by a few random minutes. The days have to be in ascending order, since the
 * loop stops at the first one after today. Codes and clocks are returned as nodes by path.
 */
import type { Catalogue, Worker } from './catalogue';
import type { Dice } from './dice';
import { without } from './planning';
import type { Span } from './salon';
import type { Day } from './time';

type Tree = Record<string, unknown>;

/** Nobody clocks out for less. */
const SHORTEST_BREAK = 60;

/** Personal codes, and who came and went at what time. Last week somebody forgot to clock out. */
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
  const forgetful = staff[2];
  // The latest open day at least five days back that is not this worker's day off. With fewer than
  // three staff, nobody forgets.
  const forgottenOn = days.findLast(
    ({ ahead, open, weekDay }) => ahead <= -5 && open.length > 0 && weekDay !== forgetful?.dayOff,
  );

  for (const [place, worker] of staff.entries()) {
    // Distinct for any staff of less than a hundred.
    const code = String(1204 + place * 89).padStart(4, '0');
    codes[worker.calendarId] = { code, createdAt, updatedAt: createdAt };
    for (const day of days) {
      if (day.ahead > 0) break;
      const away = takenTimes(worker, day).filter(([from, to]) => to - from >= SHORTEST_BREAK);
      const spans = day.open.flatMap((span) => without(span, away));
      for (const [index, [from, to]] of spans.entries()) {
        const start = day.at(from - dice.between(0, 8));
        const end = day.at(to + dice.between(0, 12));
        // The stretch has not begun yet.
        if (start > present) continue;
        const isForgotten = worker === forgetful && day === forgottenOn && index === spans.length - 1;
        // A stretch still running has no end, and its last update is its start. At 15:00, one from
        // 13:00 to 18:00 is open.
        const isOpen = isForgotten || end > present;
        clocks[dice.pushId(start)] = {
          calendar: worker.calendarId,
          start,
          ...(!isOpen && { end }),
          createdAt: start,
          updatedAt: isOpen ? start : end,
        };
      }
    }
  }
  return { [`timeclock_codes/${businessId}`]: codes, [`timeclocks_businesses/${businessId}`]: clocks };
}
