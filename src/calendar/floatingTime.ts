/**
 * Local date-times as texts ("2026-03-29 09:30") and as whole minutes, without any time zone. What repeats and what
 * follows one after the other is counted here, so that clock changes never move it.
 */

const MINUTES_A_DAY = 1440;
const MILLISECONDS_A_MINUTE = 60_000;
const DATE_TIME = /^(\d{4})-(\d{1,2})-(\d{1,2})(?:[ T](\d{1,2}):(\d{2}))?/;

/** Minutes since 1 January 1970. A text with only a date reads as midnight; what is no date gives NaN. */
export function minutesOf(text: string): number {
  const [, year, month, day, hour = 0, minute = 0] = DATE_TIME.exec(text) ?? [];
  return Date.UTC(Number(year), Number(month) - 1, Number(day), Number(hour), Number(minute)) / MILLISECONDS_A_MINUTE;
}

export const textOf = (minutes: number): string =>
  new Date(minutes * MILLISECONDS_A_MINUTE).toISOString().slice(0, 16).replace('T', ' ');

/** The day ("2026-03-29") of a text. */
export const dayOf = (text: string): string => text.slice(0, 10);

export const hasTime = (text: string): boolean => text.length > 10;

/** Minutes after midnight. */
export const timeOf = (text: string): number => {
  const minutes = minutesOf(text);
  return minutes - dayNumber(minutes) * MINUTES_A_DAY;
};

/** Days since 1 January 1970. */
export const dayNumber = (minutes: number): number => Math.floor(minutes / MINUTES_A_DAY);

export const startOfDay = (day: number): number => day * MINUTES_A_DAY;

export const moved = (text: string, minutes: number): string => textOf(minutesOf(text) + minutes);

/** The same day at another time of day (minutes after midnight). */
export const atTime = (text: string, time: number): string => textOf(minutesOf(dayOf(text)) + time);

export const movedByDays = (text: string, days: number): string => moved(text, days * MINUTES_A_DAY);

/** By how many days the second text lies after the first, whatever the times. */
export const daysBetween = (first: string, second: string): number =>
  dayNumber(minutesOf(second)) - dayNumber(minutesOf(first));
