import { DateTime } from 'luxon';
import type { StatisticsPeriod } from './period';

interface Point {
  readonly date: number;
  readonly value: number;
}

/** How far apart the points of a chart of chosen days are. */
export function stepOf({ days }: StatisticsPeriod): 'days' | 'weeks' | 'months' {
  const count = days ? Math.round(days.endDate.diff(days.startDate, 'days').days) : 0;
  if (count > 81) return 'months';
  return count > 31 ? 'weeks' : 'days';
}

/** Joins the days of a long range: in calendar months, or in sevens from the first one. */
export function joinedDays(points: readonly Point[], period: StatisticsPeriod): readonly Point[] {
  const step = stepOf(period);
  if (step === 'days') return points;
  const placeOf = ({ date }: Point, index: number) =>
    step === 'weeks' ? Math.floor(index / 7) : DateTime.fromMillis(date).startOf('month').toMillis();
  const joined = new Map<number, Point>();
  for (const [index, point] of points.entries()) {
    const place = placeOf(point, index);
    const { date, value } = joined.get(place) ?? { date: point.date, value: 0 };
    joined.set(place, { date, value: value + point.value });
  }
  return [...joined.values()];
}
