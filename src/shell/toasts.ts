import { all, call, put, takeLatest } from 'typed-redux-saga';
import {
  deleteFreePrePayedVevent,
  nullCancelRateVeventRefunded,
  nullNoShowRateVeventRefunded,
} from '../calendar/actions';
import { userModifiedBusinessDescription } from '../core/business/actions';
import type { ActionCreator } from '../core/store/action';
import { config, PushToastAction, type Toast } from '../core/toasts/state';
import {
  allServicesOnlinePayment,
  noServicesOnlinePayment,
  servicesOnlinePaymentSettingsSet,
} from '../onlinePayment/settings/actions';
import { planWasMarkedAsUnpaid, userPayDeadlineEvent } from '../pos/deferredPayments/actions';

/** Answers a feature's action with the toast that is made from its payload, if any. */
const tells = <Payload>(
  creator: ActionCreator<never, Payload>,
  toastOf: (payload: Payload) => Partial<Toast> | undefined,
) =>
  function* () {
    yield* takeLatest(creator.type, function* ({ payload }: { type: string; payload: Payload }) {
      const toast = toastOf(payload);
      if (toast) yield* put(PushToastAction(toast));
    });
  };

/** What the application tells by a toast, one line a feature. */
const TOLD = [
  tells(userModifiedBusinessDescription, () => ({
    id: Date.now(),
    type: 'success',
    title: 'businessDescription/success/toast/title',
    body: 'businessDescription/success/toast/text',
    duration: config.duration,
  })),
  tells(userPayDeadlineEvent, () => ({
    type: 'success',
    title: 'toasts/deferredPaymentTitle/paid',
    body: 'toasts/deferredPaymentBody/paid',
  })),
  tells(deleteFreePrePayedVevent, () => ({
    type: 'success',
    title: 'toasts/appointmentDeletedTitle',
    body: 'toasts/prePayedAppointmentDeletedBody',
  })),
  tells(nullCancelRateVeventRefunded, () => ({
    type: 'success',
    title: 'toasts/appointmentDeletedTitle',
    body: 'toasts/nullCancelRateAppointmentBody',
  })),
  tells(nullNoShowRateVeventRefunded, () => ({
    type: 'success',
    title: 'toasts/nullNoShowRateAppointmentTitle',
    body: 'toasts/nullNoShowRateAppointmentBody',
  })),
  tells(planWasMarkedAsUnpaid, () => ({
    type: 'success',
    title: 'toasts/deferredPaymentTitle/unpaid',
    body: 'toasts/deferredPaymentBody/unpaid',
  })),
  tells(allServicesOnlinePayment, () => ({
    type: 'success',
    title: 'onlinePayment/dashboard/toaster/onSuccess/title',
    body: 'onlinePayment/dashboard/toaster/onSuccess/allText',
  })),
  tells(noServicesOnlinePayment, () => ({
    type: 'success',
    title: 'common/warning',
    body: 'onlinePayment/dashboard/warning/noPrestation/text',
  })),
  tells(servicesOnlinePaymentSettingsSet, ({ quantity }) => ({
    type: 'success',
    title: 'onlinePayment/dashboard/toaster/settingsOn/title',
    body: 'onlinePayment/dashboard/toaster/settingsOn/text',
    bodyArgs: { count: quantity },
  })),
];

export function* toastsSideEffects() {
  yield* all(TOLD.map((row) => call(row)));
}
