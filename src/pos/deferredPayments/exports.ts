import { call, put, select, takeLatest } from 'typed-redux-saga';
import { currentBusinessId } from '../../core/globalUI/state';
import { action } from '../../core/store/action';
import { PushToastAction } from '../../core/toasts/state';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { getLocale } from '../../i18n/locale';

export const userRequestedDeferredPaymentsExport = action<{
  emails: readonly { readonly email: string; readonly selected: boolean }[];
  format: 'xls' | 'csv';
}>('USER_REQUESTED_DEFERRED_PAYMENTS_EXPORT');

function* exportDeferredPayments({ payload }: ReturnType<typeof userRequestedDeferredPaymentsExport>) {
  try {
    const businessId = yield* select(currentBusinessId);
    const language = (yield* select(getLocale))?.slice(0, 2);
    const firebaseToken = yield* call(getAuthToken);
    yield* call(callLambda, 'exportDeferredPayments', { ...payload, firebaseToken, businessId, language });
  } catch (error) {
    console.warn('The instalments could not be exported.', error);
    yield* put(PushToastAction({ type: 'error', body: 'pos/accountingPeriod/exportFailed' }));
  }
}

/** Lists that are sent as tables. */
export function* listExportsSideEffects(): Generator {
  yield* takeLatest(userRequestedDeferredPaymentsExport, exportDeferredPayments);
}
