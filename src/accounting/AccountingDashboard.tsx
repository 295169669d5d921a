import { StyleSheet, View } from 'react-native';
import { Chart } from '../components/figures/Chart';
import { KeyIndicator } from '../components/figures/KeyIndicator';
import { colors } from '../components/theme';
import { joinedAnswers } from '../data/ServerAnswer';
import { formatPrice } from '../helpers/prices';
import { useTranslate } from '../i18n/translation';
import type { KeyIndicators, RevenueEvolution } from '../reports/answers';
import { FiguresPage } from '../reports/FiguresPage';
import { rangesOf, type StatisticsPeriod } from '../reports/period';
import { drawnAs, joinedDays, stepOf } from '../reports/steps';
import { useAccounts, useEvolution } from './useAccounts';

const INDICATORS: readonly {
  readonly title: string;
  readonly figureOf: (found: KeyIndicators) => readonly [value?: number, previous?: number, evolution?: number];
}[] = [
  {
    title: 'pos/period/dashboard/overview/revenue',
    figureOf: (found) => [found.revenueWithVAT, found.previousRevenueWithVAT, found.revenueWithVATEvol],
  },
  {
    title: 'pos/period/dashboard/overview/revenueVat',
    figureOf: (found) => [found.VATValue, found.previousVATValue, found.VATEvol],
  },
  {
    title: 'pos/period/dashboard/overview/vatExludedRevenue',
    figureOf: (found) => [found.revenueWithoutVAT, found.previousRevenueWithoutVAT, found.revenueWithoutVATEvol],
  },
  {
    title: 'pos/period/dashboard/overview/averageSpending',
    figureOf: (found) => [found.averageBasket, found.previousAverageBasket, found.averageBasketEvol],
  },
];

const TEXTS = 'pos/accountingPeriod/dashboard/evolution';
const LEGENDS = [`${TEXTS}/legend/evolutionCurrent`, `${TEXTS}/legend/evolutionComparison`];
const LINES = [colors.green500, colors.grey700];

/** The key figures of a period, and how its revenue went. */
export function AccountingDashboard(period: StatisticsPeriod) {
  const { current, compared } = rangesOf(period);
  const { interval } = drawnAs(period);
  const figures = useAccounts('getBusinessKeyIndicators', period);
  const evolution = useEvolution(current, interval);
  const comparedEvolution = useEvolution(compared, interval);
  return (
    <FiguresPage answer={joinedAnswers(figures, evolution, comparedEvolution)} period={period}>
      {([found, series, comparedSeries]) => (
        <>
          <GlobalRevenue found={found} isComparing={compared !== undefined} />
          <EvolutionGraph period={period} series={[series, comparedSeries].flatMap((each) => (each ? [each] : []))} />
        </>
      )}
    </FiguresPage>
  );
}

function GlobalRevenue({ found, isComparing }: { found: KeyIndicators | null; isComparing: boolean }) {
  const translate = useTranslate();
  return (
    <View style={styles.indicators}>
      {found &&
        INDICATORS.map(({ title, figureOf }) => {
          const [value, previous, evolution] = figureOf(found);
          return (
            <KeyIndicator
              key={title}
              title={translate(title)}
              currentValue={formatPrice(value, false, true)}
              previousValue={previous ? formatPrice(previous) : null}
              percentageEvolution={evolution || (isComparing ? 0 : null)}
            />
          );
        })}
    </View>
  );
}

function EvolutionGraph({ period, series }: { period: StatisticsPeriod; series: readonly RevenueEvolution[] }) {
  const translate = useTranslate();
  const { range } = drawnAs(period);
  return (
    <Chart
      title={translate(`${TEXTS}/evolutionTitle`)}
      data={series.map((points) => joinedDays(points, period))}
      range={range}
      xAxisInterval={stepOf(period)}
      legends={LEGENDS.slice(0, series.length)}
      LINES_COLORS={LINES}
      isDisplayingComparingDate={series.length > 1 && (range === 'week' || range === 'date')}
    />
  );
}

const styles = StyleSheet.create({ indicators: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 } });
