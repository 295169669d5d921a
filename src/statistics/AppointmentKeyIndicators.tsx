import { StyleSheet, View } from 'react-native';
import { Chart } from '../components/figures/Chart';
import type { Figure } from '../components/figures/figureCell';
import { KeyIndicator } from '../components/figures/KeyIndicator';
import { colors } from '../components/theme';
import { joinedAnswers } from '../data/ServerAnswer';
import { formatFloat, formatFloatString, formatPercentage } from '../helpers/numbers';
import { useTranslate } from '../i18n/translation';
import type { AppointmentsByTime, NewCustomersCount } from '../reports/answers';
import { FiguresPage } from '../reports/FiguresPage';
import { figureIn } from '../reports/figureIn';
import { rangesOf, type StatisticsPeriod } from '../reports/period';
import { comparedPoints, drawnAs, joinedDays, stepOf } from '../reports/steps';
import { Notes } from './Notes';
import { useActivity, useAppointments } from './useActivity';

const isComparing = ({ comparedWith }: StatisticsPeriod): boolean => comparedWith !== undefined;

/** How many appointments were taken in a period, and how. */
export function AppointmentKeyIndicators(period: StatisticsPeriod) {
  const appointments = useAppointments(period, true);
  const newCustomers = useActivity(
    isComparing(period) ? 'getNewCustomersComparison' : 'getNewCustomers',
    period,
    COUNTED,
  );
  return (
    <FiguresPage answer={joinedAnswers(appointments, newCustomers)} period={period} footer={<Notes />}>
      {([found, customers]) =>
        found && (
          <>
            <KeyIndicatorsRow appointments={found} customers={customers} isComparing={isComparing(period)} />
            <AppointmentsTakenChart appointments={found} period={period} />
          </>
        )
      }
    </FiguresPage>
  );
}

const COUNTED = { filter: 'count' } as const;

interface KeyIndicatorsRowProps {
  appointments: AppointmentsByTime;
  customers: NewCustomersCount | null;
  isComparing: boolean;
}

function KeyIndicatorsRow({ appointments: { totals }, customers, isComparing }: KeyIndicatorsRowProps) {
  const translate = useTranslate();
  const indicators: readonly (readonly [title: string, figure: Figure, format?: (value: number) => string])[] = [
    ['onlineReservations', figureIn(totals, 'online')],
    ['totalReservations', figureIn(totals, 'allAppointments')],
    ['onlineReservationsRate', figureIn(totals, 'onlineRate'), (rate) => formatPercentage(formatFloat(rate, 1))],
    ['newOnlineCustomers', figureIn(customers ?? undefined, 'fromInternet')],
    ['newCalendarCustomers', figureIn(customers ?? undefined, 'fromCalendar')],
  ];
  return (
    <View style={styles.indicators}>
      {indicators.map(([title, { value, previous = 0, evolution = 0 }, format = formatFloatString]) => (
        <KeyIndicator
          key={title}
          title={translate(`pos/period/customers/${title}`)}
          currentValue={format(value)}
          previousValue={isComparing && format(previous)}
          percentageEvolution={isComparing ? evolution : null}
        />
      ))}
    </View>
  );
}

const TEXTS = 'pos/appointmentsStats/dashboard';
const LEGENDS = ['Offline', 'Online', 'OfflineCompare', 'OnlineCompare'].map(
  (series) => `${TEXTS}/appointmentsTaken${series}`,
);
const LINES = [colors.green700, colors.green300, colors.grey800, colors.grey400];

interface AppointmentsTakenChartProps {
  appointments: AppointmentsByTime;
  period: StatisticsPeriod;
}

function AppointmentsTakenChart({ appointments, period }: AppointmentsTakenChartProps) {
  const translate = useTranslate();
  const { current } = rangesOf(period);
  const steps = Object.entries(appointments.data);
  const ways = ['offline', 'online'].map((way) =>
    steps.map(([start, step]) => ({ date: Number(start), ...figureIn(step, way) })),
  );
  const compared = ways.map((points) =>
    comparedPoints(
      points.map(({ previous = 0 }) => previous),
      period,
    ),
  );
  // Where the compared days are more, those that are shown end before them.
  const shown = ways.map((points) => points.filter(({ date }) => date <= current.end));
  const series = isComparing(period) ? [...shown, ...compared] : shown;
  const { range } = drawnAs(period);
  return (
    <Chart
      title={translate(`${TEXTS}/appointmentsTaken`)}
      data={series.map((points) => joinedDays(points, period))}
      range={range}
      xAxisInterval={stepOf(period)}
      leftAxisIsCurrency={false}
      legends={LEGENDS.slice(0, series.length)}
      LINES_COLORS={LINES}
      isDisplayingComparingDate={isComparing(period) && (range === 'week' || range === 'date')}
    />
  );
}

const styles = StyleSheet.create({ indicators: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
