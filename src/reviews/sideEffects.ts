import { call, put, select, takeEvery } from 'typed-redux-saga';
import { currentBusinessId } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { PushToastAction } from '../core/toasts/state';
import { currentCustomerId, customerSelector } from '../customers/state';
import { getUserToken } from '../data/accounts';
import { fetch, persist } from '../data/database';
import { callLambda } from '../data/functions';
import { ifPossible } from '../helpers/errors';
import { below } from '../helpers/records';
import type { Review } from './records';
import {
  getPendingReviews,
  getRejectedReviews,
  getReviews,
  handleErrorReviews,
  reviewWasAnswered,
  userEditedReview,
  userRejectedReview,
  userValidatedReview,
} from './state';

const moderatedElsewhere = PushToastAction({ type: 'info', title: 'reviews/errors/moderatedElsewhere' });
const moderationFailed = PushToastAction({ type: 'error', title: 'reviews/unknownError' });

const authorOf = (state: State, { author }: Review) =>
  currentCustomerId(state, { customerId: author?.userId }) ?? author?.userId ?? '';

/** The customer reads what became of a review beside the visit, as long as the visit is kept there. */
function* copyValues(reviewId: string, userId: string, decision: Readonly<Record<string, unknown>>) {
  const copy = `user_vevents/${userId}/${reviewId}`;
  const isThere = userId && (yield* call(() => ifPossible(fetch(copy))));
  return isThere ? below(`${copy}/review`, decision) : {};
}

/** Two tablets may moderate the same review: the server takes the first decision only. */
function* decide(values: object, onConfirmed?: () => void) {
  yield* call(persist, '/', values, { whenLate: moderatedElsewhere, onConfirmed });
}

/** An answer that the dialog didn't know stays, and shows in the list. */
function* isAnsweredElsewhere(published: string, reviewId: string, known: Review['reviewAnswer']) {
  const stored = yield* call(fetch<string>, `${published}/reviewAnswer`);
  if (!stored || stored === known) return false;
  yield* put(PushToastAction({ type: 'info', title: 'reviews/errors/answeredElsewhere' }));
  yield* put(reviewWasAnswered({ reviewId, reviewAnswer: stored }));
  return true;
}

const tellServer = (name: string, request: object) => () => {
  callLambda(name, request).catch((error: unknown) => console.warn(`${name} failed.`, error));
};

function* approve({ payload }: ReturnType<typeof userValidatedReview>) {
  const { reviewId, reviewInfo } = payload;
  const reviewAnswer = payload.reviewAnswer || null;
  const businessId = yield* select(currentBusinessId);
  const published = `business_reviews/${businessId}/${reviewId}`;
  const wasPublished = reviewInfo.wasApproved === true;
  const isPending = (yield* select(getPendingReviews))[reviewId] !== undefined;
  const isRejected = (yield* select(getRejectedReviews))[reviewId] !== undefined;
  if (!wasPublished && !isPending) {
    yield* put(moderatedElsewhere);
    return;
  }
  if (wasPublished && (yield* isAnsweredElsewhere(published, reviewId, reviewInfo.reviewAnswer))) return;
  const decision = { wasApproved: true, reviewAnswer };
  const userId = authorOf(yield* select(), reviewInfo);
  const values = {
    ...(wasPublished
      ? { [`${published}/reviewAnswer`]: reviewAnswer }
      : { [published]: { ...reviewInfo, ...decision }, [`business_pending_reviews/${businessId}/${reviewId}`]: null }),
    ...(isRejected && { [`business_rejected_reviews/${businessId}/${reviewId}/isBeingDeleted`]: true }),
    ...(yield* copyValues(reviewId, userId, decision)),
  };
  yield* decide(values, wasPublished ? undefined : tellServer('cacheBusinessOnAlgolia', { businessId }));
  if (wasPublished) yield* put(reviewWasAnswered({ reviewId, reviewAnswer }));
}

function* reject({ payload }: ReturnType<typeof userRejectedReview>) {
  const { reviewId, reviewInfo, rejectionReason, rejectionReasonEmail } = payload;
  const businessId = yield* select(currentBusinessId);
  if (!(yield* select(getPendingReviews))[reviewId]) {
    yield* put(moderatedElsewhere);
    return;
  }
  const decision = { wasApproved: 'rejected', rejectionReason, reviewAnswer: null };
  const userId = authorOf(yield* select(), reviewInfo);
  const email = (yield* select(customerSelector, { customerId: userId }))?.email;
  const request = {
    userInfo: { email },
    rejectionReason: rejectionReasonEmail,
    reviewInfo: { ...reviewInfo, rejectionReason },
    businessId,
    reviewId,
  };
  const values = {
    [`business_pending_reviews/${businessId}/${reviewId}`]: null,
    [`business_rejected_reviews/${businessId}/${reviewId}`]: { ...reviewInfo, ...decision, isContested: null },
    ...(yield* copyValues(reviewId, userId, decision)),
  };
  yield* decide(values, email ? tellServer('sendRejectedReviewEmail', request) : undefined);
}

function* editAnswer({ payload }: ReturnType<typeof userEditedReview>) {
  const { reviewId, userId } = payload;
  const reviewAnswer = payload.reviewAnswer || null;
  try {
    const businessId = yield* select(currentBusinessId);
    const published = `business_reviews/${businessId}/${reviewId}`;
    const known = (yield* select(getReviews))[reviewId]?.reviewAnswer;
    if (!(yield* isAnsweredElsewhere(published, reviewId, known))) {
      const author = authorOf(yield* select(), { author: { userId } });
      yield* call(persist, '/', {
        [`${published}/reviewAnswer`]: reviewAnswer,
        ...(yield* copyValues(reviewId, author, { reviewAnswer })),
      });
      yield* put(reviewWasAnswered({ reviewId, reviewAnswer }));
    }
    yield* put(handleErrorReviews({ error: false }));
  } catch (error) {
    console.warn('The answer to a review could not be changed.', error);
    yield* put(handleErrorReviews({ error: true }));
  }
}

/** Tells a failure: a review that was not moderated still waits in its list. */
const telling = <Request>(moderate: (request: Request) => Generator) =>
  function* (request: Request): Generator {
    try {
      yield* call(moderate, request);
    } catch (error) {
      console.warn('A review could not be moderated.', error);
      yield* put(moderationFailed);
    }
  };

/** Publishes, rejects and answers what customers say of the salon. */
export function* reviewsSideEffects(): Generator {
  yield* takeEvery(userValidatedReview, telling(approve));
  yield* takeEvery(userRejectedReview, telling(reject));
  yield* takeEvery(userEditedReview, editAnswer);
}

/** The customer's link to rate the visit has served its purpose. Moderation goes on without this. */
export async function cleanPendingReviewKey({ reviewInfo, reviewId }: { reviewInfo: Review; reviewId: string }) {
  const userId = reviewInfo.author?.userId;
  await ifPossible(
    (async () => {
      const pendingReviewKey = userId && (await fetch(`user_vevents/${userId}/${reviewId}/key`));
      if (pendingReviewKey) {
        await callLambda('cleanPendingReviewKey', { userToken: await getUserToken(), pendingReviewKey });
      }
    })(),
  );
}
