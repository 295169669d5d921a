import { StyleSheet, View } from 'react-native';
import { colors } from '../components/theme';
import { ServerAnswer } from '../data/ServerAnswer';
import { formatFloat } from '../helpers/numbers';
import { formatPrice } from '../helpers/prices';
import { useTranslate } from '../i18n/translation';
import { FootedTable } from '../pos/periods/FootedTable';
import type { StatisticsPeriod } from './StatisticsPeriods';
import { type ItemsRow, itemsRows, type RevenuesBySeller } from './soldItems';
import { useAccounts } from './useAccounts';

interface SoldItemsTableProps extends Partial<StatisticsPeriod> {
  group: 'byService' | 'byProduct';
  title: string;
  hasMargin?: boolean;
}

/** What was sold of each item of the catalogue, under the sets that hold them. */
function SoldItemsTable({ group, title, hasMargin = false, ...shown }: SoldItemsTableProps) {
  const translate = useTranslate();
  const answer = useAccounts<RevenuesBySeller>('getBusinessRevenuesBySeller', shown);
  const cellsOf = (name: string, { revenue, amount, margin, discount }: ItemsRow) => [
    { text: name },
    { text: formatPrice(revenue), isAmount: true },
    { text: formatFloat(amount), isAmount: true },
    ...(hasMargin ? [{ text: formatPrice(margin), isAmount: true }] : []),
    { text: formatPrice(discount), isAmount: true },
  ];
  const nameOf = ({ name }: ItemsRow) =>
    name === '' || name === 'Other' ? translate('pos/period/dashboard/calendarsTable/notAttributed') : name;
  return (
    <View style={styles.screen}>
      <ServerAnswer answer={answer} errorText="pos/accountingPeriod/revenue/notLoaded">
        {(found) => (
          <FootedTable
            {...itemsRows(found[group])}
            header={[
              title,
              'pos/period/dashboard/amount',
              'pos/period/dashboard/quantity',
              ...(hasMargin ? ['pos/period/dashboard/margin'] : []),
              'pos/period/dashboard/discount',
            ]}
            formatRow={(row) => Object.assign(cellsOf(nameOf(row), row), { isSubHeader: row.isSet })}
            formatFooter={(totals) => cellsOf(translate('common/total'), totals)}
          />
        )}
      </ServerAnswer>
    </View>
  );
}

export const ServicesTable = (shown: Partial<StatisticsPeriod>) => (
  <SoldItemsTable {...shown} group="byService" title="pos/period/dashboard/revenueService" />
);

export const ProductsTable = (shown: Partial<StatisticsPeriod>) => (
  <SoldItemsTable {...shown} group="byProduct" title="pos/period/dashboard/revenueProduct" hasMargin />
);

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.grey000 } });
