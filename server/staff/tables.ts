import { DateTime } from 'luxon';
import { formatDate } from '../../src/helpers/dates';
import { ACCOUNTING_PERIOD_FORMATS, type RegularPeriodType } from '../../src/helpers/periods';
import type { Language } from '../../src/i18n/languages';
import { loadLanguage, translatorOf } from '../../src/i18n/translation';
import { signedTime } from '../../src/staff/reports/signedTime';
import { isBranch } from '../database/values';
import type { Cell, Column, ColumnType, Table } from '../exports/tableFile';
import { Refusal } from '../http/exchange';
import { type Salon, textIn } from '../salons';

type Fields = Readonly<Record<string, unknown>>;

export const recordIn = (value: unknown): Fields => (isBranch(value) ? value : {});

/** A report as the application holds it, and what it is about. */
export interface SentReport {
  readonly data: Fields;
  /** By calendar. */
  readonly calendars: Fields;
  readonly period: RegularPeriodType;
  /** "2026-03-01" */
  readonly firstDay: string;
}

/** As in names of other files, such as "2026-03". A week is named by its days, since its number could be that of a month. */
function periodName({ period, firstDay }: SentReport): string {
  const start = DateTime.fromISO(firstDay);
  if (period === 'byWeek') return `${firstDay} – ${formatDate(start.plus({ days: 6 }), 'isoDay')}`;
  return formatDate(start, ACCOUNTING_PERIOD_FORMATS[period]);
}

const numberIn = (record: unknown, field: string): number | undefined => {
  const value = recordIn(record)[field];
  return typeof value === 'number' ? value : undefined;
};

/** More than a year of any salon. Each row takes its time. */
const MOST_ROWS = 10_000;

function notTooMany<Entry>(entries: readonly Entry[]): readonly Entry[] {
  if (entries.length > MOST_ROWS) throw new Refusal(400, 'The report is too long.');
  return entries;
}

async function words(language: Language, group: string) {
  await loadLanguage(language);
  const translate = translatorOf(language);
  const column = (name: string, type: ColumnType = 'text'): Column => ({
    title: translate(`admin/${group}/header/${name}`),
    type,
  });
  return { translate, column };
}

/** One row for each person and day, or one for each person. */
export async function workedTimeTable(report: SentReport, { language, timeZone }: Salon): Promise<Table> {
  const { data, calendars, period } = report;
  const { translate, column } = await words(language, 'clock_in_reporting');
  const isDetailed = period === 'byDay' || period === 'byWeek';
  const local = (time: number) => DateTime.fromMillis(time, { zone: timeZone });
  const clock = (time: number | undefined) => (time === undefined ? '' : formatDate(local(time), 'LT', language));
  const entries = Object.entries(data).flatMap(([key, ofDay]) =>
    Object.entries(recordIn(ofDay)).map(([calendarId, entry]) => ({ key, calendarId, entry })),
  );
  const rows = notTooMany(entries).map(({ key, calendarId, entry }): Cell[] => {
    const duration = (field: string) => signedTime(numberIn(entry, field));
    return [
      ...(isDetailed ? [local(Number(key)).toISODate()] : []),
      textIn(calendars[calendarId], 'name'),
      ...(isDetailed ? [clock(numberIn(entry, 'start')), clock(numberIn(entry, 'end'))] : []),
      ...['breakDuration', 'workingHours', 'estimation', 'difference'].map(duration),
    ];
  });
  return {
    name: `${translate('routes/timeClock/clockInReporting')} ${periodName(report)}`,
    columns: [
      ...(isDetailed ? [column('date', 'day')] : []),
      column('calendars'),
      ...(isDetailed ? [column('startTime'), column('endTime')] : []),
      ...['break', 'workingHours', 'estimation', 'difference'].map((name) => column(name)),
    ],
    rows,
  };
}

/** One row for each absence. */
export async function absencesTable(
  report: SentReport,
  reasons: Fields,
  { language, timeZone }: Salon,
): Promise<Table> {
  const { data, calendars } = report;
  const { translate, column } = await words(language, 'absences_reporting');
  const day = (time: number) => formatDate(DateTime.fromMillis(time, { zone: timeZone }), 'l', language);
  const entries = Object.values(data).flatMap((ofMonth) =>
    Object.entries(recordIn(ofMonth)).flatMap(([calendarId, absences]) =>
      Object.values(recordIn(absences)).map((absence) => ({ calendarId, absence })),
    ),
  );
  const rows = notTooMany(entries).map(({ calendarId, absence }): Cell[] => {
    const [start, end] = ['startTimestamp', 'endTimestamp'].map((field) => numberIn(absence, field));
    const reason = textIn(reasons[textIn(absence, 'reason')], 'text').replaceAll('.', '/');
    return [
      textIn(calendars[calendarId], 'name'),
      [start, end].flatMap((time) => (time === undefined ? [] : day(time))).join(' - '),
      numberIn(absence, 'duration'),
      reason && translate(reason, { count: 2 }),
    ];
  });
  return {
    name: `${translate('routes/timeClock/absencesReporting')} ${periodName(report)}`,
    columns: [column('calendars'), column('dates'), column('numberOfDays', 'number'), column('absenceReason')],
    rows,
  };
}
