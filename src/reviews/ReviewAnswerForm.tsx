/*
 * Shows the answer to a review, or lets it be changed, inside a ReviewCard. Saving goes through
 * the store: submit dispatches the edit and marks it as under way, and an effect then waits for
 * the outcome in getErrorReviews. The failure message is built once and serves both modes.
 */
import { useEffect, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { ErrorMessage } from '../components/messages/ErrorMessage';
import { Text } from '../components/Text';
import { isConnected } from '../core/globalUI/state';
import { AnswerBox } from './AnswerBox';
import { CardText, ReviewCard, type ReviewDialogProps } from './ReviewCard';
import { getErrorReviews, userEditedReview } from './state';

type ReviewAnswerFormProps = ReviewDialogProps & { action: 'view' | 'edit' };

/** The public answer to a review, to be read or changed. */
export function ReviewAnswerForm({ action, reviewInfo, ...dialog }: ReviewAnswerFormProps) {
  const hasFailed = useSelector(getErrorReviews);
  const failure = <ErrorMessage error={hasFailed} text="reviews/unknownError" />;
  if (action === 'edit') {
    return (
      <AnswerEditor reviewInfo={reviewInfo} {...dialog}>
        {failure}
      </AnswerEditor>
    );
  }
  return (
    <ReviewCard title="reviews/yourAnswer" dismiss={dialog.dismiss}>
      <Text>{reviewInfo.reviewAnswer}</Text>
      {failure}
    </ReviewCard>
  );
}

/** It closes when the answer was saved. */
function AnswerEditor({ reviewId, reviewInfo, dismiss, children }: ReviewDialogProps & { children: React.ReactNode }) {
  const dispatch = useDispatch();
  const connected = useSelector(isConnected);
  const hasFailed = useSelector(getErrorReviews);
  // Only the starting text: a later change of reviewInfo doesn't overwrite what has been typed.
  const [reviewAnswer, setReviewAnswer] = useState(reviewInfo.reviewAnswer ?? '');
  const [isSaving, setIsSaving] = useState(false);
  const [isRefused, setIsRefused] = useState(false);

  // While isSaving is set, undefined means that there is no outcome yet, false closes the dialog,
  // and true frees the button again with the typed text still in place.
  useEffect(() => {
    if (!isSaving || hasFailed === undefined) return;
    if (hasFailed) setIsSaving(false);
    else dismiss();
  }, [isSaving, hasFailed, dismiss]);

  const submit = () => {
    // Set on each try, so that a refusal from an earlier one disappears once the connection is
    // back.
    setIsRefused(!connected);
    if (!connected) return;
    dispatch(userEditedReview({ reviewId, userId: reviewInfo.author?.userId, reviewAnswer }));
    // Arms the effect above and disables the button, so that the same answer isn't sent twice
    // while the save is running.
    setIsSaving(true);
  };
  return (
    <ReviewCard title="reviews/aboutToEditAnswer" dismiss={dismiss}>
      <CardText path="reviews/answerVisible" />
      <AnswerBox value={reviewAnswer} onChangeText={setReviewAnswer} />
      <ErrorMessage error={isRefused} text="reviews/errors/noInternet" />
      {children}
      <Button text="reviews/editAnswer" disabled={isSaving} onPress={submit} />
    </ReviewCard>
  );
}
