import { DateTime } from 'luxon';
import type { AbsenceReport, AbsenceReportItem } from '../../src/staff/reports/absenceReport';
import { turn } from '../customers/digest';
import type { Database } from '../database/database';
import { defaultDatabase } from '../database/names';
import { fieldsIn, readSalon } from '../salons';
import { type Absence, absencesBetween } from './presence';
import { staffOf } from './staff';

/**
 * Who was away, when and why. Days of one reason that follow each other are one absence. Wages are paid by the month: so
 * it ends with the month, and goes on as another one in the next.
 */
export async function absenceReport(
  database: Database,
  businessId: string,
  { from, to }: { readonly from: number; readonly to: number },
): Promise<AbsenceReport> {
  const salon = readSalon(database, businessId);
  const at = (time: number) => DateTime.fromMillis(time, { zone: salon.timeZone }).startOf('day');
  const isNoWork = ({ reason }: Absence) =>
    fieldsIn(database.read(defaultDatabase, `absence_reasons/${reason}`))['is_no_work'] === true;
  const report = new Map<number, Record<string, AbsenceReportItem[]>>();

  for (const calendarId of staffOf(database, salon).keys()) {
    const absences = absencesBetween(database, calendarId, {
      from: at(from).minus({ days: 1 }).toISODate() ?? '',
      to: at(to).endOf('month').toISODate() ?? '',
    });
    /** How much of a day somebody is away for a reason. */
    const awayOn = (day: DateTime, reason: string): number =>
      (absences.get(day.toISODate() ?? '') ?? [])
        .filter((absence) => absence.reason === reason)
        .reduce((sum, { days }) => sum + days, 0);

    for (let day = at(from); day.toMillis() <= to; day = day.plus({ days: 1 })) {
      const ofDay = (absences.get(day.toISODate() ?? '') ?? []).filter((absence) => !isNoWork(absence));
      for (const reason of new Set(ofDay.map((absence) => absence.reason))) {
        if (day.day > 1 && awayOn(day.minus({ days: 1 }), reason) > 0) continue;
        let [last, duration] = [day, 0];
        for (let next = day; next.month === day.month && awayOn(next, reason) > 0; next = next.plus({ days: 1 })) {
          last = next;
          duration += awayOn(next, reason);
        }
        const month = day.startOf('month').toMillis();
        const ofMonth = report.get(month) ?? {};
        const item = {
          reason,
          startTimestamp: day.toMillis(),
          ...(last > day && { endTimestamp: last.toMillis() }),
          duration,
        };
        report.set(month, { ...ofMonth, [calendarId]: [...(ofMonth[calendarId] ?? []), item] });
      }
    }
    await turn();
  }
  return Object.fromEntries([...report].sort(([one], [other]) => one - other));
}
