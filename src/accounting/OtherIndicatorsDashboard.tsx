import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { Link } from '../components/buttons/Link';
import { StatsCard } from '../components/figures/StatsCard';
import type { Answered } from '../data/ServerAnswer';
import { chunkBy } from '../helpers/lists';
import { formatFloatString } from '../helpers/numbers';
import { PERIOD_TYPE_DAY } from '../helpers/periods';
import { formatPrice } from '../helpers/prices';
import { type Translate, useTranslate } from '../i18n/translation';
import { RetryContext } from '../reports/FiguresPage';
import type { StatisticsPeriod } from '../reports/period';
import { bestItems, bestModels, type Indicator, paymentMethods, revenueTypes, sellers } from './indicators';
import { useAccounts } from './useAccounts';

interface Card {
  /** The ends of the keys of its texts. */
  readonly title: string;
  readonly names: string;
  readonly isCount?: boolean;
  readonly type?: 'bars';
  readonly shown: Indicator | 'loading' | 'failed';
}

const shownOf = <Value,>(answer: Answered<Value>, indicatorOf: (found: Value) => Indicator): Card['shown'] => {
  if (typeof answer === 'string') return answer;
  return answer.value === null ? 'loading' : indicatorOf(answer.value);
};

/** Twelve cards that share five answers of the server. */
function useCards(period: StatisticsPeriod, translate: Translate): readonly Card[] {
  const byDay = period.days && { interval: PERIOD_TYPE_DAY };
  const payments = useAccounts('getBusinessRevenuesByPaymentMethod', period, byDay);
  const revenues = useAccounts('getBusinessRevenues', period, byDay);
  const sold = useAccounts('getBusinessRevenuesBySeller', period);
  const giftVouchers = useAccounts('getBusinessRevenuesByCure', period, { records: ['giftVouchers', 'people'] });
  const cures = useAccounts('getBusinessRevenuesByCure', period, { records: ['cures', 'people'] });

  const bySeller = (group: 'byService' | 'byProduct', figure: 'totalRevenue' | 'totalAmount') =>
    shownOf(sold, (found) =>
      sellers(found.bySeller, ({ data }) => data[group].totals[figure], found[group].totals[figure], translate),
    );
  const soldAhead = (answer: typeof cures, group: 'byGiftVoucher' | 'byCure') =>
    shownOf(answer, (found) =>
      sellers(found.bySeller, ({ totals }) => totals.totalAmount, found[group].totals.totalAmount, translate),
    );
  return [
    {
      title: 'paymentMethods',
      names: 'paymentMethod',
      shown: shownOf(payments, (found) => paymentMethods(found, translate)),
    },
    {
      title: 'revenueTypes/title',
      names: 'revenueType',
      shown: shownOf(revenues, (found) => revenueTypes(found, translate)),
    },
    {
      title: 'revenueServices',
      names: 'revenueService',
      type: 'bars',
      shown: shownOf(sold, ({ byService }) => bestItems(byService, translate, true)),
    },
    {
      title: 'revenueCalendars/people',
      names: 'revenueCalendar/people',
      shown: bySeller('byService', 'totalRevenue'),
    },
    { title: 'countCalendars', names: 'countCalendar', isCount: true, shown: bySeller('byService', 'totalAmount') },
    {
      title: 'revenueProducts',
      names: 'revenueProduct',
      type: 'bars',
      shown: shownOf(sold, ({ byProduct }) => bestItems(byProduct, translate)),
    },
    { title: 'revenueSellers', names: 'revenueSeller', shown: bySeller('byProduct', 'totalRevenue') },
    { title: 'countSellers', names: 'countSeller', isCount: true, shown: bySeller('byProduct', 'totalAmount') },
    {
      title: 'revenueGiftVouchers',
      names: 'revenueGiftVoucher',
      type: 'bars',
      shown: shownOf(giftVouchers, ({ byGiftVoucher }) => bestModels(byGiftVoucher, translate)),
    },
    {
      title: 'countGiftVouchers',
      names: 'countGiftVoucher',
      isCount: true,
      shown: soldAhead(giftVouchers, 'byGiftVoucher'),
    },
    {
      title: 'revenueCures',
      names: 'revenueCure',
      type: 'bars',
      shown: shownOf(cures, ({ byCure }) => bestModels(byCure, translate)),
    },
    { title: 'countCures', names: 'countCure', isCount: true, shown: soldAhead(cures, 'byCure') },
  ];
}

const IN_A_ROW = 3;
const amount = (cents: number) => formatPrice(cents, false, true);

/** What was paid with what, sold best, and sold by whom. */
export function OtherIndicatorsDashboard(period: StatisticsPeriod) {
  const translate = useTranslate();
  const cards = useCards(period, translate);
  const retry = useContext(RetryContext);
  return (
    <View style={styles.page}>
      {retry && cards.some(({ shown }) => shown === 'failed') && (
        <Link text="ui/tryAgain" onPress={retry} style={styles.retry} />
      )}
      {chunkBy(cards, IN_A_ROW).map((row, index) => (
        <View key={index} style={styles.row}>
          {row.map(({ title, names, isCount, type, shown }) => (
            <StatsCard
              key={title}
              title={`pos/period/dashboard/${title}`}
              type={type}
              header={[`pos/period/dashboard/${names}`, `pos/period/dashboard/${isCount ? 'quantity' : 'amount'}`]}
              formatAmount={isCount ? formatFloatString : amount}
              isLoading={shown === 'loading'}
              errorText={shown === 'failed' ? 'pos/accountingPeriod/revenue/notLoaded' : undefined}
              {...(typeof shown === 'object' && shown)}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20, gap: 16 },
  retry: { alignSelf: 'center' },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
});
