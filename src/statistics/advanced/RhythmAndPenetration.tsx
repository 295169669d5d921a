import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessGoodsTags } from '../../catalogue/goodsTags/state';
import { LocalizedText } from '../../components/LocalizedText';
import { type CellRow, CellsBlock } from '../../components/layout/CellsBlock';
import { Sideways } from '../../components/layout/Sideways';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { CustomStatsFilters, type Filters } from './CustomStatsFilters';
import type { CustomStatsProps } from './CustomStatsPeriodManager';
import { type CustomStatsDay, formatPercent, formatPricePer, formatQuotient, rhythmFigures } from './figures';
import { nameOfTag, useTags } from './tags';

export const RhythmAndPenetration = ({ days }: CustomStatsProps) => (
  <CustomStatsFilters days={days} passingByWithDefault={false}>
    {(filters, counted) => <Rhythm filters={filters} days={counted} />}
  </CustomStatsFilters>
);

/** Two lines of a name. */
const NAME_HEIGHT = 1.4;

/** A value, and those of the kinds below it. */
const blockOf = (value: string, children: readonly (readonly [name: string, value: string])[]): readonly CellRow[] =>
  children.length > 0
    ? [
        [{ content: value }],
        children.map(([content]) => ({ content, upperCase: true, header: true, cellNumberHeight: NAME_HEIGHT })),
        children.map(([, content]) => ({ content })),
      ]
    : [[{ content: value, cellNumberHeight: 2 + NAME_HEIGHT }]];

/** How many customers a kind of service reaches, and how often they have it done. */
function Rhythm({ filters, days }: { filters: Filters; days: readonly CustomStatsDay[] }) {
  const translate = useTranslate();
  const tags = [...useSelector(businessGoodsTags)];
  const figures = rhythmFigures(days, filters, useTags());
  const { activeCustomersCount: active, visits, customersByTag, buyersCount, productRevenue } = figures;
  const product = visits['product'];

  const penetrationOf = (id: string) => formatPercent(customersByTag[id], active);
  const rhythmOf = (id: string) => formatQuotient(visits[id], customersByTag[id], 2);
  const tagColumns = tags.map(([id, tag]) => {
    const children = [...tag.children].map(([childId, child]) => [childId, nameOfTag(child, translate)] as const);
    const valuesOf = (valueOf: (id: string) => string) =>
      blockOf(
        valueOf(id),
        children.map(([childId, name]) => [name, valueOf(childId)]),
      );
    return {
      width: children.length > 0 ? 21 : 13,
      title: { content: nameOfTag(tag, translate), upperCase: true, header: true },
      penetration: valuesOf(penetrationOf),
      rhythm: valuesOf(rhythmOf),
    };
  });
  const columns = [
    {
      width: 10,
      title: {},
      penetration: blockOf(translate('customsStats/percentage'), []),
      rhythm: blockOf(translate('customsStats/rythm'), []),
    },
    {
      width: 11,
      title: { content: translate('customersAnalysis/visits'), header: true },
      penetration: blockOf('-', []),
      rhythm: blockOf(formatQuotient(visits['service'] ?? 0, active, 2), []),
    },
    ...tagColumns,
    {
      width: 7,
      title: { content: translate('pos/customStats/sell'), header: true },
      penetration: blockOf(formatPercent(product, active), []),
      rhythm: blockOf(formatQuotient(product, buyersCount, 2), []),
    },
  ];
  const width = columns.reduce((sum, column) => sum + column.width, 0);
  return (
    <View style={styles.page}>
      <Sideways leastWidth={11 * width}>
        <View style={styles.table}>
          {columns.map(({ title, penetration, rhythm, ...column }, index) => (
            <CellsBlock
              key={index}
              isLast
              percentWidth={(100 * column.width) / width}
              rows={[[title], ...penetration, ...rhythm]}
            />
          ))}
        </View>
      </Sideways>
      <Line title="activeCustomers" value={active} />
      <Line title="amountBuyingForResell" value={formatPricePer(productRevenue, product)} />
    </View>
  );
}

const Line = ({ title, value }: { title: string; value: string | number }) => (
  <View style={styles.line}>
    <LocalizedText path={`pos/customStats/${title}`} style={styles.title} />
    <Text style={styles.value}>{value}</Text>
  </View>
);

const styles = StyleSheet.create({
  page: { gap: 16 },
  table: { flexDirection: 'row' },
  line: { flexDirection: 'row', gap: 8 },
  title: { color: colors.grey900, textDecorationLine: 'underline' },
  value: { color: colors.grey900, fontWeight: UI.fontWeights.bold },
});
