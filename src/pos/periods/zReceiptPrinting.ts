import { Map } from 'immutable';
import { call, put, select, takeEvery } from 'typed-redux-saga';
import { businessAllCustomPaymentMethods, businessPaymentMethods } from '../../catalogue/paymentMethods/state';
import { businessAllCalendarsTree } from '../../core/business/calendars';
import { currentBusiness, currentBusinessCountryCode } from '../../core/business/selectors';
import { PushToastAction } from '../../core/toasts/state';
import { customersSelector } from '../../customers/state';
import { fetchCustomers } from '../../data/database';
import { translate } from '../../i18n/translation';
import { businessAllDiscounts } from '../../vouchers/discounts';
import { getZReceiptPrinted } from '../printer/bridge';
import { userRequestedZReceipt } from './actions';
import { refreshPeriod } from './openPeriods';
import { periodSelector } from './periodSelector';
import type { PosPeriod } from './records';
import {
  deferredPaymentsAmountPaidInCashDuringPOSPeriod,
  posPeriodPaymentsSelector,
  posPeriodRevenuesSelector,
} from './tableSelectors';
import { zReceipt } from './zReceipt';

const selectRevenues = posPeriodRevenuesSelector();
const selectPayments = posPeriodPaymentsSelector();
const selectCashInstalments = deferredPaymentsAmountPaidInCashDuringPOSPeriod();

/** Without a connection, those that the tablet knows are counted. */
function* countNewCustomers(businessId: string, { createdAt = 0, closedAt }: PosPeriod) {
  const end = closedAt ?? Date.now();
  try {
    const found = yield* call(fetchCustomers, businessId, String(createdAt), String(end));
    return Object.keys(found).length;
  } catch (error) {
    console.warn('New customers are counted on the tablet.', error);
    const known = (yield* select(customersSelector)) ?? Map();
    return known.count((customer) => (customer.createdAt ?? 0) >= createdAt && (customer.createdAt ?? 0) <= end);
  }
}

function* printZReceipt(businessId: string, periodId: string) {
  yield* call(refreshPeriod, businessId, periodId);
  const state = yield* select();
  const period = periodSelector(state, { periodId });
  if (!period) return;
  const staff = businessAllCalendarsTree(state).find(({ system }) => system === 'people')?.children;
  const { title, sections } = zReceipt(
    {
      periodId,
      period,
      revenues: selectRevenues(state, { periodId }),
      paid: selectPayments(state, { periodId }).footer.amounts,
      methods: businessPaymentMethods(state),
      customMethods: businessAllCustomPaymentMethods(state),
      staff: staff ?? Map(),
      discounts: businessAllDiscounts(state),
      cashInstalments: selectCashInstalments(state, { periodId }),
      newCustomers: yield* countNewCustomers(businessId, period),
      isGerman: currentBusinessCountryCode(state) === 'DE',
      business: currentBusiness(state) ?? {},
    },
    translate,
  );
  yield* call(getZReceiptPrinted, title, sections);
}

export function* zReceiptSideEffects({ businessId }: { businessId: string }): Generator {
  yield* takeEvery(userRequestedZReceipt, function* ({ payload: { periodId } }) {
    try {
      yield* call(printZReceipt, businessId, periodId);
    } catch (error) {
      console.warn('The summary of a period could not be printed.', error);
      yield* put(PushToastAction({ type: 'error', title: 'pos/zReceipt/failed' }));
    }
  });
}
