import { put, type SagaGenerator, takeEvery } from 'typed-redux-saga';
import { updatedSkipWaitingList, userUpdatedCovidMessage } from '../../core/business/actions';
import { saveBusinessFields } from '../../core/business/saving';
import { PushToastAction } from '../../core/toasts/state';
import {
  emailsNotificationsToggle,
  eshopProductsBlacklisted,
  eshopToggle,
  userUpdatedPicture,
  userUpdatedPictures,
} from './actions';

function* saveWaitingList({ payload: { status } }: ReturnType<typeof updatedSkipWaitingList>): SagaGenerator<void> {
  if (!(yield* saveBusinessFields({ 'settings/skipWaitingList': status }))) return;
  const title = 'waitingList/toast/settings/title';
  const body = `waitingList/toast/${status ? 'deactivated' : 'activated'}/text`;
  yield* put(PushToastAction({ type: 'success', title, body }));
}

/** Leaves alone what else is stored of the picture. */
function savePicture({ payload }: ReturnType<typeof userUpdatedPicture>) {
  const { pictureIndex, transformationId, transformation = {}, allTransformation = {} } = payload;
  const thumbs = `pictures/${pictureIndex}/thumbs`;
  const isMain = transformationId === 'd_main';
  const [place, changes] = isMain ? [thumbs, allTransformation] : [`${thumbs}/${transformationId}`, transformation];
  return saveBusinessFields(
    Object.fromEntries(Object.entries(changes).map(([name, value]) => [`${place}/${name}`, value])),
  );
}

/** What customers see of the salon and can do online. */
export function* presenceSideEffects(): Generator {
  yield* takeEvery(userUpdatedCovidMessage, ({ payload: { covidMessage } }) => saveBusinessFields({ covidMessage }));
  yield* takeEvery(updatedSkipWaitingList, saveWaitingList);
  yield* takeEvery(emailsNotificationsToggle, ({ payload: { toggle } }) =>
    saveBusinessFields({ 'settings/notification/skipMailAfterVeventCreation': toggle }),
  );
  yield* takeEvery(userUpdatedPictures, ({ payload: { pictures } }) =>
    saveBusinessFields({ pictures: { ...pictures } }),
  );
  yield* takeEvery(userUpdatedPicture, savePicture);
  yield* takeEvery(eshopToggle, ({ payload: { toggle } }) => saveBusinessFields({ 'settings/eshop': toggle }));
  yield* takeEvery(eshopProductsBlacklisted, ({ payload: { businessId, productIds } }) =>
    saveBusinessFields({}, { [`eshop_products/${businessId}`]: { ...productIds } }),
  );
}
