import { createSelector } from '@reduxjs/toolkit';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { veventsSelector } from '../../calendar/state';
import { businessCalendarTypes } from '../../core/business/calendars';
import { businessRequireSeller } from '../../core/business/selectors';
import { currentPromptHasChanged, currentTimeSelector, routeHasChanged } from '../../core/globalUI/state';
import type { ModalScreens } from '../../core/modalScreens';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import {
  birthdayIsMandatoryByAdmin,
  businessIsBirthdayMandatory,
  businessMoreClientInfo,
} from '../../customers/fieldSettings';
import { parseDate } from '../../helpers/dates';
import { pendingPaymentNotice } from '../deferredPayments/pendingPaymentNotice';
import { hasPendingDeferredPayments } from '../deferredPayments/state';
import {
  receiptWasRemovedFromStack,
  userAddedDiscountsToReceipt,
  userAddedProductToReceipt,
  userCameBackToTill,
  userLeftTill,
  userQueuedCurrentReceipt,
} from '../sale/actions';
import {
  currentReceipt,
  currentReceiptCustomer,
  currentReceiptLines,
  currentReceiptTotalPrice,
  currentReceiptTotalPriceBeforeDiscount,
  currentReceiptUsableRewards,
  currentReceiptUsedRewards,
  currentReceiptVisits,
  hasCardPayment,
  orderInHand,
  selectCurrentReceiptCustomerIdSelector,
} from '../sale/selectors';
import { wayBack } from '../visits/replaced';
import { POSPayment } from './paymentScreen';
import { forgottenRewardsPrompt, rewardDiscounts } from './rewards';
import {
  awaitsChoice,
  errorRemains,
  type SaleError,
  type SaleRules,
  saleError,
  sellsSomething,
  visitCanBeCashed,
} from './saleChecks';
import { isShort, stockAlert } from './stockAlerts';
import { useScansForSale } from './useScansForSale';

export type SaleScreenProps = ModalScreens['POSCurrentSale'] & { readonly dismiss?: () => void };

const saleRules = createSelector(
  [
    businessRequireSeller,
    businessMoreClientInfo,
    (state: State) => businessIsBirthdayMandatory(state) || birthdayIsMandatoryByAdmin(state),
    businessCalendarTypes,
  ],
  (requiresSeller, collectsClientInfo, birthdayIsMandatory, calendarTypes): SaleRules => ({
    requiresSeller: Boolean(requiresSeller),
    collectsClientInfo,
    birthdayIsMandatory,
    calendarTypes,
  }),
);

const saleAtTill = (state: State) => ({
  lines: currentReceiptLines(state),
  customer: currentReceiptCustomer(state).customer,
  total: currentReceiptTotalPrice(state),
  totalBeforeDiscount: currentReceiptTotalPriceBeforeDiscount(state),
});

const visitIsReady = (state: State): boolean => {
  const visits = Object.keys(currentReceiptVisits(state) ?? {}).map((id) => {
    const { start, paymentMethod, isPrePayment } = veventsSelector(state).get(id) ?? {};
    return { start: start ? parseDate(start, 'isoMinute').toMillis() : undefined, paymentMethod, isPrePayment };
  });
  return visitCanBeCashed(visits, currentTimeSelector(state).toMillis());
};

/** The ways into the sale screen and out of it, and what is checked between them. */
export function useCurrentSale(props: SaleScreenProps) {
  const { asRoute = false, intent, intentId, restoreReceiptOnCancel, referer, dismiss } = props;
  const dispatch = useDispatch();
  const store = useStore<State>();
  const receipt = useSelector(currentReceipt);
  const rules = useSelector(saleRules);
  const [error, setError] = useState<SaleError | null>(null);
  const [checked, setChecked] = useState({ receipt, rules });
  if (checked.receipt !== receipt || checked.rules !== rules) {
    setChecked({ receipt, rules });
    if (error && !errorRemains(error, saleAtTill(store.getState()), rules)) setError(null);
  }

  const addScannedProduct = useScansForSale();

  const applyRewards = () => {
    const state = store.getState();
    const discounts = rewardDiscounts(currentReceiptUsableRewards(state), currentReceiptUsedRewards(state));
    dispatch(userAddedDiscountsToReceipt({ discounts }));
  };

  const begin = useRef(() => {
    if (intent === 'product' && intentId) addScannedProduct('', intentId);
    else if (intent === 'product') dispatch(userAddedProductToReceipt({}));
    else if (intent === 'reward') applyRewards();
  });
  useEffect(() => {
    begin.current();
    POSPayment.preload();
  }, []);
  // A visit can be paid in another screen above the till.
  const isCovered = useSelector(({ globalUI }: State) => globalUI.currentRoute !== null);
  useLayoutEffect(() => {
    if (!asRoute && !isCovered && !currentReceipt(store.getState())) dispatch(userCameBackToTill());
  }, [asRoute, isCovered, dispatch, store]);
  useLayoutEffect(() => {
    if (asRoute) return;
    return () => {
      const state = store.getState();
      // A payment goes on with its sale: the screen above the menu entry, and a card that was read.
      if (state.globalUI.currentRoute || hasCardPayment(state)) return;
      const isBegun = currentReceiptLines(state).some((line) => !awaitsChoice(line));
      dispatch(isBegun ? userLeftTill() : receiptWasRemovedFromStack({}));
    };
  }, [asRoute, dispatch, store]);

  const isOnlineOrder = useSelector(orderInHand) !== undefined;
  const canSubmit = useSelector(visitIsReady) && !error && sellsSomething(receipt?.lines ?? []);

  const pay = () => {
    const state = store.getState();
    const back = { name: 'POSCurrentSale', props: { asRoute, restoreReceiptOnCancel, referer } } as const;
    const paymentRouteProps = { ...(asRoute && { referer: back }), leaveReceiptOnCancel: true };
    if (isShort(state)) {
      dispatch(stockAlert(paymentRouteProps));
      return;
    }
    dispatch(openModal('POSPayment', paymentRouteProps));
    const customerId = selectCurrentReceiptCustomerIdSelector(state);
    if (hasPendingDeferredPayments(state, customerId)) dispatch(pendingPaymentNotice(customerId));
  };

  const submit = () => {
    if (!canSubmit) return;
    const state = store.getState();
    const found = saleError(saleAtTill(state), rules);
    setError(found);
    if (found) return;
    const rewards = currentReceiptUsableRewards(state);
    if (rewards.length > 0 && currentReceiptUsedRewards(state).size === 0) {
      dispatch(currentPromptHasChanged(forgottenRewardsPrompt(rewards, { ignore: pay, apply: applyRewards })));
    } else pay();
  };

  const cancel = () => {
    const back = wayBack(store.getState(), referer);
    if (back) dispatch(routeHasChanged({ ...back }));
    else dismiss?.();
    dispatch(restoreReceiptOnCancel ? userQueuedCurrentReceipt() : receiptWasRemovedFromStack({}));
  };
  const park = () => {
    dismiss?.();
    dispatch(userQueuedCurrentReceipt());
  };

  return {
    error,
    canSubmit,
    canPay: canSubmit && !isOnlineOrder,
    submit,
    cancel,
    park,
    applyRewards,
    addScannedProduct,
  };
}
