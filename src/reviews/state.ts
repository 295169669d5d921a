import { action } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import { keepEqual } from '../helpers/keepEqual';
import type { RejectionReason, Review, Reviews } from './records';

interface OfReview {
  readonly reviewId: string;
}

interface ModeratedReview extends OfReview {
  /** As it was shown. */
  readonly reviewInfo: Review;
}

export const reviewsHaveChanged = action<{ reviews?: Reviews | null }>('REVIEWS_HAVE_CHANGED');
/** How the last change of an answer ended. */
export const handleErrorReviews = action<{ error?: boolean }>('EDITED_REVIEW_ERROR');
export const pendingReviewsHaveChanged = action<{ pendingReviews?: Reviews | null }>('PENDING_REVIEWS_HAVE_CHANGED');
export const rejectedReviewsHaveChanged = action<{ rejectedReviews?: Reviews | null }>('REJECTED_REVIEWS_HAVE_CHANGED');

/** Publishes a review, or answers one that is published. */
export const userValidatedReview = action<ModeratedReview & { reviewAnswer?: string | null }>('USER_VALIDATED_REVIEW');
export const userRejectedReview = action<
  ModeratedReview & { rejectionReason: RejectionReason; rejectionReasonEmail: string }
>('USER_REJECTED_REVIEW');
export const userEditedReview = action<OfReview & { userId?: string; reviewAnswer: string }>(
  'USER_EDITED_ANSWER_REVIEW',
);
export const reviewWasAnswered = action<OfReview & { reviewAnswer: string | null }>('REVIEW_WAS_ANSWERED');

interface PublishedReviews {
  /** Those that were loaded. */
  readonly data: Reviews;
  /** What was answered since: pages that were read before don't know it. */
  readonly answers: Readonly<Record<string, string | null>>;
  /** Absent while an answer is being changed. */
  readonly error?: boolean;
}

const withAnswers = (data: Reviews, answers: PublishedReviews['answers']): Reviews =>
  Object.fromEntries(
    Object.entries(data).map(([id, review]) => {
      const reviewAnswer = answers[id];
      return [id, reviewAnswer === undefined ? review : { ...review, reviewAnswer }];
    }),
  );

export const reviews = reducer<PublishedReviews>({ data: {}, answers: {}, error: false }, (slice) =>
  slice
    .on(reviewsHaveChanged, ({ error, answers: former }, { reviews }) => {
      const answers = reviews ? former : {};
      return { data: withAnswers(reviews ?? {}, answers), answers, error };
    })
    .on(reviewWasAnswered, (state, { reviewId, reviewAnswer }) => {
      const answers = { ...state.answers, [reviewId]: reviewAnswer };
      return { ...state, data: withAnswers(state.data, answers), answers };
    })
    .on(userEditedReview, ({ data, answers }) => ({ data, answers }))
    .on(handleErrorReviews, (state, { error = false }) => ({ ...state, error })),
);

export const pendingReviews = reducer<Reviews>({}, (slice) =>
  slice.on(pendingReviewsHaveChanged, (state, { pendingReviews }) => keepEqual(state, pendingReviews ?? {})),
);

export const rejectedReviews = reducer<Reviews>({}, (slice) =>
  slice.on(rejectedReviewsHaveChanged, (state, { rejectedReviews }) => keepEqual(state, rejectedReviews ?? {})),
);

export const getReviews = ({ reviews }: State): Reviews => reviews.data;
export const getErrorReviews = ({ reviews }: State): boolean | undefined => reviews.error;
export const getPendingReviews = ({ pendingReviews }: State): Reviews => pendingReviews;
export const getRejectedReviews = ({ rejectedReviews }: State): Reviews => rejectedReviews;
export const pendingReviewsCount = ({ pendingReviews }: State): number => Object.keys(pendingReviews).length;
