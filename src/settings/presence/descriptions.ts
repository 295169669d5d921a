import { call, put, select, takeLatest } from 'typed-redux-saga';
import {
  getPendingDescriptionRequest,
  setPendingDescriptionRequest,
  setPendingDescriptionRequestLoading,
  userModifiedBusinessDescription,
  userResquestDescriptionValidation,
} from '../../core/business/actions';
import { currentBusiness } from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { callLambda } from '../../data/functions';

/** What a salon writes about itself is read by moderators before its page shows it. */
function* submitDescription({ payload }: ReturnType<typeof userResquestDescriptionValidation>) {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  const { description } = payload;
  const zohoId = (yield* select(currentBusiness))?.zoho?.id;
  yield* put(setPendingDescriptionRequestLoading({ businessId, isLoading: true }));
  try {
    yield* call(() => callLambda('createBusinessDescriptionRequest', { businessId, zohoId, description }));
    yield* put(userModifiedBusinessDescription({}));
    yield* put(setPendingDescriptionRequest({ businessId, pendingDescriptionRequest: description }));
  } catch (error) {
    console.warn('The description could not be submitted.', error);
    yield* put(PushToastAction({ type: 'error', title: 'ui/notSaved' }));
  } finally {
    yield* put(setPendingDescriptionRequestLoading({ businessId, isLoading: false }));
  }
}

function* loadPendingDescription() {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  yield* put(setPendingDescriptionRequestLoading({ businessId, isLoading: true }));
  try {
    const request = () => callLambda<{ description?: string }>('getBusinessDescriptionRequest', { businessId });
    const { description } = yield* call(request);
    yield* put(setPendingDescriptionRequest({ businessId, pendingDescriptionRequest: description }));
  } catch (error) {
    console.warn('It is not known whether a description waits for moderation.', error);
  } finally {
    yield* put(setPendingDescriptionRequestLoading({ businessId, isLoading: false }));
  }
}

export function* descriptionsSideEffects(): Generator {
  yield* takeLatest(userResquestDescriptionValidation, submitDescription);
  yield* takeLatest(getPendingDescriptionRequest, loadPendingDescription);
}
