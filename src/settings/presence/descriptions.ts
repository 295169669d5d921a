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
import { getUserToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';

/** What a salon writes about itself is read by moderators before its page shows it. */
function* submitDescription({ payload }: ReturnType<typeof userResquestDescriptionValidation>) {
  const businessId = yield* select(currentBusinessId);
  if (!businessId) return;
  const { description } = payload;
  const zohoId = (yield* select(currentBusiness))?.zoho?.id;
  yield* put(setPendingDescriptionRequestLoading({ businessId, isLoading: true }));
  try {
    const request = { userToken: yield* call(getUserToken), businessId, zohoId, description };
    yield* call(() => callLambda('createBusinessDescriptionRequest', request));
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
    const request = { userToken: yield* call(getUserToken), businessId };
    const { description } = yield* call(
      callLambda<{ description?: string | null }>,
      'getBusinessDescriptionRequest',
      request,
    );
    yield* put(setPendingDescriptionRequest({ businessId, pendingDescriptionRequest: description ?? undefined }));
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
