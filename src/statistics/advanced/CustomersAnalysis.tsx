import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { CellsBlock } from '../../components/layout/CellsBlock';
import { Sideways } from '../../components/layout/Sideways';
import { colors, UI } from '../../components/theme';
import type { TimeRange } from '../../helpers/periods';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { CustomStatsFilters, type Filters } from './CustomStatsFilters';
import type { CustomStatsProps } from './CustomStatsPeriodManager';
import {
  type CustomStatsDay,
  customersFigures,
  FREQUENCIES,
  type Frequency,
  formatPercent,
  sumOfRevenue,
} from './figures';

const TEXTS = 'customersAnalysis';

const FREQUENCY_NAMES: Readonly<Record<Frequency, string>> = {
  15: 'byDays',
  30: 'byMonths',
  60: 'everyTwoMonths',
  90: 'everyThreeMonths',
  180: 'everySixMonths',
  365: 'onceAYear',
};

export const CustomersAnalysis = ({ days, range }: CustomStatsProps) => (
  <CustomStatsFilters days={days} isDetailed>
    {(filters) => <Analysis filters={filters} days={days} range={range} />}
  </CustomStatsFilters>
);

interface AnalysisProps {
  filters: Filters;
  days: readonly CustomStatsDay[];
  range: TimeRange;
}

/** Who the customers are, how many of the new ones came back, and how often the others come. */
function Analysis({ filters, days, range }: AnalysisProps) {
  const translate = useTranslate();
  const figures = customersFigures(days, range, filters);
  const { customersCount, activeCustomersCount, revenue, frequencies, newCustomers } = figures;
  const passing = filters.newOnly
    ? { service: 0, product: 0, revenue: { service: 0, product: 0 } }
    : { service: 0, product: 0, ...figures.passingByVisits, revenue: figures.passingByRevenue };
  const { service = 0, product = 0 } = figures.visits;
  const all = sumOfRevenue(revenue) + sumOfRevenue(passing.revenue);
  const money = (known: number, ofPassing: number): Values => [
    formatPrice(known + ofPassing),
    formatPercent(known + ofPassing, all),
    formatPrice(ofPassing),
    formatPercent(ofPassing, known + ofPassing),
  ];
  const visits = (known: number, ofPassing: number): Values => [
    known + ofPassing,
    undefined,
    ofPassing,
    formatPercent(ofPassing, known + ofPassing),
  ];
  const [, twice = 0, thrice = 0, more = 0] = newCustomers.rates;
  const shares: readonly (readonly [title: string, share: string])[] = [
    ['newCustomersPercentage', formatPercent(newCustomers.count, activeCustomersCount)],
    ['turnRate/firstVisit', formatPercent(twice + thrice + more, newCustomers.count)],
    ['turnRate/secondVisit', formatPercent(thrice + more, newCustomers.count)],
    ['turnRate/thirdVisit', formatPercent(more, newCustomers.count)],
    ['lostCustomers', formatPercent(newCustomers.rates[0], newCustomers.count)],
  ];
  const header = (key: string) => ({ content: translate(key), header: true, style: styles.twoLines });
  return (
    <View style={styles.page}>
      <NumbersRow text="customers" arrayNumbers={[customersCount]} />
      <NumbersRow
        text="activeCustomers"
        arrayNumbers={[activeCustomersCount, formatPercent(activeCustomersCount, customersCount)]}
      />
      <NumbersRow text="benefits" arrayNumbers={visits(service, passing.service)} />
      <NumbersRow text="turnover" arrayNumbers={money(revenue.service, passing.revenue.service)} />
      <NumbersRow text="sales/turnover" arrayNumbers={money(revenue.product, passing.revenue.product)} />
      <NumbersRow text="sales/visits" arrayNumbers={visits(product, passing.product)} />

      <LocalizedText path={`${TEXTS}/newCustomers`} style={styles.title} />
      <CellsBlock
        isLast
        percentWidth={100}
        rows={[shares.map(([title]) => header(`${TEXTS}/${title}`)), shares.map(([, content]) => ({ content }))]}
      />

      <LocalizedText path={`${TEXTS}/distribution`} style={styles.title} />
      <Sideways leastWidth={600}>
        <CellsBlock
          isLast
          percentWidth={100}
          rows={[
            [
              `${TEXTS}/attendance`,
              'routes/main/customers',
              `${TEXTS}/visits`,
              'pos/period/dashboard/menuTabs/revenue',
            ].map(header),
            ...FREQUENCIES.map((frequency) => {
              const found = frequencies.get(frequency);
              const values = found
                ? [
                    found.customersCount,
                    formatPercent(found.customersCount, activeCustomersCount),
                    found.visits['service'] ?? 0,
                    formatPercent(found.visits['service'], service),
                    formatPrice(sumOfRevenue(found.revenue)),
                    formatPercent(sumOfRevenue(found.revenue), sumOfRevenue(revenue)),
                  ]
                : Array<string>(6).fill('-');
              return [
                { content: translate(`${TEXTS}/frequenciesNames/${FREQUENCY_NAMES[frequency]}`), percentWidth: 25 },
                ...values.map((content) => ({ content, percentWidth: 12.5 })),
              ];
            }),
          ]}
        />
      </Sideways>
    </View>
  );
}

/** A figure with its share, then what customers on no file have of it. */
type Values = readonly (string | number | undefined)[];

function NumbersRow({ text, arrayNumbers }: { text: string; arrayNumbers: Values }) {
  const cells = [arrayNumbers.slice(0, 2), arrayNumbers.slice(2)].map((line) =>
    line.flatMap((content) => (content === undefined ? [] : [{ content }])),
  );
  return (
    <View style={styles.numbers}>
      <View style={styles.label}>
        <LocalizedText path={`${TEXTS}/${text}`} style={styles.name} />
        {arrayNumbers.length > 2 && (
          <LocalizedText path="pos/customerStats/includingPassingCustomers" style={styles.note} />
        )}
      </View>
      <View style={styles.label}>
        <CellsBlock
          isLast
          percentWidth={arrayNumbers.length > 1 ? 80 : 40}
          rows={cells.filter((line) => line.length > 0)}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 12 },
  numbers: { flexDirection: 'row', gap: 16 },
  label: { flex: 1, justifyContent: 'center', gap: 6 },
  name: { color: colors.grey900, fontWeight: UI.fontWeights.bold },
  note: { color: colors.grey800, fontStyle: 'italic' },
  // Both fit into a cell.
  twoLines: { lineHeight: 15 },
  title: { marginTop: 16, color: colors.grey900, fontWeight: UI.fontWeights.bold },
});
