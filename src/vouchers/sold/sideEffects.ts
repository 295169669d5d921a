import { call, put, select, takeEvery, takeLatest } from 'typed-redux-saga';
import { answering } from '../../catalogue/answering';
import { currentBusinessId } from '../../core/globalUI/state';
import { attempt } from '../../core/guarded';
import { action } from '../../core/store/action';
import type { State } from '../../core/store/state';
import { PushToastAction } from '../../core/toasts/state';
import { getUserToken } from '../../data/accounts';
import { persist } from '../../data/database';
import { callLambda } from '../../data/functions';
import { copiesOf } from '../../pos/validation/consequences/cures';
import { updateEmailsExportList } from '../../reports/exportRequests';
import { userUpdatedEmittedCuresServices } from '../actions';
import { emittedCuresSelector } from '../cures';
import { emittedGiftVouchersSelector } from '../giftVouchers';
import {
  businessEmittedCuresExtendDate,
  businessEmittedGiftVouchersExtendDate,
  userRequestedGiftVoucherExport,
} from './actions';

/** The new end, on a whole second. What had none is counted from now. */
export const extendedBy = (expires: number | null | undefined, minutes: number, now = Date.now()): number =>
  Math.floor(((expires || now) + minutes * 60_000) / 1000) * 1000;

/** What becomes of the write to a buyer who has deleted the voucher. */
const buyerHasNoCopy = action('BUYER_HAS_NO_COPY_OF_GIFT_VOUCHER');

/** A buyer's copy is written by itself: one that is gone is refused, with all that is written beside it. */
function* extendVouchers({ payload }: ReturnType<typeof businessEmittedGiftVouchersExtendDate>) {
  const businessId = yield* select(currentBusinessId);
  const emitted = yield* select(emittedGiftVouchersSelector);
  const extended = payload.voucherIds.flatMap((id) => {
    const voucher = emitted.get(id);
    return voucher ? [{ id, voucher, expires: extendedBy(voucher.expires, payload.addMinutes) }] : [];
  });
  const ends = extended.map(({ id, expires }) => [
    `business_emitted_gift_vouchers/${businessId}/${id}/expires`,
    expires,
  ]);
  yield* call(persist, '/', Object.fromEntries(ends));
  for (const { voucher, expires } of extended) {
    const { userId, userBuyingKey: giftVoucherId } = voucher;
    if (!userId || !giftVoucherId) continue;
    yield* call(persist, `user_buyings/${userId}/${giftVoucherId}/expires`, expires, { whenLate: buyerHasNoCopy() });
    // The buyer's new document is the server's affair.
    callLambda('extendGiftVoucherPdf', { giftVoucherId, userId }).catch((error: unknown) =>
      console.warn('The document of a gift voucher could not be renewed.', error),
    );
  }
}

/** The addresses are remembered for the next time, also those that get nothing now. */
function* exportVouchers({ payload: { emails, format } }: ReturnType<typeof userRequestedGiftVoucherExport>) {
  try {
    yield* put(updateEmailsExportList({ emails: emails.map(({ email }) => email) }));
    const request = {
      userToken: yield* call(getUserToken),
      emails: emails.filter(({ selected }) => selected),
      businessId: yield* select(currentBusinessId),
      format,
    };
    yield* call(() => callLambda('exportGiftVoucher', request));
  } catch (error) {
    console.warn('The sold vouchers could not be exported.', error);
    yield* put(PushToastAction({ type: 'error', body: 'pos/accountingPeriod/exportFailed' }));
  }
}

const answer = answering((state: State) => state);
const noIds = () => 0;

/** Writes what people change of the vouchers and packages that customers hold. */
export function* soldItemsSideEffects(): Generator {
  yield* takeEvery(businessEmittedGiftVouchersExtendDate, (request) => attempt(extendVouchers, request));
  yield* takeLatest(userRequestedGiftVoucherExport, exportVouchers);
  yield* answer(
    businessEmittedCuresExtendDate,
    ({ cureIds, addMinutes }, state, { businessId }) =>
      Object.fromEntries(
        cureIds.flatMap((id) => {
          const cure = emittedCuresSelector(state).get(id);
          const expires = extendedBy(cure?.expires, addMinutes);
          return cure ? copiesOf(state, businessId, id, cure).map((path) => [`${path}/expires`, expires]) : [];
        }),
      ),
    noIds,
  );
  yield* answer(
    userUpdatedEmittedCuresServices,
    ({ cureId, servicesIds }, state, { businessId }) => {
      const services = Object.fromEntries(servicesIds.map((id) => [id, true]));
      const sold = [...emittedCuresSelector(state)].filter(([, { modelId }]) => modelId === cureId);
      return Object.fromEntries(
        sold.flatMap(([id, cure]) =>
          copiesOf(state, businessId, id, cure).map((path) => [`${path}/services`, services]),
        ),
      );
    },
    noIds,
  );
}
