import { type ComponentType, useId, useMemo, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { formatPrice } from '../../helpers/prices';
import { Circle, Defs, G, Line, LinearGradient, Path, Stop, Svg } from '../../platform/drawing';
import { LocalizedText } from '../LocalizedText';
import { Text } from '../Text';
import { colors, UI } from '../theme';
import { BottomAxis, type BottomAxisProps } from './BottomAxis';
import { LeftAxis, type LeftAxisProps } from './LeftAxis';
import { type DrawnSeries, type Pair, plot, type Series } from './plot';
import {
  type AxisInterval,
  getDaysOfDate,
  getDaysOfMonth,
  getDaysOfWeek,
  getHoursOfDay,
  getMonthsOfYear,
  type TimeLabel,
  type TimeLabelsOf,
} from './timeLabels';

interface GradientStop {
  readonly stopColor: string;
  readonly stopOpacity: number;
  readonly offset: number;
}

interface ChartProps {
  title?: string;
  /** The current figures first, then a second current one, or those of the compared period. */
  data?: readonly Series[];
  formattedValues?: (series: Series) => readonly Pair[];
  /** The kind of period; it chooses the labels of the time axis. */
  range?: string;
  methods?: Readonly<Record<string, TimeLabelsOf>>;
  xAxisInterval?: AxisInterval;
  /** Labels of the time axis in place of those of the range. */
  customBottomAxis?: readonly TimeLabel[];
  numberOfLeftAxis?: number;
  /** Values are cents. */
  leftAxisIsCurrency?: boolean;
  paddingHorizontal?: number;
  paddingVertical?: number;
  /** Fills the space under a single series. */
  overlayColor?: readonly GradientStop[];
  LINES_COLORS?: readonly string[];
  /** Translation keys, one for each series. */
  legends?: readonly string[];
  isDisplayingComparingDate?: boolean;
  leftAxisComponent?: ComponentType<LeftAxisProps>;
  bottomAxisComponent?: ComponentType<BottomAxisProps>;
}

const HEIGHT = 323;
const GRID = [0, 1, 2, 3, 4, 5].map((line) => (line * (HEIGHT - 1)) / 5);

const LABELS: Readonly<Record<string, TimeLabelsOf>> = {
  day: getHoursOfDay,
  week: getDaysOfWeek,
  month: getDaysOfMonth,
  year: getMonthsOfYear,
  date: getDaysOfDate,
};

const OVERLAY: readonly GradientStop[] = [
  { stopColor: colors.green600, stopOpacity: 0.3, offset: 0.4 },
  { stopColor: '#C4C4C4', stopOpacity: 0, offset: 1 },
];

const pairsOf = (series: Series): readonly Pair[] => series.map(({ value, date }) => [value, date]);

/** The first and the last time of a series, or nothing. */
const spanOf = (pairs: readonly Pair[] = []): [first?: number, last?: number] => {
  const dates = pairs.map(([, date]) => date).filter((date) => date > 0);
  return dates.length > 0 ? [Math.min(...dates), Math.max(...dates)] : [];
};

/** Smooth lines over time, with those of a compared period drawn over the same dates. */
export function Chart({
  title = "Titre d'exemple",
  data = [],
  formattedValues = pairsOf,
  range = 'day',
  methods = LABELS,
  xAxisInterval,
  customBottomAxis = [],
  numberOfLeftAxis = 6,
  leftAxisIsCurrency = true,
  paddingHorizontal = 2,
  paddingVertical = 2,
  overlayColor = OVERLAY,
  LINES_COLORS = [],
  legends = [],
  isDisplayingComparingDate = false,
  leftAxisComponent: ValueAxis = LeftAxis,
  bottomAxisComponent: TimeAxis = BottomAxis,
}: ChartProps) {
  const [width, setWidth] = useState(0);
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width);

  const pairs = useMemo(() => data.map(formattedValues), [data, formattedValues]);
  const drawing = useMemo(() => {
    const size = { width, height: HEIGHT, paddingHorizontal, paddingVertical };
    return plot(pairs, { ...size, numberOfLeftAxis, isEvenlySpread: range === 'date' });
  }, [pairs, width, paddingHorizontal, paddingVertical, numberOfLeftAxis, range]);

  // Nothing was earned: the lines above 0 would tell cents.
  const isWithoutMoney = leftAxisIsCurrency && drawing !== undefined && pairs.flat().every(([value]) => value === 0);
  const axisValues = isWithoutMoney ? [0] : (drawing?.axisValues ?? []);

  const [first, last] = spanOf(pairs[0]);
  const compared = isDisplayingComparingDate ? spanOf(pairs[2] ?? pairs[1]) : [];
  const labelsOf = methods[range] ?? getDaysOfDate;
  const timeLabels =
    customBottomAxis.length > 0 || first === undefined || last === undefined
      ? customBottomAxis
      : labelsOf(first, last, compared[0], compared[1], xAxisInterval);

  return (
    <View style={[styles.card, isDisplayingComparingDate && styles.highCard]}>
      <Text style={styles.title}>{title}</Text>
      <View style={styles.row}>
        {drawing && (
          <ValueAxis
            values={axisValues.map((value) => (leftAxisIsCurrency ? formatPrice(value) : `${value}`)).reverse()}
            dimensions={{ width, height: HEIGHT }}
          />
        )}
        <View style={styles.column}>
          <View style={styles.drawing} onLayout={measure}>
            {width > 0 && (
              <Svg
                role="img"
                aria-label={title}
                width={width}
                height={HEIGHT + 4}
                viewBox={`0 0 ${width} ${HEIGHT}`}
                style={styles.unclipped}
              >
                {(isWithoutMoney ? GRID.slice(-1) : GRID).map((y) => (
                  <Line key={y} x1={0} x2={width} y1={y} y2={y} stroke={colors.grey200} strokeWidth={1} />
                ))}
                {drawing && <Lines series={drawing.series} lineColors={LINES_COLORS} overlay={overlayColor} />}
              </Svg>
            )}
          </View>
          {drawing && (
            <View style={{ paddingHorizontal }}>
              <TimeAxis values={timeLabels} isDisplayingComparingDate={isDisplayingComparingDate} />
            </View>
          )}
          <Legends legends={legends} lineColors={LINES_COLORS} />
        </View>
      </View>
    </View>
  );
}

interface LinesProps {
  series: readonly DrawnSeries[];
  lineColors: readonly string[];
  overlay: readonly GradientStop[];
}

/** The first series lies above the others. */
function Lines({ series, lineColors, overlay }: LinesProps) {
  const gradient = useId();
  const hasDots = (index: number) => index === 0 || (index === 1 && lineColors.length > 2);
  const drawn = series.map(({ line, area, dots }, index) => {
    const color = lineColors[index] ?? colors.grey700;
    const isDashed = index > 1;
    return (
      <G key={index}>
        {series.length === 1 && <Path d={area} fill={`url(#${gradient})`} />}
        <Path
          d={line}
          fill="none"
          stroke={color}
          strokeWidth={isDashed ? 2 : 3}
          strokeDasharray={isDashed ? '10 10' : undefined}
        />
        {hasDots(index) &&
          dots.map(({ x, y }, place) => (
            <Circle key={place} cx={x} cy={y} r={5} fill={color} stroke={colors.white} strokeWidth={3} />
          ))}
      </G>
    );
  });
  return (
    <>
      <Defs>
        <LinearGradient id={gradient} x1="50%" y1="0%" x2="50%" y2="100%">
          {overlay.map((stop) => (
            <Stop key={stop.offset} {...stop} />
          ))}
        </LinearGradient>
      </Defs>
      {drawn.reverse()}
    </>
  );
}

const Legends = ({ legends, lineColors }: { legends: readonly string[]; lineColors: readonly string[] }) => (
  <View style={styles.legends}>
    {legends.map((legend, index) => (
      <View key={legend} style={styles.legend}>
        {index < 4 && (
          <Svg width={24} height={4} aria-hidden>
            <Line
              x1={0}
              x2={24}
              y1={2}
              y2={2}
              stroke={lineColors[index] ?? colors.grey700}
              strokeWidth={index > 1 ? 2 : 4}
              strokeDasharray={index > 1 ? '5 4' : undefined}
            />
          </Svg>
        )}
        <LocalizedText path={legend} style={styles.legendText} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  card: {
    minHeight: 500,
    padding: 24,
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 8,
  },
  highCard: { minHeight: 512 },
  title: { marginBottom: 28, color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.bold },
  row: { flexDirection: 'row' },
  column: { flex: 1, minWidth: 0 },
  drawing: { height: HEIGHT + 12 },
  // The outermost dots reach beyond the lines.
  unclipped: { overflow: 'visible' },
  legends: { marginTop: 14, flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 4 },
  legend: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  legendText: { color: colors.grey900, fontSize: 12 },
});
