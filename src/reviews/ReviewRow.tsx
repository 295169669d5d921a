import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../components/buttons/Link';
import { LocalizedText } from '../components/LocalizedText';
import { Text } from '../components/Text';
import { Touchable } from '../components/Touchable';
import { colors } from '../components/theme/colors';
import { UI } from '../components/theme/ui';
import type { AnyComponent } from '../core/globalUI/records';
import { isConnected } from '../core/globalUI/state';
import { openModal } from '../core/modals';
import { formatDate, parseDate } from '../helpers/dates';
import { useTranslate } from '../i18n/translation';
import { RatingDetails } from './RatingDetails';
import { RatingStars } from './RatingStars';
import { ReviewAnswerForm } from './ReviewAnswerForm';
import { openReviewDialog, ReviewOfflineNotice } from './ReviewCard';
import { ReviewRejectionForm } from './ReviewRejectionForm';
import { ReviewValidationForm } from './ReviewValidationForm';
import { RoundButton } from './RoundButton';
import { formatRating } from './rating';
import type { Review } from './records';
import { getPendingReviews, getRejectedReviews } from './state';
import { columns } from './tableColumns';

interface ReviewRowProps {
  reviewInfo: Review;
  reviewId: string;
  userName?: string;
}

/** The visit that a review is about, as the agenda opens it. */
function reviewedVisit(reviewId: string, { appointmentInfo }: Review) {
  const steps = Object.entries(appointmentInfo?.sequence ?? {});
  return {
    id: reviewId,
    sequence: reviewId.split(','),
    calendarId: steps[0]?.[1].calendars?.split(',').find(Boolean),
    appointment: Object.fromEntries(steps.map(([id, { calendars = '' }]) => [id, calendars])),
  };
}

export function ReviewRow({ reviewInfo, reviewId, userName }: ReviewRowProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const { ratedAt = '', reviewRating, index = 0 } = reviewInfo;
  const day = parseDate(ratedAt, 'isoSecond');
  const open = (dialog: AnyComponent) => dispatch(openReviewDialog(dialog, { reviewId, reviewInfo }));
  const openVisit = () =>
    dispatch(openModal('VeventForm', { initialVevent: reviewedVisit(reviewId, reviewInfo), readOnly: true }));
  return (
    <View role="row" testID="review" style={[styles.row, index % 2 === 1 && styles.oddRow]}>
      <View role="cell" style={columns.date}>
        <Text style={styles.text}>{day.isValid && formatDate(day, 'shortMonth')}</Text>
      </View>
      <View role="cell" style={columns.rating}>
        <Touchable
          aria-label={`${formatRating(reviewRating)}/5, ${translate('reviews/seeRatingDetails')}`}
          onPress={() => open(RatingDetails)}
          style={styles.rating}
        >
          <View style={styles.stars}>
            <Text style={styles.value}>{formatRating(reviewRating)}</Text>
            <RatingStars value={reviewRating} size={18} />
          </View>
          <LocalizedText path="reviews/seeRatingDetails" style={styles.link} />
        </Touchable>
      </View>
      <View role="cell" style={columns.client}>
        <Text style={styles.name}>{userName}</Text>
        <Text style={styles.text}>{reviewInfo.itemReviewed}</Text>
        <Link text="reviews/seeAppointment" onPress={openVisit} style={styles.action} textStyle={styles.link} />
      </View>
      <View role="cell" style={columns.comment}>
        {reviewInfo.reviewBody ? (
          <Text style={styles.text}>{reviewInfo.reviewBody}</Text>
        ) : (
          <LocalizedText path="reviews/noComment" style={styles.noComment} />
        )}
      </View>
      {reviewInfo.wasApproved !== 'rejected' && (
        <View role="cell" style={[columns.moderation, styles.moderation]}>
          <Moderation reviewId={reviewId} reviewInfo={reviewInfo} />
        </View>
      )}
    </View>
  );
}

function Moderation({ reviewId, reviewInfo }: Omit<ReviewRowProps, 'userName'>) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const connected = useSelector(isConnected);
  const isPending = useSelector(getPendingReviews)[reviewId] !== undefined;
  const isRejected = useSelector(getRejectedReviews)[reviewId] !== undefined;
  const open = (dialog: AnyComponent, action?: 'view' | 'edit') => () =>
    dispatch(openReviewDialog(dialog, { reviewId, reviewInfo, ...(action && { action }) }));
  const moderate = (dialog: AnyComponent) => open(connected ? dialog : ReviewOfflineNotice);

  if (reviewInfo.wasApproved === false) {
    return (
      <>
        <RoundButton icon="md-close" label={translate('reviews/reject')} onPress={moderate(ReviewRejectionForm)} />
        <RoundButton
          icon="md-checkmark"
          label={translate('reviews/validate')}
          color={colors.green600}
          onPress={moderate(ReviewValidationForm)}
        />
      </>
    );
  }
  const link = (text: string, onPress: () => void, color?: string) => (
    <Link
      text={text}
      onPress={onPress}
      style={[styles.action, styles.besideText]}
      textStyle={[styles.link, color ? { color } : null]}
    />
  );
  if (!reviewInfo.reviewAnswer) {
    return link('reviews/answerReviewShort', open(ReviewValidationForm), colors.green600);
  }
  return (
    <>
      {link('reviews/showAnswer', open(ReviewAnswerForm, 'view'))}
      {!isPending && !isRejected && link('reviews/editAnswer', open(ReviewAnswerForm, 'edit'))}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-start',
    gap: 16,
    padding: 16,
    backgroundColor: colors.white,
  },
  oddRow: { backgroundColor: colors.grey100 },
  text: { fontSize: 13, lineHeight: 18, color: colors.grey900 },
  name: { fontSize: 13, lineHeight: 18, color: colors.grey900, fontWeight: UI.fontWeights.bold },
  rating: { gap: 4, minHeight: 44 },
  stars: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  value: { fontSize: 15, color: colors.grey900, fontWeight: UI.fontWeights.bold },
  link: { fontSize: 13, lineHeight: 18, color: colors.grey800, textDecorationLine: 'underline' },
  noComment: { fontSize: 13, lineHeight: 18, fontStyle: 'italic', color: colors.grey700 },
  moderation: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
  action: {
    minHeight: 44,
    paddingHorizontal: 0,
    paddingVertical: 0,
    justifyContent: 'center',
    alignSelf: 'flex-start',
  },
  // Its text stands in line with that of the other cells.
  besideText: { top: -13 },
});
