import { scaleLinear } from 'd3-scale';
import { area, curveMonotoneX, line } from 'd3-shape';
import { times } from '../../helpers/lists';

interface ChartPoint {
  /** Milliseconds. */
  readonly date: number;
  readonly value: number;
  readonly previousDate?: number;
  readonly previousValue?: number;
}

export type Series = readonly ChartPoint[];
/** A value and its date. */
export type Pair = readonly [value: number, date: number];

interface Drawing {
  readonly width: number;
  readonly height: number;
  readonly paddingHorizontal: number;
  readonly paddingVertical: number;
  /** How many values are written on the axis. */
  readonly numberOfLeftAxis: number;
  /** Points lie side by side at one distance, whatever their dates, as those of sums over cut months do. */
  readonly isEvenlySpread: boolean;
}

export interface DrawnSeries {
  readonly line: string;
  readonly area: string;
  readonly dots: readonly { readonly x: number; readonly y: number }[];
}

interface Plot {
  /** From bottom to top. */
  readonly axisValues: readonly number[];
  readonly series: readonly DrawnSeries[];
}

/**
 * Lays the series out. The first gives the time axis; the points of each later one are drawn over its dates, one by one,
 * and those beyond its last date are left out.
 */
export function plot(series: readonly (readonly Pair[])[], drawing: Drawing): Plot | undefined {
  const [first = [], ...others] = series;
  const values = series.flat().map(([value]) => value);
  const current = first.filter(([, date]) => date > 0);
  if (current.length === 0) return undefined;

  const lowest = values.reduce((a, b) => Math.min(a, b));
  const highest = values.reduce((a, b) => Math.max(a, b));
  const steps = drawing.numberOfLeftAxis - 1;
  const step = Math.max(1, (highest - lowest) / steps);

  const places = drawing.isEvenlySpread
    ? times(Math.max(...series.map(({ length }) => length)), (index) => index)
    : current.map(([, date]) => date);
  const { width, height, paddingHorizontal, paddingVertical } = drawing;
  const x = scaleLinear([Math.min(...places), Math.max(...places)], [paddingHorizontal, width - paddingHorizontal]);
  const y = scaleLinear([lowest, lowest + step * steps], [height - paddingVertical, paddingVertical]);

  const drawn = [current, ...others].map((pairs): DrawnSeries => {
    const dots = pairs.slice(0, places.length).map(([value], index) => ({ x: x(places[index] ?? 0), y: y(value) }));
    const curve = line<DrawnSeries['dots'][number]>(
      ({ x }) => x,
      ({ y }) => y,
    ).curve(curveMonotoneX);
    const surface = area<DrawnSeries['dots'][number]>(
      ({ x }) => x,
      y(lowest),
      ({ y }) => y,
    ).curve(curveMonotoneX);
    return { line: curve([...dots]) ?? '', area: surface([...dots]) ?? '', dots };
  });

  return {
    axisValues: times(drawing.numberOfLeftAxis, (index) => Math.round(lowest + step * index)),
    series: drawn,
  };
}
