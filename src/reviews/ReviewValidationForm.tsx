import { useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { ErrorMessage } from '../components/messages/ErrorMessage';
import { isConnected } from '../core/globalUI/state';
import { AnswerBox } from './AnswerBox';
import { CardText, ReviewCard, type ReviewDialogProps } from './ReviewCard';
import { cleanPendingReviewKey } from './sideEffects';
import { userValidatedReview } from './state';

/** Publishes a review, with an answer or without; or answers one that is published. */
export function ReviewValidationForm({ reviewId, reviewInfo, dismiss }: ReviewDialogProps) {
  const dispatch = useDispatch();
  const connected = useSelector(isConnected);
  const [reviewAnswer, setReviewAnswer] = useState(reviewInfo.reviewAnswer);
  const [error, setError] = useState<'noInternet' | 'noAnswer'>();
  const isPublished = reviewInfo.wasApproved === true;

  const submit = () => {
    if (!connected) return setError('noInternet');
    if (isPublished && !reviewAnswer) return setError('noAnswer');
    cleanPendingReviewKey({ reviewInfo, reviewId });
    dispatch(userValidatedReview({ reviewId, reviewInfo, reviewAnswer }));
    dismiss();
  };
  return (
    <ReviewCard title={isPublished ? 'reviews/aboutToAnswer' : 'reviews/aboutToValidate'} dismiss={dismiss}>
      {!isPublished && <CardText path="reviews/answerReview" />}
      <CardText path="reviews/answerVisible" />
      <AnswerBox
        value={reviewAnswer ?? ''}
        onChangeText={(text) => {
          setReviewAnswer(text);
          if (text) setError(undefined);
        }}
      />
      <ErrorMessage error={error} text={`reviews/errors/${error}`} />
      <Button text={isPublished ? 'reviews/sendAnswer' : 'reviews/validate'} onPress={submit} />
    </ReviewCard>
  );
}
