/*
 * Checks how dates are written in three languages, read back in several time zones and widened to
 * whole periods. Language and zone are global settings that the tests change as they go, so the
 * hooks put them back around each test. The periods are chosen around clock changes and the turn
 * of the year, where fixed lengths of days and weeks counted by calendar year would fail.
 */
import { DateTime } from 'luxon';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { Language } from '../i18n/languages';
import { type DateFormat, formatDate, parseDate, setDateLanguage, setTimeZone } from './dates';
import { formatPeriodId, PERIOD_TYPE_CUSTOM_DATE, type PeriodType } from './periods';

// Needed before each test, as some of them leave another zone behind.
beforeEach(() => setTimeZone('Europe/Paris'));
afterEach(() => setDateLanguage('fr'));

describe('formatDate', () => {
  // Each row holds the format, then the text in French, German and Dutch. French "1er" appears
  // only where the pattern asks for the ordinal, so LLLL has a plain 1.
  it.each<[DateFormat, string, string, string]>([
    ['L', 'samedi 1er août', 'Samstag 1. August', 'zaterdag 1 augustus'],
    ['LL', '1er août 2026', '1. August 2026', '1 augustus 2026'],
    ['llll', 'samedi 1er août 2026', 'Samstag 1. August 2026', 'zaterdag 1 augustus 2026'],
    ['LLLL', 'samedi 1 août 2026 09:05', 'Samstag, 1. August 2026 09:05', 'zaterdag 1 augustus 2026 09:05'],
    ['weekdayLongMonthYear', 'samedi 01 août 2026', 'Samstag 01. August 2026', 'zaterdag 01 augustus 2026'],
    ['receiptDate', '2026-08-01', '01. 08 2026', '2026-08-01'],
    ['l', '01/08/2026', '01/08/2026', '01/08/2026'],
    ['LLL', '2026-08-01', '2026-08-01', '2026-08-01'],
    ['LT', '09:05', '09:05', '09:05'],
  ])('writes %s in the language of the interface, also for dates made before', (format, ...texts) => {
    // The date is made while Dutch is the default and carries that locale, so the French and
    // German texts prove that formatDate sets the locale itself.
    setDateLanguage('nl');
    const date = DateTime.local(2026, 8, 1, 9, 5);
    const languages: Language[] = ['fr', 'de', 'nl'];
    for (const [index, language] of languages.entries()) {
      setDateLanguage(language);
      expect(formatDate(date, format)).toBe(texts[index]);
    }
    setDateLanguage('fr');
    // A language given explicitly wins over that of the interface.
    expect(formatDate(date, format, 'de')).toBe(texts[1]);
  });

  it('counts only the first of a month in French', () => {
    expect(formatDate(DateTime.local(2026, 8, 21), 'L')).toBe('vendredi 21 août');
  });
});

describe('parseDate', () => {
  it.each<[DateFormat, string]>([
    ['isoDay', '2026-03-29'],
    ['isoMinute', '2026-03-29 09:30'],
    ['isoSecond', '2026-10-25 23:59:59'],
    ['isoWeek', '2020-53'],
    ['isoMonth', '2026-02'],
    ['year', '2026'],
    ['occurrence', '2026-03-29-09-30'],
    ['digitsDay', '20260329'],
    ['digitsSecond', '20260329093000'],
    ['isoOffset', '2026-03-29T09:30:00+02:00'],
    ['l', '29/03/2026'],
  ])('reads back what %s writes', (format, text) => {
    for (const zone of ['Europe/Paris', 'Europe/Berlin', 'Indian/Reunion', 'America/Guadeloupe']) {
      // This format writes the offset itself, and +02:00 is that of Paris in summer. In a zone
      // such as Indian/Reunion the same instant would be written with another offset and not match
      // the text.
      setTimeZone(format === 'isoOffset' ? 'Europe/Paris' : zone);
      expect(formatDate(parseDate(text, format), format)).toBe(text);
    }
  });

  it('reads a time in the zone of the salon and refuses what is no date', () => {
    // Clocks in Paris go forward early on this day, so 09:30 is already two hours ahead of UTC.
    expect(parseDate('2026-03-29 09:30', 'isoMinute').toMillis()).toBe(Date.UTC(2026, 2, 29, 7, 30));
    expect(parseDate('2026-03-29 09:30', 'isoMinute', 'utc').toMillis()).toBe(Date.UTC(2026, 2, 29, 9, 30));
    // An unknown zone falls back to Europe/Paris. The day before the change is still one hour
    // ahead, hence 08:30 in UTC.
    setTimeZone('Nowhere/At-all');
    expect(parseDate('2026-03-28 09:30', 'isoMinute').toMillis()).toBe(Date.UTC(2026, 2, 28, 8, 30));
    // 30 February fits the pattern but not the calendar, so it is invalid and not moved into
    // March.
    for (const text of ['', '2026-02-30', 'demain']) expect(parseDate(text, 'isoDay').isValid).toBe(false);
  });
});

describe('formatPeriodId', () => {
  const HOUR = 3_600_000;

  // The last column is the length in hours: March has 31 × 24 = 744 less the hour lost, and the
  // leap year 2024 has 366 × 24 = 8784.
  it.each<[string, string, PeriodType, string, string, number]>([
    ['an ordinary day', '2026-03-28', 'byDay', '2026-03-28 00:00:00', '2026-03-28 23:59:59', 24],
    ['the day that loses an hour', '2026-03-29', 'byDay', '2026-03-29 00:00:00', '2026-03-29 23:59:59', 23],
    ['the day that gains an hour', '2026-10-25', 'byDay', '2026-10-25 00:00:00', '2026-10-25 23:59:59', 25],
    ['a week over the new year', '2025-01', 'byWeek', '2024-12-30 00:00:00', '2025-01-05 23:59:59', 168],
    ['the 53rd week', '2020-53', 'byWeek', '2020-12-28 00:00:00', '2021-01-03 23:59:59', 168],
    ['the month of a clock change', '2026-03', 'byMonth', '2026-03-01 00:00:00', '2026-03-31 23:59:59', 743],
    ['a year', '2024', 'byYear', '2024-01-01 00:00:00', '2024-12-31 23:59:59', 8784],
  ])('spans %s', (_, id, type, first, last, hours) => {
    const { start, end } = formatPeriodId(id, type);
    expect(formatDate(DateTime.fromMillis(start), 'isoSecond')).toBe(first);
    expect(formatDate(DateTime.fromMillis(end), 'isoSecond')).toBe(last);
    // The end is the last millisecond inside the period, so one more is needed for its full
    // length.
    expect(end + 1 - start).toBe(hours * HOUR);
    // A DateTime within the period must give the same span as the id.
    expect(formatPeriodId(DateTime.fromMillis(start), type)).toEqual({ start, end });
  });

  it('spans the days of a custom range, both included, and nothing without one', () => {
    // Set at 15:00 to show that the time of day doesn't count: start and end still cover the whole
    // day.
    const day = DateTime.local(2026, 3, 29, 15);
    expect(formatPeriodId(null, PERIOD_TYPE_CUSTOM_DATE, { startDate: day, endDate: day })).toEqual(
      formatPeriodId('2026-03-29', 'byDay'),
    );
    // For this type the id is ignored, so without a custom range both ends are 0.
    expect(formatPeriodId('2026-03-29', PERIOD_TYPE_CUSTOM_DATE)).toEqual({ start: 0, end: 0 });
  });
});
