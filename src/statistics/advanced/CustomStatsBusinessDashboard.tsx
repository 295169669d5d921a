import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { type CellRow, CellsBlock } from '../../components/layout/CellsBlock';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { CustomStatsFilters, type Filters } from './CustomStatsFilters';
import type { CustomStatsProps } from './CustomStatsPeriodManager';
import {
  ALL,
  businessFigures,
  type CustomStatsDay,
  formatPercent,
  formatPricePer,
  formatQuotient,
  sumOfRevenue,
} from './figures';
import { Summary } from './Summary';
import { nameOfTag, useTags } from './tags';

const TEXTS = 'pos/customStats';
/** Of titles above two lines of columns. */
const HEAD_HEIGHT = 2;

export const CustomStatsBusinessDashboard = ({ days }: CustomStatsProps) => (
  <CustomStatsFilters days={days} passingByWithDefault>
    {(filters, counted) => <BusinessDashboard filters={filters} days={counted} />}
  </CustomStatsFilters>
);

interface BusinessDashboardProps {
  filters: Filters;
  days: readonly CustomStatsDay[];
}

/** Revenue and visits of the salon, for each of the people who worked; or of one calendar, for each day. */
function BusinessDashboard({ filters, days }: BusinessDashboardProps) {
  const translate = useTranslate();
  const tags = useTags();
  const figures = businessFigures(days, filters, tags);
  const { workingDaysCount: workingDays, calendarsCount: people, revenue, visits } = figures;
  const isSalon = filters.calendar === ALL;
  const title = (name: string) => translate(`${TEXTS}/${name}`);
  const ofTitle = (name: string, height = 1) => ({ content: title(name), header: true, cellNumberHeight: height });
  const number = (content: string | number) => ({ content, numeric: true });

  /** A total, and what it is for each day or person. */
  interface Line {
    readonly label: CellRow[number];
    readonly total: string | number;
    readonly per: (count: number) => string;
    readonly last?: CellRow;
  }
  const ofMoney = (name: string, amount: number, last: CellRow): Line => ({
    label: { content: title(name) },
    total: formatPrice(amount),
    per: (count) => formatPricePer(amount, count),
    last,
  });
  const ofVisits = (label: CellRow[number], count: number | undefined, last?: CellRow): Line => ({
    label,
    total: count ?? 0,
    per: (divisor) => formatQuotient(count, divisor, 1),
    last,
  });
  const blockOf = (lines: readonly Line[], heads?: { first: CellRow; people: readonly CellRow[]; last: CellRow }) => ({
    first: [
      ...(heads ? [heads.first] : []),
      ...lines.map(({ label, total, per }) => [
        { ...label, flex: 2 },
        number(total),
        ...(isSalon ? [] : [number(per(workingDays))]),
      ]),
    ],
    people: [
      ...(heads?.people ?? []),
      ...lines.map(({ per }) => [number(per(people)), number(per(people * workingDays))]),
    ],
    last: [...(heads ? [heads.last] : []), ...lines.flatMap(({ last }) => (last ? [last] : []))],
  });

  const all = sumOfRevenue(revenue);
  const { service = 0, productOnly = 0, product } = visits;
  const blocks = [
    blockOf(
      [
        ofMoney('revenueServices', revenue.service, [
          number(formatPricePer(revenue.service, visits['service'])),
          number(formatPercent(revenue.service, all)),
        ]),
        ofMoney('revenueResell', revenue.product, [
          number(formatPricePer(revenue.product, product)),
          number(formatPercent(revenue.product, all)),
        ]),
        ofMoney('revenueGlobal', all, [number(formatPricePer(all, service + productOnly)), {}]),
      ],
      {
        first: [
          { cellNumberHeight: HEAD_HEIGHT, flex: 2 },
          ofTitle(isSalon ? 'performances' : 'forPeriod', HEAD_HEIGHT),
          ...(isSalon ? [] : [ofTitle('perDay', HEAD_HEIGHT)]),
        ],
        people: [[ofTitle('perActivePerson')], [ofTitle('forPeriod'), ofTitle('perDay')]],
        last: [
          ofTitle('averageRecord', HEAD_HEIGHT),
          { content: translate('pos/customerStats/percentageRevenue'), header: true, cellNumberHeight: HEAD_HEIGHT },
        ],
      },
    ),
    blockOf([
      ofVisits({ content: title('numberVisitsServices') }, visits['service'], [ofTitle('servicesByPercentage', 3)]),
      ofVisits({ content: title('numberVisitsSellOnly') }, visits['productOnly']),
      ofVisits({ content: title('global') }, service + productOnly),
    ]),
    blockOf(
      tags.map(([id, tag]) =>
        ofVisits(
          {
            content: nameOfTag(tag, translate),
            upperCase: !tag.isChild,
            style: tag.isChild ? styles.child : undefined,
          },
          visits[id] ?? 0,
          [number(formatPercent(visits[id], service))],
        ),
      ),
    ),
    blockOf([ofVisits({ content: title('sell') }, product, [number(formatPercent(product, service + productOnly))])]),
  ];
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <View style={styles.part}>{isSalon && <Counted title="numberActive" count={people} />}</View>
        <View style={styles.part}>
          <Counted title="workingDays" count={workingDays} />
        </View>
        <Summary revenue={figures.bySegment} />
      </View>
      {blocks.map(
        ({ first, people: ofPeople, last }, index) =>
          first.length > 0 && (
            <View key={index} style={styles.block}>
              <CellsBlock rows={first} percentWidth={isSalon ? 40 : 64} />
              {isSalon && <CellsBlock rows={ofPeople} />}
              <CellsBlock rows={last} isLast />
            </View>
          ),
      )}
    </View>
  );
}

const Counted = ({ title, count }: { title: string; count: number }) => (
  <>
    <LocalizedText path={`${TEXTS}/${title}`} style={styles.title} />
    <Text style={styles.count}>{count}</Text>
  </>
);

const styles = StyleSheet.create({
  page: { gap: 16 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 16,
    gap: 24,
    borderWidth: UI.borderWidth,
    borderColor: UI.borderColor,
  },
  part: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flexShrink: 1, color: colors.grey900 },
  count: {
    minWidth: 44,
    padding: 8,
    textAlign: 'center',
    borderWidth: UI.borderWidth,
    borderColor: UI.borderColor,
    color: colors.grey900,
    fontWeight: UI.fontWeights.bold,
  },
  block: { flexDirection: 'row' },
  child: { color: colors.grey700 },
});
