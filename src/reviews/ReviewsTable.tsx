import { type ReactNode, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { LocalizedText } from '../components/LocalizedText';
import { VirtualizedListImmutableMap } from '../components/lists/VirtualizedListImmutableMap';
import { colors } from '../components/theme/colors';
import { UI } from '../components/theme/ui';
import { customersSelector, datasCustomersAlgolia, getCustomersObjectId } from '../customers/state';
import { ReviewRow } from './ReviewRow';
import { sortByDate } from './rating';
import type { Review, Reviews } from './records';
import { columns } from './tableColumns';

export type ReviewType = 'pendingReviews' | 'allReviews' | 'rejectedReviews';

const TITLES = ['date', 'rating', 'client', 'comment', 'moderation'] as const;

export const ReviewsTableHeader = ({ reviewType }: { reviewType: ReviewType }) => (
  <View role="row" style={styles.header}>
    {TITLES.filter((title) => title !== 'moderation' || reviewType !== 'rejectedReviews').map((title) => (
      <View key={title} role="columnheader" style={columns[title]}>
        <LocalizedText path={`reviews/reviewTable/${title}`} style={styles.title} />
      </View>
    ))}
  </View>
);

interface ReviewsListProps {
  reviews: Reviews;
  renderRow: (review: Review, nothing: undefined, reviewId: string) => ReactNode;
  scrollEnabled?: boolean;
  showsVerticalScrollIndicator?: boolean;
}

/** The reviews with the names of their authors, as soon as these are known. */
export function ReviewsList({ reviews, renderRow, ...scrolling }: ReviewsListProps) {
  const dispatch = useDispatch();
  const found = useSelector(datasCustomersAlgolia);
  const knownCustomers = useSelector(customersSelector)?.size;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the names are known once the customers have arrived
  useEffect(() => {
    dispatch(getCustomersObjectId({ objectID: Object.values(reviews).map(({ author }) => author?.userId ?? '') }));
  }, [dispatch, reviews, knownCustomers]);
  const rows = useMemo(() => {
    const names = new Map(found.map(({ id, name }) => [id, name]));
    return sortByDate(reviews).map((review) => {
      const userName = names.get(review.author?.userId ?? '');
      return userName ? { ...review, userName } : review;
    });
  }, [reviews, found]);
  return (
    <VirtualizedListImmutableMap
      immutableData={rows}
      renderItem={({ item, itemKey }) => renderRow(item, undefined, itemKey)}
      {...scrolling}
    />
  );
}

const drawReview: ReviewsListProps['renderRow'] = (review, _, reviewId) => (
  <ReviewRow reviewInfo={review} reviewId={reviewId} userName={review.userName} />
);

/** Reviews of one kind under their title, or that there are none. */
export const ReviewsTable = ({ type, reviews }: { type: ReviewType; reviews: Reviews }) => (
  <View style={styles.table}>
    <LocalizedText path={`reviews/${type}/allReviews`} role="heading" style={styles.heading} />
    {Object.keys(reviews).length === 0 ? (
      <LocalizedText path={`reviews/${type}/noReviews`} style={styles.nothing} />
    ) : (
      <View role="table">
        <ReviewsTableHeader reviewType={type} />
        <ReviewsList reviews={reviews} renderRow={drawReview} scrollEnabled={false} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  table: { gap: 16 },
  heading: { fontSize: 18, lineHeight: 24, color: colors.grey900, fontWeight: UI.fontWeights.bold },
  nothing: { fontSize: 14, lineHeight: 20, color: colors.grey800 },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey300,
  },
  title: { fontSize: 13, color: colors.grey800, fontWeight: UI.fontWeights.bold },
});
