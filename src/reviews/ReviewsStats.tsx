import { useCallback, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllServices } from '../catalogue/services/state';
import { Checkbox } from '../components/Checkbox';
import { LocalizedText } from '../components/LocalizedText';
import { Sideways } from '../components/layout/Sideways';
import { SimpleTable } from '../components/tables/SimpleTable';
import { colors } from '../components/theme/colors';
import { UI } from '../components/theme/ui';
import { businessAllCalendars } from '../core/business/calendars';
import { currentBusinessId } from '../core/globalUI/state';
import { getUserToken } from '../data/accounts';
import { callLambda } from '../data/functions';
import { ServerAnswer, useServerAnswer } from '../data/ServerAnswer';
import { asList } from '../helpers/lists';
import { formatPeriodId } from '../helpers/periods';
import { useTranslate } from '../i18n/translation';
import type { StatisticsPeriod } from '../reports/period';
import { formatRating } from './rating';
import type { ReviewStatsRow, ReviewsStatsAnswer } from './records';

export const REVIEW_STATS_COLUMNS = [
  'ratingCount',
  'avgRating',
  'minRating',
  'maxRating',
  'hygiene',
  'ambiance',
  'benefit',
  'welcome',
].map((name) => `reviews/statsTable/${name}`);

/** How the salon was rated in a month or a year, by person and by service. */
export function ReviewsStats({ periodId, periodType }: StatisticsPeriod) {
  const businessId = useSelector(currentBusinessId);
  const calendars = useSelector(businessAllCalendars);
  const services = useSelector(businessAllServices);
  const [withRejectedReviews, setWithRejectedReviews] = useState(false);
  const ask = useCallback(async () => {
    const { start, end } = formatPeriodId(periodId, periodType);
    const interval = periodType === 'byYear' ? '1M' : '1d';
    const token = await getUserToken();
    return callLambda<ReviewsStatsAnswer>('getReviewsStats', {
      ...{ start, end, interval, businessId, token, withRejectedReviews },
    });
  }, [businessId, periodId, periodType, withRejectedReviews]);
  const { answer, reload } = useServerAnswer(ask);
  const staffOf = (ids: string) =>
    ids
      .split(',')
      .filter(Boolean)
      .map((id) => calendars.get(id)?.name ?? '')
      .join(', ');

  return (
    <ScrollView contentContainerStyle={styles.page}>
      <ServerAnswer
        answer={answer}
        isEmpty={({ byCalendar, byService }) => asList(byCalendar).length + asList(byService).length === 0}
        emptyText="reviews/reviewsStats/noInfo"
        errorText="reviews/errors/loadingFailed"
        retry={reload}
      >
        {({ byCalendar, byService }) => (
          <>
            <Checkbox
              checked={withRejectedReviews}
              localizedLabel="reviews/statsTable/includeRejectedReviews"
              onPress={() => setWithRejectedReviews(!withRejectedReviews)}
              style={styles.choice}
            />
            <StatsTable title="byCalendar" name="name" rows={asList(byCalendar)} nameOf={staffOf} />
            <StatsTable
              title="byService"
              name="service"
              rows={asList(byService)}
              nameOf={(id) => services.get(id)?.name ?? ''}
            />
            <LocalizedText path="reviews/reviewsStats/infoText" style={styles.note} />
          </>
        )}
      </ServerAnswer>
    </ScrollView>
  );
}

interface StatsTableProps {
  title: 'byCalendar' | 'byService';
  /** Of the first column. */
  name: 'name' | 'service';
  rows: readonly ReviewStatsRow[];
  nameOf: (ids: string) => string;
}

function StatsTable({ title, name, rows, nameOf }: StatsTableProps) {
  const translate = useTranslate();
  const width = useWindowDimensions().width < 1200 ? 130 : 220;
  if (rows.length === 0) return null;
  return (
    <View style={styles.table}>
      <LocalizedText path={`reviews/reviewsStats/${title}`} role="heading" style={styles.title} />
      <Sideways leastWidth={728}>
        <SimpleTable
          header={[
            { value: translate(`reviews/statsTable/${name}`), width },
            ...REVIEW_STATS_COLUMNS.map((column) => ({ value: translate(column), align: 'right' as const })),
          ]}
          body={rows.map(([ids, count, ...ratings]) => [
            { value: nameOf(ids), width },
            { value: count, align: 'right' },
            ...ratings.map((rating) => ({ value: formatRating(rating), align: 'right' as const })),
          ])}
        />
      </Sideways>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { padding: 20, gap: 20 },
  choice: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  table: { gap: 12 },
  title: { fontSize: 18, lineHeight: 24, color: colors.grey900, fontWeight: UI.fontWeights.bold },
  note: { fontSize: 13, lineHeight: 18, color: colors.grey800 },
});
