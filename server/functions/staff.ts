/*
 * Reports worked time and absences, and mails either as a table. The two reports are computed from
 * the database for the period asked. The two exports compute nothing anew: they take the figures
 * from the request through `reportIn`, make a table of them and pass it to `send`.
 */
import { DateTime } from 'luxon';
import { ACCOUNTING_PERIOD_UNITS, type RegularPeriodType } from '../../src/helpers/periods';
import type { BackEnd } from '../backEnd';
import { recipientsIn, sendExport } from '../exports/sending';
import { isTableFormat, type Table, tableFile } from '../exports/tableFile';
import { Refusal } from '../http/exchange';
import { readSalon, type Salon } from '../salons';
import { absenceReport } from '../staff/absences';
import { absencesTable, recordIn, type SentReport, workedTimeTable } from '../staff/tables';
import { workedTimeReport } from '../staff/workedTime';
import { rangeIn } from '../statistics/compared';
import { type FunctionRequest, forSalon } from './function';

/**
 * 366 days, so that a leap year can be asked for whole.
 */
const LONGEST_PERIOD = 366 * 86_400_000;

/**
 * Own keys alone count, so a name such as "toString" is no period.
 */
const isPeriodType = (type: unknown): type is RegularPeriodType =>
  typeof type === 'string' && Object.hasOwn(ACCOUNTING_PERIOD_UNITS, type);

/**
 * Days and weeks give a detailed report; any other interval, or none, gives one that is not.
 */
function periodIn({ period }: FunctionRequest) {
  const asked = recordIn(period);
  const { start: from, end: to } = rangeIn(asked, 'gte', 'lte', LONGEST_PERIOD);
  return { from, to, isDetailed: asked['interval'] === 'byDay' || asked['interval'] === 'byWeek' };
}

/** The report that the screen holds goes back as it is: what is sent is what was seen. */
function reportIn({ dataToExport, calendars, byPeriod, periodStart }: FunctionRequest): SentReport {
  if (!isPeriodType(byPeriod) || typeof periodStart !== 'number') throw new Refusal(400, 'The period is missing.');
  // A `periodStart` of 1740960000000 gives the first day 2025-03-03. Read in a zone west of UTC,
  // the same instant would fall on the day before.
  return {
    data: recordIn(recordIn(dataToExport)['data']),
    calendars: recordIn(calendars),
    period: byPeriod,
    // A date, told as its midnight in UTC.
    firstDay: DateTime.fromMillis(periodStart, { zone: 'utc' }).toISODate() ?? '',
  };
}

/**
 * The table comes as a promise: its making has begun by the time format and addresses are checked,
 * and its result is awaited after them. The language is the salon's, whatever the request says.
 */
async function send({ emails, format }: FunctionRequest, salon: Salon, { outbox }: BackEnd, table: Promise<Table>) {
  if (!isTableFormat(format)) throw new Refusal(400, 'The format is unknown.');
  const to = recipientsIn(emails);
  const made = await table;
  const file = tableFile(made, format);
  await sendExport(outbox, { to, language: salon.language, what: made.name, salon: salon.name, file });
  return {};
}

export const staffFunctions = {
  timeclocksGetWorkedTimeReporting: forSalon((request, businessId, _caller, { database }) =>
    workedTimeReport(database, businessId, periodIn(request)),
  ),
  timeclocksGetAbsenceReporting: forSalon((request, businessId, _caller, { database }) =>
    absenceReport(database, businessId, periodIn(request)),
  ),
  timeclocksExportReporting: forSalon((request, businessId, _caller, backEnd) => {
    const salon = readSalon(backEnd.database, businessId);
    return send(request, salon, backEnd, workedTimeTable(reportIn(request), salon));
  }),
  timeclocksExportAbsences: forSalon((request, businessId, _caller, backEnd) => {
    const salon = readSalon(backEnd.database, businessId);
    // The reasons travel in the request beside the report and are read apart from it; worked time
    // has no such part.
    const table = absencesTable(reportIn(request), recordIn(request['reasons']), salon);
    return send(request, salon, backEnd, table);
  }),
};
