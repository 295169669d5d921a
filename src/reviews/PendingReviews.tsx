import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { ReviewsTable } from './ReviewsTable';
import { getPendingReviews } from './state';

/** What customers have said of the salon and nobody has looked at yet. */
export const PendingReviews = () => (
  <ScrollView contentContainerStyle={styles.page}>
    <ReviewsTable type="pendingReviews" reviews={useSelector(getPendingReviews)} />
  </ScrollView>
);

const styles = StyleSheet.create({ page: { padding: 20 } });
