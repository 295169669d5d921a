/*
 * Shows the chart with one series and with two, with its axes, colours, spacing and time labels
 * open to change through knobs. One builder makes both stories, which differ only in their name
 * and data. Amounts stay in hundredths in the series and are converted by the formatter handed to
 * the chart.
 */
import { BottomAxis } from '../../components/figures/BottomAxis';
import { Chart } from '../../components/figures/Chart';
import { LeftAxis } from '../../components/figures/LeftAxis';
import type { Series } from '../../components/figures/plot';
import {
  getDaysOfMonth,
  getDaysOfWeek,
  getHoursOfDay,
  getMonthsOfYear,
  type TimeLabel,
} from '../../components/figures/timeLabels';
import type { Story, StoryGroup } from '../story';

/** Amounts of one month, a point a day. */
const revenue: Series = [
  0, 124500, 856600, 312000, 0, -12000, 98700, 0, 0, 245900, 410300, 0, 187400, 0, -240000, 365800, 0, 0, 502100, 0,
  278300, 0, -4500, 0, 634900, 91200,
].map((value, day) => ({ date: Date.UTC(2021, 9, day + 1), value }));

/**
 * A flat series of 25 zero values, used as the second line of the comparison.
 */
const nothing: Series = Array.from({ length: 25 }, (_, day) => ({ date: day + 1, value: 0 }));

const story = (name: string, data: readonly Series[]): Story => ({
  name,
  // The formatter is declared further down as a constant. That works because it is read only when
  // a story is drawn, after the module has loaded.
  render: ({ knobs }) => (
    <Chart
      data={knobs.object('data', data)}
      numberOfLeftAxis={knobs.number('numberOfLeftAxis', 6)}
      overlayColor={knobs.object('overlayColor', [
        { stopColor: '#38A169', stopOpacity: 0.3, offset: 0.4 },
        { stopColor: '#C4C4C4', stopOpacity: 0, offset: 1 },
      ])}
      customBottomAxis={knobs.object<readonly TimeLabel[]>('customBottomAxis', [])}
      LINES_COLORS={knobs.object<readonly string[]>('linesColors', [])}
      paddingHorizontal={knobs.number('paddingHorizontal', 2)}
      paddingVertical={knobs.number('paddingVertical', 2)}
      methods={knobs.object('methods', {
        month: getDaysOfMonth,
        week: getDaysOfWeek,
        year: getMonthsOfYear,
        day: getHoursOfDay,
      })}
      range={knobs.text('range', 'month')}
      title={knobs.text('title', "Titre d'exemple")}
      leftAxisComponent={LeftAxis}
      bottomAxisComponent={BottomAxis}
      formattedValues={inEuros}
    />
  ),
});

/**
 * Puts the value before the date in each pair and divides by 100, so 124500 becomes 1245. A zero
 * skips the division and stays 0.
 */
const inEuros = (series: Series) => series.map(({ value, date }) => [value ? value / 100 : 0, date] as const);

export default {
  title: 'Chart',
  stories: [story('Default', [revenue]), story('Comparison', [revenue, nothing])],
} satisfies StoryGroup;
