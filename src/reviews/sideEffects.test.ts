import { Map } from 'immutable';
import { beforeEach, expect, it, vi } from 'vitest';
import { businessHasLoaded } from '../core/business/actions';
import { currentBusinessChanged } from '../core/globalUI/state';
import { PushToastAction } from '../core/toasts/state';
import type { Customer } from '../customers/records';
import { businessCustomersHaveLoaded } from '../customers/state';
import { fetch, persist, type WriteOptions } from '../data/database';
import { callLambda } from '../data/functions';
import { startStore } from '../shell/store.fake';
import type { Review } from './records';
import { reviewsSideEffects } from './sideEffects';
import {
  getErrorReviews,
  getReviews,
  pendingReviewsHaveChanged,
  rejectedReviewsHaveChanged,
  reviewsHaveChanged,
  userEditedReview,
  userRejectedReview,
  userValidatedReview,
} from './state';

vi.mock('../core/environment', () => ({ env: {} }));
vi.mock('../data/accounts', () => ({ getUserToken: vi.fn() }));
vi.mock('../data/functions', () => ({ callLambda: vi.fn(async () => ({})) }));
vi.mock('../data/database', () => ({
  fetch: vi.fn(),
  persist: vi.fn(async (_path: string, _values: object, options?: WriteOptions) => options?.onConfirmed?.()),
}));

let storedAnswer: string | null;
beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  storedAnswer = null;
  vi.mocked(fetch).mockImplementation(async (path) =>
    path.endsWith('/reviewAnswer') ? storedAnswer : { businessId: 'salon' },
  );
});

const reviewId = 'step1,step2';
const reviewInfo: Review = { author: { userId: 'annie' }, reviewRating: 4, wasApproved: false, userName: 'Anna' };
const copy = `user_vevents/anna/${reviewId}/review`;

/** Annie was merged into Anna since. */
function start(pendingReviews: Record<string, Review> = { [reviewId]: reviewInfo }) {
  const store = startStore(reviewsSideEffects);
  const anna: Customer = { name: 'Anna', email: 'anna@example.org', formerIds: { annie: true } };
  store.dispatch(currentBusinessChanged({ businessId: 'salon' }));
  store.dispatch(businessHasLoaded({ id: 'salon', business: {} }));
  store.dispatch(businessCustomersHaveLoaded({ businessId: 'salon', customers: Map({ anna }) }));
  store.dispatch(pendingReviewsHaveChanged({ pendingReviews }));
  return store;
}

const written = async () => {
  await vi.waitFor(() => expect(persist).toHaveBeenCalled());
  return vi.mocked(persist).mock.calls[0]?.[1];
};

it('publishes a review in one write, and has the rating worked out anew', async () => {
  const { dispatch } = start();
  dispatch(rejectedReviewsHaveChanged({ rejectedReviews: { [reviewId]: reviewInfo } }));
  dispatch(userValidatedReview({ reviewId, reviewInfo, reviewAnswer: 'Merci !' }));
  const decision = { wasApproved: true, reviewAnswer: 'Merci !' };
  expect(await written()).toEqual({
    [`business_pending_reviews/salon/${reviewId}`]: null,
    [`business_reviews/salon/${reviewId}`]: { ...reviewInfo, ...decision },
    [`business_rejected_reviews/salon/${reviewId}/isBeingDeleted`]: true,
    [`${copy}/wasApproved`]: true,
    [`${copy}/reviewAnswer`]: 'Merci !',
  });
  expect(callLambda).toHaveBeenCalledWith('cacheBusinessOnAlgolia', { businessId: 'salon' });
});

it('rejects a review in one write, and has the customer told why', async () => {
  vi.mocked(fetch).mockResolvedValue(null);
  const { dispatch } = start();
  const reasons = { rejectionReason: 'unknownService', rejectionReasonEmail: 'unknownServiceClient' } as const;
  dispatch(userRejectedReview({ reviewId, reviewInfo, ...reasons }));
  expect(await written()).toEqual({
    [`business_pending_reviews/salon/${reviewId}`]: null,
    [`business_rejected_reviews/salon/${reviewId}`]: {
      ...{ ...reviewInfo, wasApproved: 'rejected', rejectionReason: 'unknownService' },
      ...{ reviewAnswer: null, isContested: null },
    },
  });
  const mail = { businessId: 'salon', reviewId, rejectionReason: 'unknownServiceClient' };
  expect(callLambda).toHaveBeenCalledWith('sendRejectedReviewEmail', expect.objectContaining(mail));
});

it('writes nothing when a colleague was faster, and says so', async () => {
  const { dispatch, passed } = start({});
  dispatch(userValidatedReview({ reviewId, reviewInfo }));
  dispatch(userRejectedReview({ reviewId, reviewInfo, rejectionReason: 'spam', rejectionReasonEmail: 'spam' }));
  await new Promise((resolve) => setTimeout(resolve));
  expect(persist).not.toHaveBeenCalled();
  const told = PushToastAction({ type: 'info', title: 'reviews/errors/moderatedElsewhere' });
  expect(passed.filter(({ type }) => type === told.type)).toEqual([told, told]);
});

it('leaves an answer that a colleague has given meanwhile, shows it and says so', async () => {
  const { dispatch, getState } = start();
  const published = { ...reviewInfo, wasApproved: true };
  dispatch(reviewsHaveChanged({ reviews: { [reviewId]: published } }));
  const told = () => getState().toasts.map(({ title }) => title);
  const answer = () => getReviews(getState())[reviewId]?.reviewAnswer;
  storedAnswer = 'Merci !';
  dispatch(userValidatedReview({ reviewId, reviewInfo: published, reviewAnswer: 'Bonjour' }));
  await vi.waitFor(() => expect(answer()).toBe('Merci !'));
  storedAnswer = 'Merci Anna !';
  dispatch(userEditedReview({ reviewId, userId: 'annie', reviewAnswer: 'Merci' }));
  await vi.waitFor(() => expect(answer()).toBe('Merci Anna !'));
  expect(told()).toContain('reviews/errors/answeredElsewhere');
  expect(persist).not.toHaveBeenCalled();
  // Whoever has read it may change it.
  dispatch(userEditedReview({ reviewId, userId: 'annie', reviewAnswer: 'Merci' }));
  expect(await written()).toMatchObject({ [`business_reviews/salon/${reviewId}/reviewAnswer`]: 'Merci' });
});

it('keeps a new answer when more reviews are loaded, and tells when it was not saved', async () => {
  const { dispatch, getState } = start();
  const published = { ...reviewInfo, wasApproved: true, reviewAnswer: 'Merci' };
  const answer = () => getReviews(getState())[reviewId]?.reviewAnswer;
  dispatch(reviewsHaveChanged({ reviews: { [reviewId]: published } }));
  dispatch(userEditedReview({ reviewId, userId: 'annie', reviewAnswer: 'Merci Anna' }));
  expect(getErrorReviews(getState())).toBeUndefined();
  expect(await written()).toEqual({
    [`business_reviews/salon/${reviewId}/reviewAnswer`]: 'Merci Anna',
    [`${copy}/reviewAnswer`]: 'Merci Anna',
  });
  await vi.waitFor(() => expect(getErrorReviews(getState())).toBe(false));
  dispatch(reviewsHaveChanged({ reviews: { [reviewId]: published, other: {} } }));
  expect(answer()).toBe('Merci Anna');

  vi.mocked(persist).mockRejectedValueOnce(new Error('full'));
  dispatch(userEditedReview({ reviewId, userId: 'annie', reviewAnswer: 'Trop tard' }));
  await vi.waitFor(() => expect(getErrorReviews(getState())).toBe(true));
  expect(answer()).toBe('Merci Anna');
});
