/*
 * Writes the access codes that are created, changed or deleted in the forms to the database, and
 * answers whether an action may be done. Creating and updating share `save`, which first compares
 * the form with the codes in the store and refuses with a toast; `masterOf` and `childOf` then
 * give the fields their stored shape.
 */
import { call, put, select, takeEvery, takeLatest } from 'typed-redux-saga';
import { attempt } from '../../core/guarded';
import { ROUTES } from '../../core/routeNames';
import { PushToastAction } from '../../core/toasts/state';
import { persist, pushId, updateMap } from '../../data/database';
import { below } from '../../helpers/records';
import { checkUserCanDoAction } from '../access';
import {
  askActionAccessCode,
  type EditedAccessCode,
  userCreateAccessCode,
  userDeleteAccessCode,
  userUpdateAccessCode,
} from './actions';
import { ADMIN_ACCESS_CODE_ID, type AllowedActions } from './records';
import { businessAccessCodesChildren } from './selectors';

const pathOf = (businessId: string): string => `business_access_codes/${businessId}`;

/** Each right has a place of its own, since colleagues may change others. */
const rightsOf = (allowedActions: AllowedActions = {}) => {
  // Older tablets read the rights for appointments beside those for all actions.
  const { canDeleteVevent, canUpdateVevent } = allowedActions;
  // Compared with undefined because a right that is taken away is false and has to be written too.
  return {
    ...below('allowedActions', allowedActions),
    ...(canDeleteVevent !== undefined && { canDeleteVevent }),
    ...(canUpdateVevent !== undefined && { canUpdateVevent }),
  };
};

type Changes = Partial<Omit<EditedAccessCode, 'businessId' | 'isMaster'>>;

/**
 * Fields that the form left out are not written, so settings can change without the digits.
 * Whenever routes are given, the access-code screen is added to them; the set keeps it from
 * standing there twice.
 */
const masterOf = ({ accessCode, routes, allowedActions }: Changes) => ({
  ...(accessCode && { posAdmin: accessCode }),
  ...below('adminSettings', {
    ...(routes && { restrictedRoutes: [...new Set([...routes, ROUTES.ACCESS_CODES])] }),
    ...rightsOf(allowedActions),
  }),
});

const childOf = ({ routes, allowedActions, ...code }: Changes) => ({
  ...code,
  ...(routes && { allowedPaths: routes }),
  ...rightsOf(allowedActions),
});

const refusal = (title: string) => PushToastAction({ type: 'error', title, body: 'accessCode/notSaved' });

/** In one write: a master code without its settings would guard what nobody chose. */
function* save(businessId: string, code: Changes, isMaster: boolean, accessCodeId?: string) {
  // The code's own id, so that saving it with unchanged digits is no clash. A new child code has
  // none yet and is compared with all others.
  const ownId = accessCodeId ?? (isMaster ? ADMIN_ACCESS_CODE_ID : undefined);
  const codes = yield* select(businessAccessCodesChildren);
  // Another tablet may have been faster while the form was open.
  const isTaken = Object.entries(codes).some(([id, { accessCode }]) => id !== ownId && accessCode === code.accessCode);
  if (isTaken) return yield* put(refusal('accessCode/formLabel/error/exist'));
  // Writing to a code that was deleted meanwhile would bring part of it back.
  if (accessCodeId && !codes[accessCodeId]) return yield* put(refusal('accessCode/gone'));
  if (isMaster) return yield* call(updateMap, pathOf(businessId), masterOf(code));
  const children = `${pathOf(businessId)}/children`;
  // An id is requested only for a new child code.
  yield* call(updateMap, `${children}/${ownId ?? (yield* call(pushId, children))}`, childOf(code));
}

/** Without the master code a salon has no codes: all go with it. */
function* remove({ payload: { businessId, accessCodeId, isMaster } }: ReturnType<typeof userDeleteAccessCode>) {
  yield* call(persist, isMaster ? pathOf(businessId) : `${pathOf(businessId)}/children/${accessCodeId}`, null);
}

function* answer({ payload: { action, callBackAfter } }: ReturnType<typeof askActionAccessCode>) {
  const isAllowed = yield* call(checkUserCanDoAction, action);
  callBackAfter?.(isAllowed);
}

export function* accessCodesSideEffects() {
  yield* takeEvery(userCreateAccessCode, ({ payload: { businessId, isMaster, ...code } }) =>
    attempt(save, businessId, code, isMaster),
  );
  yield* takeEvery(userUpdateAccessCode, ({ payload: { businessId, isMaster, accessCodeId, ...code } }) =>
    attempt(save, businessId, code, isMaster, accessCodeId),
  );
  yield* takeEvery(userDeleteAccessCode, (action) => attempt(remove, action));
  // A newer question cancels one that is still being answered, and the callback of the older one
  // is then not called. Saves and deletions run side by side instead.
  yield* takeLatest(askActionAccessCode, answer);
}
