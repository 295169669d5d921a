/*
 * Turns a salon's request for statistics into a table and sends it as a file. sendActivity settles
 * the range and the time unit, activityTable reads the activity once, and the same statistics then
 * run over all of it, over the missed steps and over single days or months. A row holds a kind, a
 * label, five booking figures and two work figures, in that order. Titles, column types and cells
 * are matched by position alone, so a new column has to be added to all of them.
 */
import { DateTime } from 'luxon';
import { startOfDay, textOf } from '../../src/calendar/floatingTime';
import { type DateFormat, formatDate } from '../../src/helpers/dates';
import { formatFloat } from '../../src/helpers/numbers';
import type { Language } from '../../src/i18n/languages';
import type { ActivityById } from '../../src/reports/answers';
import type { BackEnd } from '../backEnd';
import { groupBy } from '../customers/figures';
import type { CarryOut } from '../requests';
import { childrenOfSets, readSalon, type Salon, textIn } from '../salons';
import { type TimeUnit, unitOf } from '../statistics/time';
import { type Activity, activityIn, appointmentStats, calendarStats, serviceStats } from '../statistics/visits';
import { type ExportRange, exportRange, rangeOfDays } from './ranges';
import { recipientsIn, sendExport } from './sending';
import { type Cell, type ColumnType, isTableFormat, type Table, tableFile } from './tableFile';

/**
 * The columns need nine titles in the order of the cells; the type does not check how many there
 * are.
 */
interface Words {
  readonly name: string;
  readonly columns: readonly string[];
  readonly kinds: Readonly<Record<'total' | 'period' | 'service' | 'staff', string>>;
  readonly unknown: string;
}

const words: Readonly<Record<Language, Words>> = {
  fr: {
    name: 'Rendez-vous',
    columns: [
      'Type',
      'Date ou nom',
      'Rendez-vous',
      'Pris en salon',
      'Pris en ligne',
      'Taux en ligne (%)',
      'Pas venus',
      'Heures travaillées',
      "Taux d'occupation (%)",
    ],
    kinds: { total: 'Total', period: 'Période', service: 'Prestation', staff: 'Collaborateur' },
    unknown: 'Non attribué',
  },
  de: {
    name: 'Termine',
    columns: [
      'Art',
      'Datum oder Name',
      'Termine',
      'Im Salon gebucht',
      'Online gebucht',
      'Anteil online (%)',
      'Nicht erschienen',
      'Arbeitsstunden',
      'Auslastung (%)',
    ],
    kinds: { total: 'Gesamt', period: 'Zeitraum', service: 'Dienstleistung', staff: 'Mitarbeiter' },
    unknown: 'Nicht zugeordnet',
  },
  nl: {
    name: 'Afspraken',
    columns: [
      'Soort',
      'Datum of naam',
      'Afspraken',
      'In salon geboekt',
      'Online geboekt',
      'Aandeel online (%)',
      'Niet gekomen',
      'Gewerkte uren',
      'Bezettingsgraad (%)',
    ],
    kinds: { total: 'Totaal', period: 'Periode', service: 'Dienst', staff: 'Medewerker' },
    unknown: 'Niet toegewezen',
  },
};

/**
 * Two texts, then seven numbers, in line with the titles above.
 */
const types: readonly ColumnType[] = ['text', 'text', ...Array.from({ length: 7 }, () => 'number' as const)];

/**
 * What the reader sees, written in the salon's language, while the names below serve to look up
 * groups.
 */
const LABELS: Readonly<Record<TimeUnit, DateFormat>> = { hour: 'LT', day: 'l', month: 'monthYear' };
/**
 * These have to yield the same text as the beginning of a local time, ten characters for a day and
 * seven for a month, or workBy would find nothing. Hours are missing because work is not split by
 * the hour.
 */
const NAMES = { day: 'isoDay', month: 'isoMonth' } as const satisfies Partial<Record<TimeUnit, DateFormat>>;

/** Those to whom nobody came, as if they were all that happened. */
const missedIn = (activity: Activity): Activity => ({
  ...activity,
  steps: activity.steps.filter(({ isMissed }) => isMissed).map((step) => ({ ...step, isMissed: false })),
});

/** What was worked on a day or in a month. */
function workBy(unit: keyof typeof NAMES, activity: Activity): (date: DateTime) => Promise<readonly Cell[]> {
  // Local times begin with the name of their day or month.
  const nameOf = (start: string) => start.slice(0, unit === 'day' ? 10 : 7);
  // Steps and days are grouped once, so each row of the table needs a lookup and not another pass
  // over the activity.
  const steps = groupBy(activity.steps, ({ start }) => nameOf(start));
  const days = groupBy(activity.days, ({ day }) => nameOf(textOf(startOfDay(day))));
  return (date) => {
    const name = formatDate(date, NAMES[unit]);
    // Both are narrowed by the same name, so that work is measured against the days of that
    // period. A date without either still yields its two cells.
    return workIn({ ...activity, steps: steps.get(name) ?? [], days: days.get(name) ?? [] });
  };
}

/**
 * One shape for figures that the statistics name differently by period and by service or calendar.
 */
interface Booked {
  readonly all: number;
  readonly offline: number;
  readonly online: number;
  readonly rate: number;
}

/**
 * A group without missed appointments has no entry in the second count, so undefined becomes 0.
 */
const bookedCells = ({ all, offline, online, rate }: Booked, missed: number | undefined): readonly Cell[] => [
  ...[all, offline, online, formatFloat(rate)],
  missed ?? 0,
];

/**
 * 450 minutes are written as 7.5 hours.
 */
const workCells = (minutes: number, occupancy: number): readonly Cell[] => [
  formatFloat(minutes / 60),
  formatFloat(occupancy),
];

async function workIn(activity: Activity): Promise<readonly Cell[]> {
  // Despite its name, workingHours counts minutes, which workCells divides by 60.
  const { workingHours, occupancy } = (await calendarStats([activity])).bySeller.totals;
  return workCells(workingHours, occupancy);
}

/** The appointments of a range: in all, by time, by service and by calendar, with the figures that are on screen. */
export async function activityTable(
  backEnd: BackEnd,
  salon: Salon,
  { from, to, name: rangeName }: ExportRange,
  unit: TimeUnit,
): Promise<Table> {
  const { name, columns, kinds, unknown } = words[salon.language];
  const activity = await activityIn(backEnd, salon, { start: from, end: to });
  // The statistics by service and by calendar are called without a choice between honored and
  // missed. They get the missed steps as an activity of their own, in which these are no longer
  // marked as missed.
  const missed = missedIn(activity);

  // True counts the appointments that were kept, false those to which nobody came.
  const countsBy = async (honored: boolean) =>
    (await appointmentStats([activity], { unit, zone: salon.timeZone, honored })).byPeriod;
  const [came, stayedAway] = [await countsBy(true), await countsBy(false)];
  const ofStep = ({ allAppointments: all, offline, online, onlineRate: rate }: (typeof came)['totals']) => ({
    ...{ all, offline, online, rate },
  });
  // Rows by the hour carry no work figures and end after the missed appointments.
  const workOf = unit === 'hour' ? undefined : workBy(unit, activity);
  const byTime: Cell[][] = [];
  for (const [start, step] of Object.entries(came.data)) {
    // The keys are instants in milliseconds, as text. Without the salon's zone, a period that
    // starts at local midnight could be labelled with the day before.
    const date = DateTime.fromMillis(Number(start), { zone: salon.timeZone });
    byTime.push([
      kinds.period,
      formatDate(date, LABELS[unit], salon.language),
      ...bookedCells(ofStep(step), stayedAway.data[start]?.allAppointments),
      ...((await workOf?.(date)) ?? []),
    ]);
  }

  // An empty name falls back to the label for unknown as well, hence the || here. That covers
  // calendars that are not among the columns, for which the lookup below returns an empty text.
  const rowsOf = (kind: string, found: ActivityById, away: ActivityById, nameOf: (id: string) => string) =>
    Object.entries(found.data).map(([id, figures]): Cell[] => [
      kind,
      nameOf(id) || unknown,
      ...bookedCells(
        {
          all: figures.allAppointments,
          offline: figures.offlineAppointments,
          online: figures.onlineAppointments,
          rate: figures.onlineRate,
        },
        away.data[id]?.allAppointments,
      ),
      ...workCells(figures.workingHours, figures.occupancy),
    ]);
  // Names come from the list of services as it stands now, not from the visits.
  const services = childrenOfSets(backEnd.database.read(salon.database, `businesses/${salon.id}/services`));
  const [{ byService }, { bySeller: byCalendar }] = [await serviceStats([activity]), await calendarStats([activity])];
  const [{ byService: missedByService }, { bySeller: missedByCalendar }] = [
    await serviceStats([missed]),
    await calendarStats([missed]),
  ];
  // The total comes first, then periods, services and staff; the kind in the first cell tells them
  // apart.
  return {
    name: `${name} ${rangeName}`,
    columns: columns.map((title, place) => ({ title, type: types[place] ?? 'number' })),
    rows: [
      [
        kinds.total,
        rangeName,
        ...bookedCells(ofStep(came.totals), stayedAway.totals.allAppointments),
        ...(await workIn(activity)),
      ],
      ...byTime,
      ...rowsOf(kinds.service, byService, missedByService, (id) => textIn(services.get(id), 'name')),
      ...rowsOf(kinds.staff, byCalendar, missedByCalendar, (id) => activity.columns.get(id)?.name ?? ''),
    ],
  };
}

/** Sends the statistics of a period, as a salon asks for them by e-mail. */
export const sendActivity: CarryOut = async ({ businessId, record }, backEnd) => {
  const { format, emails, periodType } = record;
  // Checked before the salon or its visits are read, so an unknown format costs no work and sends
  // nothing.
  if (!isTableFormat(format)) throw new Error(`Statistics cannot be exported as ${format}`);
  const to = recipientsIn(emails);
  const salon = readSalon(backEnd.database, businessId);
  const [first, last] = [textIn(record, 'periodStart'), textIn(record, 'periodEnd')];
  // Two given days take precedence. If either is missing, the other is ignored and the period's id
  // and type decide.
  const range =
    first && last
      ? rangeOfDays(first, last, salon.timeZone)
      : exportRange(textIn(record, 'periodId'), periodType, salon.timeZone);
  const table = await activityTable(backEnd, salon, range, unitOf(periodType));
  const { language, name } = salon;
  await sendExport(backEnd.outbox, { to, language, what: table.name, salon: name, file: tableFile(table, format) });
};
