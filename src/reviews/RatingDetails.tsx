import { Criterion, OutOfFive } from './Criterion';
import { ReviewCard, type ReviewDialogProps } from './ReviewCard';

/** How a customer has rated each side of a visit. */
export const RatingDetails = ({ reviewInfo, dismiss }: ReviewDialogProps) => (
  <ReviewCard header={<OutOfFive value={reviewInfo.reviewRating} />} dismiss={dismiss}>
    <Criterion name="welcomeRating" details={reviewInfo.ratingDetails} />
    <Criterion name="ambianceRating" details={reviewInfo.ratingDetails} />
    <Criterion name="hygieneRating" details={reviewInfo.ratingDetails} />
    <Criterion name="benefitRating" details={reviewInfo.ratingDetails} />
  </ReviewCard>
);
