/*
 * Shows published or rejected reviews page by page. PaginatedReviews subscribes to the node of its
 * type and passes what was read to ReviewsPage. Rejected reviews go straight to the table, whereas
 * published ones pass through the store, from which the table reads them back.
 */
import { DateTime } from 'luxon';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { Link } from '../components/buttons/Link';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import { colors } from '../components/theme/colors';
import { currentBusinessId } from '../core/globalUI/state';
import { PaginatedFirebaseSubscription } from '../data/PaginatedFirebaseSubscription';
import { GreyNote } from '../data/ServerAnswer';
import { formatDate } from '../helpers/dates';
import { ReviewsSummary } from './ReviewsSummary';
import { ReviewsTable } from './ReviewsTable';
import type { Review, Reviews } from './records';
import { getReviews, reviewsHaveChanged } from './state';

type ModeratedType = 'allReviews' | 'rejectedReviews';

const PAGE_SIZE = 4;

/**
 * The business id is appended to form the path, so each type has its own node with one child per
 * business.
 */
const NODES = { allReviews: 'business_reviews', rejectedReviews: 'business_rejected_reviews' } as const;

/** The published reviews, below what they say together. */
export const AllReviews = () => (
  <ScrollView contentContainerStyle={styles.page}>
    <ReviewsSummary />
    <PaginatedReviews type="allReviews" />
  </ScrollView>
);

export const RejectedReviews = () => (
  <ScrollView contentContainerStyle={styles.page}>
    <PaginatedReviews type="rejectedReviews" />
  </ScrollView>
);

/**
 * The upper bound is computed once per mount, so that renders don't move it. Opened at noon on the
 * 10th, the list takes in reviews dated up to noon on the 11th.
 */
function PaginatedReviews({ type }: { type: ModeratedType }) {
  const businessId = useSelector(currentBusinessId);
  // The clocks of other devices may be ahead.
  const [tomorrow] = useState(() => formatDate(DateTime.now().plus({ days: 1 }), 'isoSecond'));
  // An empty table appears only once reading has ended without data; before that, or after a
  // failure, it would wrongly say that there are no reviews. Pages already read stay in place
  // while more are loading or when that fails.
  return (
    <PaginatedFirebaseSubscription<Review>
      path={`${NODES[type]}/${businessId}`}
      sortingCriteria="ratedAt"
      pageSize={PAGE_SIZE}
      initialEndAt={tomorrow}
    >
      {({ data, hasMore, loadMore, isLoading, hasFailed, retry }) => (
        <>
          {data || !(isLoading || hasFailed) ? <ReviewsPage paginatedReviews={data ?? {}} type={type} /> : null}
          {isLoading && <ActivityIndicator discrete inline color={colors.green500} />}
          {hasFailed && (
            <View>
              <GreyNote text="reviews/errors/loadingFailed" />
              <Link text="ui/tryAgain" onPress={retry} />
            </View>
          )}
          {hasMore && !isLoading && !hasFailed && (
            <Button secondary text="reviews/seeMore" onPress={loadMore} style={styles.more} />
          )}
        </>
      )}
    </PaginatedFirebaseSubscription>
  );
}

function ReviewsPage({ paginatedReviews, type }: { paginatedReviews: Reviews; type: ModeratedType }) {
  return type === 'allReviews' ? (
    <PublishedReviews read={paginatedReviews} />
  ) : (
    <ReviewsTable type={type} reviews={paginatedReviews} />
  );
}

/** An answer given here shows at once, although its page is not read again. */
function PublishedReviews({ read }: { read: Reviews }) {
  const dispatch = useDispatch();
  // Runs again with each newly read page, so the store follows the subscription.
  useEffect(() => {
    dispatch(reviewsHaveChanged({ reviews: read }));
  }, [dispatch, read]);
  // Kept apart from the effect above because its cleanup must run on leaving only; joined with it,
  // the cleanup would also run before each new page.
  useEffect(() => () => void dispatch(reviewsHaveChanged()), [dispatch]);
  return <ReviewsTable type="allReviews" reviews={useSelector(getReviews)} />;
}

const styles = StyleSheet.create({
  page: { padding: 20, gap: 20 },
  more: { alignSelf: 'center' },
});
