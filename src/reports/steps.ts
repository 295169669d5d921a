import { DateTime } from 'luxon';
import type { PeriodType } from '../helpers/periods';
import { rangesOf, type StatisticsPeriod, shownTypeOf } from './period';

interface Point {
  readonly date: number;
  readonly value: number;
}

interface Drawn {
  /** Chooses the labels of the chart. */
  readonly range: string;
  /** How far apart its figures are. */
  readonly interval: 'hour' | 'day' | 'month';
}

const DRAWN: Readonly<Record<PeriodType, Drawn>> = {
  byDay: { range: 'day', interval: 'hour' },
  byWeek: { range: 'week', interval: 'day' },
  byMonth: { range: 'month', interval: 'day' },
  byYear: { range: 'year', interval: 'month' },
  byCustomDate: { range: 'date', interval: 'day' },
};

export const drawnAs = (period: StatisticsPeriod): Drawn => DRAWN[shownTypeOf(period)];

/** The compared figures, which are told by their places, at their own times. */
export function comparedPoints(values: readonly number[], period: StatisticsPeriod): readonly Point[] {
  const { compared } = rangesOf(period);
  if (!compared) return [];
  const first = DateTime.fromMillis(compared.start);
  return values
    .map((value, index) => ({ date: first.plus({ [drawnAs(period).interval]: index }).toMillis(), value }))
    .filter(({ date }) => date <= compared.end);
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
