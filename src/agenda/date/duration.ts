import type { DateTime } from 'luxon';
import { minutesOf, moved } from '../../calendar/floatingTime';
import { formatDate, parseDate } from '../../helpers/dates';

/** Durations are counted as the clock on the wall goes, also on the two days on which it is changed. */

const textOf = (time: DateTime): string => formatDate(time, 'isoMinute');

export const endOf = (start: DateTime, duration: number): DateTime =>
  parseDate(moved(textOf(start), duration), 'isoMinute');

export const minutesBetween = (start: DateTime, end: DateTime): number =>
  minutesOf(textOf(end)) - minutesOf(textOf(start));
