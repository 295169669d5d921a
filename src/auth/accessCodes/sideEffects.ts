import { call, put, select, takeEvery, takeLatest } from 'typed-redux-saga';
import { attempt } from '../../core/guarded';
import { ROUTES } from '../../core/routeNames';
import { PushToastAction } from '../../core/toasts/state';
import { persist, pushMap, updateMap } from '../../data/database';
import { checkUserCanDoAction } from '../access';
import {
  askActionAccessCode,
  type EditedAccessCode,
  userCreateAccessCode,
  userDeleteAccessCode,
  userUpdateAccessCode,
} from './actions';
import { ADMIN_ACCESS_CODE_ID } from './records';
import { businessAccessCodesChildren } from './selectors';

const pathOf = (businessId: string): string => `business_access_codes/${businessId}`;

/** Older tablets read the rights for appointments beside those for all actions. */
const rightsOf = ({ allowedActions }: EditedAccessCode) => ({
  allowedActions,
  canDeleteVevent: allowedActions.canDeleteVevent === true,
  canUpdateVevent: allowedActions.canUpdateVevent === true,
});

/** In one write: a master code without its settings would guard what nobody chose. */
function writeMaster(edited: EditedAccessCode): Promise<void> {
  const settings = { restrictedRoutes: [...new Set([...edited.routes, ROUTES.ACCESS_CODES])], ...rightsOf(edited) };
  return updateMap(pathOf(edited.businessId), {
    posAdmin: edited.accessCode,
    ...Object.fromEntries(Object.entries(settings).map(([name, value]) => [`adminSettings/${name}`, value])),
  });
}

const childOf = (edited: EditedAccessCode) => ({
  accessCode: edited.accessCode,
  name: edited.name,
  hasTemporalAccess: edited.hasTemporalAccess,
  allowedPaths: edited.routes,
  ...rightsOf(edited),
});

const refusal = (title: string) => PushToastAction({ type: 'error', title, body: 'accessCode/notSaved' });

function* save({ payload }: ReturnType<typeof userCreateAccessCode> | ReturnType<typeof userUpdateAccessCode>) {
  const { accessCode, businessId, isMaster } = payload;
  const ownId = 'accessCodeId' in payload ? payload.accessCodeId : isMaster ? ADMIN_ACCESS_CODE_ID : undefined;
  const codes = yield* select(businessAccessCodesChildren);
  // Another tablet may have been faster while the form was open.
  const isTaken = Object.entries(codes).some(([id, code]) => id !== ownId && code.accessCode === accessCode);
  if (isTaken) yield* put(refusal('accessCode/formLabel/error/exist'));
  else if (isMaster) yield* call(writeMaster, payload);
  else if (ownId === undefined) yield* call(pushMap, `${pathOf(businessId)}/children`, childOf(payload));
  else if (codes[ownId]) yield* call(updateMap, `${pathOf(businessId)}/children/${ownId}`, childOf(payload));
  else yield* put(refusal('accessCode/gone'));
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
  yield* takeEvery([userCreateAccessCode, userUpdateAccessCode], (action) => attempt(save, action));
  yield* takeEvery(userDeleteAccessCode, (action) => attempt(remove, action));
  yield* takeLatest(askActionAccessCode, answer);
}
