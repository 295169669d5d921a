import { ScrollView, StyleSheet, View } from 'react-native';
import { Chart } from '../components/figures/Chart';
import { KeyIndicator } from '../components/figures/KeyIndicator';
import { colors } from '../components/theme';
import { ServerAnswer } from '../data/ServerAnswer';
import type { RegularPeriodType } from '../helpers/periods';
import { formatPrice } from '../helpers/prices';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { useAccounts } from './useAccounts';

const INDICATORS = [
  ['pos/period/dashboard/overview/revenue', 'revenueWithVAT'],
  ['pos/period/dashboard/overview/revenueVat', 'VATValue'],
  ['pos/period/dashboard/overview/vatExludedRevenue', 'revenueWithoutVAT'],
  ['pos/period/dashboard/overview/averageSpending', 'averageBasket'],
] as const;

type KeyFigures = Readonly<Partial<Record<(typeof INDICATORS)[number][1], number>>>;

/** How a period is drawn: which labels the chart has, and how far apart its points are. */
const DRAWN: Readonly<Record<RegularPeriodType, { readonly range: string; readonly interval: string }>> = {
  byDay: { range: 'day', interval: 'hour' },
  byWeek: { range: 'week', interval: 'day' },
  byMonth: { range: 'month', interval: 'day' },
  byYear: { range: 'year', interval: 'month' },
};

/** The key figures of a period, and how its revenue went. */
export function AccountingDashboard(shown: Partial<StatisticsPeriod>) {
  const translate = useTranslate();
  const { range, interval } = DRAWN[shown.periodType ?? 'byDay'];
  const figures = useAccounts<KeyFigures>('getBusinessKeyIndicators', shown);
  const evolution = useAccounts<readonly { date: number; value: number }[]>(
    'getBusinessRevenueEvolution',
    shown,
    interval,
  );
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <ServerAnswer answer={figures} errorText="pos/accountingPeriod/revenue/notLoaded">
        {(found) => (
          <View style={styles.indicators}>
            {INDICATORS.map(([title, figure]) => (
              <KeyIndicator
                key={figure}
                title={translate(title)}
                currentValue={formatPrice(found[figure], false, true)}
                percentageEvolution={null}
              />
            ))}
          </View>
        )}
      </ServerAnswer>
      {figures !== 'failed' && (
        <ServerAnswer answer={evolution} errorText="pos/accountingPeriod/revenue/notLoaded">
          {(series) => (
            <Chart title={translate('pos/period/dashboard/overview/revenue')} data={[series]} range={range} />
          )}
        </ServerAnswer>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.grey000 },
  content: { padding: 20, gap: 20 },
  indicators: { flexDirection: 'row', gap: 16 },
});
