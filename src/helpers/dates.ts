import { DateTime, Settings } from 'luxon';
import { FALLBACK_LANGUAGE, type Language } from '../i18n/languages';

export const FALLBACK_TIME_ZONE = 'Europe/Paris';

/** `{ordinal}` is the day of the month as the language counts it: French "1er", "2"; German "1.". */
type Pattern = string | (Readonly<Partial<Record<Language, string>>> & { readonly other: string });

/** Every way in which the application writes a date, with 1 March 2026, 09:05, as example. */
const FORMATS = {
  // For people, the same in every language
  LT: 'HH:mm', //                                 09:05
  LTS: 'HH:mm:ss', //                             09:05:00
  l: 'dd/MM/yyyy', //                             01/03/2026
  dayMonth: 'dd/MM', //                           01/03
  dayMonthTime: 'dd/MM HH:mm', //                 01/03 09:05
  dateTime: 'dd/MM/yyyy HH:mm', //                01/03/2026 09:05
  dashedDate: 'dd-MM-yyyy', //                    01-03-2026

  // For people, in words
  L: { nl: 'cccc d MMMM', other: 'cccc {ordinal} MMMM' }, //                dimanche 1er mars
  LL: { nl: 'd MMMM yyyy', other: '{ordinal} MMMM yyyy' }, //               1er mars 2026
  llll: { nl: 'cccc d MMMM yyyy', other: 'cccc {ordinal} MMMM yyyy' }, //   dimanche 1er mars 2026
  LLLL: { de: 'cccc, d. MMMM yyyy HH:mm', other: 'cccc d MMMM yyyy HH:mm' }, // dimanche 1 mars 2026 09:05
  weekday: 'cccc', //                             dimanche
  month: 'LLLL', //                               mars
  monthYear: 'LLLL yyyy', //                      mars 2026
  abbreviatedMonth: 'LLL', //                     mars
  abbreviatedMonthYear: 'LLL yyyy', //            mars 2026
  shortMonth: { de: 'd. MMM', other: 'd MMM' }, //  1 mars, in German 1. März
  dayShortMonth: { de: 'd. MMM', other: 'dd MMM' }, //                      01 mars
  dayShortMonthYear: { de: 'd. MMM yyyy', other: 'dd MMM yyyy' }, //        01 mars 2026
  dashedShortMonth: 'dd-MMM-yyyy', //             01-mars-2026
  dayLongMonth: { de: 'd. MMMM', other: 'dd MMMM' }, //                     01 mars
  dayLongMonthTime: { de: 'd. MMMM HH:mm', other: 'dd MMMM HH:mm' }, //     01 mars 09:05
  dayLongMonthYear: { de: 'd. MMMM yyyy', other: 'dd MMMM yyyy' }, //       01 mars 2026
  shortWeekdayDate: 'ccc dd/MM', //               dim. 01/03
  shortWeekdayDateYear: 'ccc dd/MM/yy', //        dim. 01/03/26
  shortWeekdayLongMonth: { de: 'ccc, d. MMMM', other: 'ccc dd MMMM' }, //   dim. 01 mars
  weekdayLongMonth: { de: 'cccc, d. MMMM', other: 'cccc dd MMMM' }, //      dimanche 01 mars
  weekdayLongMonthYear: { de: 'cccc dd. MMMM yyyy', other: 'cccc dd MMMM yyyy' }, // dimanche 01 mars 2026
  weekdayLongMonthTime: { de: 'cccc dd. MMMM HH:mm', other: 'cccc dd MMMM HH:mm' }, // dimanche 01 mars 09:05

  // On receipts and vouchers, which speak the language of the salon
  receiptDate: { de: 'dd. MM yyyy', other: 'yyyy-MM-dd' }, //                        2026-03-01
  receiptDateTime: { de: 'dd. MM yyyy HH:mm', other: 'yyyy-MM-dd HH:mm' }, //        2026-03-01 09:05
  reportDateTime: { de: 'dd. MMM yyyy HH:mm', other: 'yyyy-MM-dd HH:mm' }, //        2026-03-01 09:05

  // Stored, or sent to other programs
  LLL: 'yyyy-MM-dd', //                           2026-03-01
  isoDay: 'yyyy-MM-dd', //                        2026-03-01
  isoMinute: 'yyyy-MM-dd HH:mm', //               2026-03-01 09:05
  isoSecond: 'yyyy-MM-dd HH:mm:ss', //            2026-03-01 09:05:00
  isoOffset: "yyyy-MM-dd'T'HH:mm:ssZZ", //        2026-03-01T09:05:00+01:00
  isoWeek: 'kkkk-WW', //                          2026-09
  isoMonth: 'yyyy-MM', //                         2026-03
  year: 'yyyy', //                                2026
  occurrence: 'yyyy-MM-dd-HH-mm', //              2026-03-01-09-05
  digitsDay: 'yyyyMMdd', //                       20260301
  digitsSecond: 'yyyyMMddHHmmss', //              20260301090500
} as const satisfies Record<string, Pattern>;

export type DateFormat = keyof typeof FORMATS;

const patternOf = (format: DateFormat, language: Language): string => {
  const pattern: Pattern = FORMATS[format];
  return typeof pattern === 'string' ? pattern : (pattern[language] ?? pattern.other);
};

const dayOrdinal = (day: number, language: Language): string => {
  if (language === 'fr') return day === 1 ? '1er' : String(day);
  return language === 'de' ? `${day}.` : String(day);
};

let interfaceLanguage: Language = FALLBACK_LANGUAGE;

/** The language in which dates and amounts are written. */
export const spokenLanguage = (): Language => interfaceLanguage;

/** Every date is written in this language from now on, also those made before. */
export function setDateLanguage(language: Language): void {
  interfaceLanguage = language;
  Settings.defaultLocale = language;
}

/** Dates made from now on are in the zone of the salon. An unknown zone counts as none. */
export function setTimeZone(zone?: string | null): void {
  Settings.defaultZone = zone && DateTime.local({ zone }).isValid ? zone : FALLBACK_TIME_ZONE;
}

/** Writes a date in its own time zone, in the language of the interface or the one given. */
export function formatDate(date: DateTime, format: DateFormat, language: Language = interfaceLanguage): string {
  const pattern = patternOf(format, language).replace('{ordinal}', `'${dayOrdinal(date.day, language)}'`);
  return (date.locale === language ? date : date.setLocale(language)).toFormat(pattern);
}

/** Reads a date that `formatDate` wrote, in the default time zone or the one given. Ask `isValid` of texts from outside. */
export const parseDate = (text: string, format: DateFormat, zone?: string): DateTime =>
  DateTime.fromFormat(text, patternOf(format, interfaceLanguage), { locale: interfaceLanguage, ...(zone && { zone }) });

const MINUTE = 60_000;

/** How long ago an instant was, as in "il y a 2 heures"; a minute at least, since clocks differ. */
export const timeSince = (time: number, now: DateTime): string =>
  DateTime.fromMillis(Math.min(time, now.toMillis() - MINUTE)).toRelative({ base: now, locale: interfaceLanguage }) ??
  '';
