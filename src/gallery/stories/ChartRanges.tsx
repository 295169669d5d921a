/*
 * Shows the chart over spans from a day to a year, with an optional comparison to the year before.
 * Each story describes its span as a unit and a count, from which the points are computed, so the
 * data is the same on each drawing apart from the local time zone.
 */
import { DateTime } from 'luxon';
import { Chart } from '../../components/figures/Chart';
import type { Series } from '../../components/figures/plot';
import type { AxisInterval } from '../../components/figures/timeLabels';
import { colors } from '../../components/theme';
import { PaddedScrollFrame } from '../frames';
import type { Story, StoryGroup } from '../story';

/**
 * The unit doubles as the key given to Luxon's plus, so it must be a unit name that Luxon knows.
 * Without a start, seriesOf uses its own default.
 */
interface Range {
  readonly range: 'day' | 'week' | 'month' | 'year' | 'date';
  readonly unit: 'hours' | AxisInterval;
  readonly count: number;
  readonly start?: string;
}

/** Figures that rise and fall, one for each unit of time. */
const seriesOf = ({ unit, count, start = '2026-03-02' }: Range, height: number, yearsBack = 0): Series =>
  Array.from({ length: count }, (_, index) => ({
    date: DateTime.fromISO(start)
      .minus({ years: yearsBack })
      .plus({ [unit]: index })
      .toMillis(),
    value: Math.round(height * (1 + Math.sin(index * 1.3)) * 1000),
  }));

const story = (name: string, range: Range): Story => ({
  name,
  render: ({ knobs }) => {
    // Comparison starts switched on for the week and date ranges. The same flag decides the number
    // of series and of legends, which must stay equal: two of each when on, one when off. The
    // second series is lower (70 against 90) and starts a year earlier. With a height of 90 the
    // first point is 90 × (1 + sin 0) × 1000 = 90000, and values stay between 0 and 180000. Hours
    // are a unit for the data but are passed to the chart as no interval.
    const isCompared = knobs.boolean('isDisplayingComparingDate', range.range === 'week' || range.range === 'date');
    return (
      <Chart
        title={name}
        range={range.range}
        xAxisInterval={range.unit === 'hours' ? undefined : range.unit}
        data={isCompared ? [seriesOf(range, 90), seriesOf(range, 70, 1)] : [seriesOf(range, 90)]}
        isDisplayingComparingDate={isCompared}
        leftAxisIsCurrency={knobs.boolean('leftAxisIsCurrency', true)}
        paddingHorizontal={10}
        LINES_COLORS={[colors.green500, colors.grey700]}
        legends={['revenue', ...(isCompared ? ['tips'] : [])].map(
          (figure) => `pos/period/dashboard/menuTabs/${figure}`,
        )}
      />
    );
  },
});

export default {
  title: 'Chart ranges',
  frames: [PaddedScrollFrame],
  stories: [
    story('Day', { range: 'day', unit: 'hours', count: 24 }),
    story('Week', { range: 'week', unit: 'days', count: 7 }),
    story('Month', { range: 'month', unit: 'days', count: 31 }),
    story('Year', { range: 'year', unit: 'months', count: 12, start: '2026-01-01' }),
    story('Days', { range: 'date', unit: 'days', count: 20 }),
    story('Weeks', { range: 'date', unit: 'weeks', count: 11 }),
    story('Months', { range: 'date', unit: 'months', count: 12 }),
  ],
} satisfies StoryGroup;
