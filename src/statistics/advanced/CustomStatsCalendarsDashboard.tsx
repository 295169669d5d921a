import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { type CellRow, CellsBlock } from '../../components/layout/CellsBlock';
import { Sideways } from '../../components/layout/Sideways';
import { businessAllCalendars } from '../../core/business/calendars';
import { businessName } from '../../core/business/selectors';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { CustomStatsFilters } from './CustomStatsFilters';
import type { CustomStatsProps } from './CustomStatsPeriodManager';
import {
  type CustomStatsDay,
  calendarsFigures,
  formatPercent,
  formatPricePer,
  type Revenue,
  type Segment,
} from './figures';
import { Summary } from './Summary';
import { useTags } from './tags';

interface Figures {
  readonly revenue: Revenue;
  readonly visits: Readonly<Record<string, number>>;
}

const TEXTS = 'pos/period/dashboard/calendarsTable';

/** Of colours, strands and forms there are tags with these ids. */
const COLUMNS: readonly (readonly [title: string, width: number, valueOf: (figures: Figures) => string | number])[] = [
  ['serviceTTC', 9, ({ revenue }) => formatPrice(revenue.service)],
  ['visits', 8, ({ visits }) => visits['service'] ?? 0],
  ['FM', 8, ({ revenue, visits }) => formatPricePer(revenue.service, visits['service'])],
  ['salesTurnover', 7, ({ revenue }) => formatPrice(revenue.product)],
  ['ratio', 7, ({ revenue }) => formatPercent(revenue.product, revenue.product + revenue.service)],
  ['nbColoration', 7, ({ visits }) => visits['COLORATION_1'] ?? 0],
  ['ratio', 7, ({ visits }) => formatPercent(visits['COLORATION_1'], visits['service'])],
  ['nbStrands', 7, ({ visits }) => visits['COLORATION_2'] ?? 0],
  ['ratio', 7, ({ visits }) => formatPercent(visits['COLORATION_2'], visits['service'])],
  ['nbStyle', 7, ({ visits }) => visits['FORME'] ?? 0],
  ['ratio', 7, ({ visits }) => formatPercent(visits['FORME'], visits['service'])],
  [
    'ratioTech',
    7,
    ({ visits }) => formatPercent((visits['COLORATION'] ?? 0) + (visits['FORME'] ?? 0), visits['service']),
  ],
];
const NAME_WIDTH = 12;
/** Two lines of a title or of a name. */
const HEIGHT = 1.4;

const rowOf = (name: string, figures: Figures): CellRow => [
  { content: name, percentWidth: NAME_WIDTH, cellNumberHeight: HEIGHT },
  ...COLUMNS.map(([, percentWidth, valueOf]) => ({
    content: valueOf(figures),
    percentWidth,
    cellNumberHeight: HEIGHT,
    numeric: true,
  })),
];

export const CustomStatsCalendarsDashboard = ({ days }: CustomStatsProps) => (
  <CustomStatsFilters days={days} hidesCalendars passingByWithDefault>
    {({ segment }, counted) => <CalendarsDashboard segment={segment} days={counted} />}
  </CustomStatsFilters>
);

/** The salon in a row, and below it everybody in theirs. */
function CalendarsDashboard({ segment, days }: { segment: Segment; days: readonly CustomStatsDay[] }) {
  const translate = useTranslate();
  const name = useSelector(businessName);
  const calendars = useSelector(businessAllCalendars);
  const figures = calendarsFigures(days, segment, useTags());
  const title = (key: string, percentWidth = 100, cellNumberHeight = 1) => ({
    content: translate(key),
    header: true,
    percentWidth,
    cellNumberHeight,
  });
  const unknown = translate('pos/accountingPeriod/dashboard/NA');
  return (
    <View style={styles.page}>
      <View style={styles.summary}>
        <Summary revenue={figures.bySegment} />
      </View>
      <Sideways leastWidth={1180}>
        <View style={styles.page}>
          <CellsBlock
            isLast
            percentWidth={100}
            rows={[
              [title('customsStats/business/statistics')],
              [{ percentWidth: 21 }, title('customsStats/business/benefits', 16), { percentWidth: 63 }],
              [
                title('customsStats/businesses', NAME_WIDTH, HEIGHT),
                ...COLUMNS.map(([column, percentWidth]) => title(`${TEXTS}/${column}`, percentWidth, HEIGHT)),
              ],
              rowOf(name ?? '', figures),
            ]}
          />
          <CellsBlock
            isLast
            percentWidth={100}
            rows={[
              [title('customsStats/business/collaborator')],
              ...figures.calendars.map(({ id, ...own }) => rowOf(calendars.get(id)?.name || unknown, own)),
            ]}
          />
        </View>
      </Sideways>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16 },
  summary: { width: '33%', alignSelf: 'flex-end' },
});
