import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { type CellRow, CellsBlock } from '../../components/layout/CellsBlock';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { useTranslate } from '../../i18n/translation';
import { type BusinessLine, businessLines } from './businessLines';
import { CustomStatsFilters, type Filters } from './CustomStatsFilters';
import type { CustomStatsProps } from './CustomStatsPeriodManager';
import { ALL, businessFigures, type CustomStatsDay } from './figures';
import { Summary } from './Summary';
import { useTags } from './tags';

const TEXTS = 'pos/customStats';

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
  const { workingDaysCount: workingDays, calendarsCount, bySegment } = figures;
  const people = filters.calendar === ALL ? calendarsCount : undefined;
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <View style={styles.part}>{people !== undefined && <Counted title="numberActive" count={people} />}</View>
        <View style={styles.part}>
          <Counted title="workingDays" count={workingDays} />
        </View>
        <Summary revenue={bySegment} />
      </View>
      {businessLines(figures, tags, translate).map((lines, index) => (
        <Block key={index} lines={lines} workingDays={workingDays} people={people} hasTitles={index === 0} />
      ))}
    </View>
  );
}

/** Two lines of titles stand above some columns. */
const TITLES_HEIGHT = 2;

interface BlockProps {
  lines: readonly BusinessLine[];
  workingDays: number;
  /** Of the salon: those who worked. */
  people?: number;
  hasTitles: boolean;
}

function Block({ lines, workingDays, people, hasTitles }: BlockProps) {
  const translate = useTranslate();
  const titled = (titles: readonly CellRow[], rows: readonly CellRow[]) => [...(hasTitles ? titles : []), ...rows];
  const title = (path: string, cellNumberHeight = 1) => ({ content: translate(path), header: true, cellNumberHeight });
  const number = (content: string | number) => ({ content, numeric: true });
  const isSalon = people !== undefined;
  if (lines.length === 0) return null;
  return (
    <View style={styles.block}>
      <CellsBlock
        percentWidth={isSalon ? 40 : 64}
        rows={titled(
          [
            [
              { cellNumberHeight: TITLES_HEIGHT, flex: 2 },
              title(`${TEXTS}/${isSalon ? 'performances' : 'forPeriod'}`, TITLES_HEIGHT),
              ...(isSalon ? [] : [title(`${TEXTS}/perDay`, TITLES_HEIGHT)]),
            ],
          ],
          lines.map(({ label, total, per }) => [
            { ...label, flex: 2 },
            number(total),
            ...(isSalon ? [] : [number(per(workingDays))]),
          ]),
        )}
      />
      {isSalon && (
        <CellsBlock
          rows={titled(
            [[title(`${TEXTS}/perActivePerson`)], [title(`${TEXTS}/forPeriod`), title(`${TEXTS}/perDay`)]],
            lines.map(({ per }) => [number(per(people)), number(per(people * workingDays))]),
          )}
        />
      )}
      <CellsBlock
        isLast
        rows={titled(
          [
            [
              title(`${TEXTS}/averageRecord`, TITLES_HEIGHT),
              title('pos/customerStats/percentageRevenue', TITLES_HEIGHT),
            ],
          ],
          lines.flatMap(({ last }) => (last ? [last] : [])),
        )}
      />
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
  // As wide as its longest word.
  part: { flex: 1, minWidth: 'auto', flexDirection: 'row', alignItems: 'center', gap: 12 },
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
});
