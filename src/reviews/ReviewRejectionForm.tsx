/*
 * Asks for one reason from a fixed list and rejects the review with it. Submitting checks the
 * reason first and the connection second, and only when both are there does it clean the pending
 * key, dispatch the rejection and close. Unlike the editor of answers, it doesn't wait for an
 * outcome.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { Checkbox } from '../components/Checkbox';
import { ErrorMessage } from '../components/messages/ErrorMessage';
import { isConnected } from '../core/globalUI/state';
import { CardText, ReviewCard, type ReviewDialogProps } from './ReviewCard';
import type { RejectionReason } from './records';
import { cleanPendingReviewKey } from './sideEffects';
import { userRejectedReview } from './state';

/** The reasons that are accepted, with those that the customer reads. */
export const REVIEW_REJECTION_REASONS = {
  illegal: 'illegal',
  spam: 'spam',
  unknownService: 'unknownServiceClient',
  commercial: 'commercial',
} as const satisfies Record<RejectionReason, string>;

/**
 * Object.keys returns plain strings; this narrows them so that they can be stored as a reason and
 * used to index the table.
 */
const isReason = (name: string): name is RejectionReason => name in REVIEW_REJECTION_REASONS;

export function ReviewRejectionForm({ reviewId, reviewInfo, dismiss }: ReviewDialogProps) {
  const dispatch = useDispatch();
  const connected = useSelector(isConnected);
  const [reason, setReason] = useState<RejectionReason>();
  // Holds one error at a time, and its value is also the last part of the translation key.
  const [error, setError] = useState<'noInternet' | 'noRejectionReason'>();

  const submit = () => {
    // With neither a reason nor a connection, the missing reason is what gets reported.
    if (!reason) return setError('noRejectionReason');
    if (!connected) return setError('noInternet');
    cleanPendingReviewKey({ reviewInfo, reviewId });
    // Both names are sent: for unknownService, the reason is unknownService and the one for the
    // email is unknownServiceClient.
    dispatch(
      userRejectedReview({
        reviewId,
        reviewInfo,
        rejectionReason: reason,
        rejectionReasonEmail: REVIEW_REJECTION_REASONS[reason],
      }),
    );
    dismiss();
  };
  return (
    <ReviewCard title="reviews/reviewsRefusal/title" dismiss={dismiss}>
      <CardText path="reviews/reviewsRefusalWarning" />
      <View role="radiogroup">
        {Object.keys(REVIEW_REJECTION_REASONS)
          .filter(isReason)
          .map((each) => (
            <Checkbox
              key={each}
              radio
              checked={each === reason}
              localizedLabel={`reviews/reviewsRefusal/reasons/${each}`}
              onPress={() => {
                setReason(each);
                // Choosing a reason clears either error; a missing connection is checked again on
                // the next submit.
                setError(undefined);
              }}
            />
          ))}
      </View>
      <ErrorMessage error={error} text={`reviews/errors/${error}`} />
      <Button text="reviews/reject" onPress={submit} />
    </ReviewCard>
  );
}
