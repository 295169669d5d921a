import type { Translate } from '../i18n/translation';

/** Durations, and times of day counted from midnight, are whole minutes. */
type Minutes = number;

export const pad = (number: number | string): string => String(number).padStart(2, '0');

export const formatHours = (minutes: Minutes): string => pad(Math.floor(minutes / 60));
export const formatMinutes = (minutes: Minutes): string => pad(minutes % 60);

/** Writes 545 as "09:05". */
export const formatTime = (minutes: Minutes): string => `${formatHours(minutes)}:${formatMinutes(minutes)}`;

/** As `formatTime`; a missing time is an empty text. */
export const timeStringFromMinutes = (minutes?: Minutes | string | null): string => {
  const number = minutes === null || minutes === '' ? Number.NaN : Number(minutes);
  return Number.isNaN(number) ? '' : formatTime(number);
};

/** Reads "09:30", "9h30" and "9". */
export const minutesFromTimeString = (text: string): Minutes => {
  const [hours, minutes] = text.replace(/\s/g, '').split(/\D/);
  return 60 * Number(hours ?? 0) + Number(minutes ?? 0);
};

/** Writes 90 as "1h 30"; given a translator, in the units of its language: "1h 30min". */
export function formatDuration(minutes: Minutes): string;
export function formatDuration(
  minutes: Minutes,
  isSpaced: boolean | null | undefined,
  isJoined: boolean | null | undefined,
  translate: Translate,
): string;
export function formatDuration(
  minutes: Minutes,
  isSpaced?: boolean | null,
  isJoined?: boolean | null,
  translate?: Translate,
): string {
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  if (!translate) {
    if (hours === 0) return `${rest}min`;
    return rest === 0 ? `${hours}h` : `${hours}h ${rest}`;
  }
  const part = (amount: number, unit: string) =>
    amount === 0 ? '' : `${amount}${isSpaced ? ' ' : ''}${translate(`durations/short/${unit}`)}`;
  // An empty part is joined too: whole hours end in a blank.
  return [part(hours, 'hours'), part(rest, 'minutes')].join(isJoined ? '' : ' ');
}

const FORTY_EIGHT_HOURS = 172_800_000;

/** German customers may withdraw from a sale made that long before the appointment. */
export const isMoreThan48HFromAppointment = (start: number): boolean => Date.now() < start - FORTY_EIGHT_HOURS;
