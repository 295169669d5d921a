import { createSelector, lruMemoize } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import {
  hasPOS,
  hideBrandContent,
  hideClickAndCollect,
  hideCure,
  hideDeferredPayment,
  hideGiftVoucher,
  hideLoyalty,
  hideOnlineGiftVouchers,
  hideOnlinePayment,
  hidePaymentMethod,
  hideStripeTPE,
  hideTimeClock,
  hideTips,
  hideWhiteLabel,
} from '../../core/business/countryGates';
import {
  businessCustomStats,
  businessHasAcceptedCGS,
  businessHasStripeTPEModuleEnabledSelector,
  businessHasTimeClockModuleEnabledSelector,
  currentBusiness,
  currentBusinessCountryCode,
  isClickAndCollectEnabled,
  isHidingReceiptDeletion,
} from '../../core/business/selectors';
import { currentBusinessId } from '../../core/globalUI/state';
import type { State } from '../rootReducer';
import type { RouteEntry } from './routeEntry';
import { getRoutes } from './routes';

/** Belgian salons may delete receipts, unless their settings hide it. */
const canDeleteReceipts = (state: State): boolean =>
  currentBusinessCountryCode(state) === 'BE' && !isHidingReceiptDeletion(state);

const flagsOf = (state: State) => {
  const business = currentBusiness(state);
  return {
    businessId: currentBusinessId(state) ?? '',
    locale: currentBusinessCountryCode(state),
    hasPOS: hasPOS(state),
    hasCustomStats: Boolean(businessCustomStats(state)),
    onlinePaymentModule: Boolean(business?.modules?.onlinePayment),
    onlinePaymentSetting: Boolean(business?.settings.onlinePayment),
    clickAndCollectModule: Boolean(business?.modules?.clickAndCollect),
    clickAndCollectSetting: Boolean(isClickAndCollectEnabled(state)),
    hasStripeTPEModuleEnabled: businessHasStripeTPEModuleEnabledSelector(state),
    hasAcceptedCGS: businessHasAcceptedCGS(state),
    readerUsedSaved: business?.settings.tpe?.readerUsed ?? null,
    hasTimeClockEnabled: businessHasTimeClockModuleEnabledSelector(state),
    canDeleteReceipts: canDeleteReceipts(state),
    hideOnlinePayment: hideOnlinePayment(state),
    hideBrandContent: hideBrandContent(state),
    hideLoyalty: hideLoyalty(state),
    isCureHidden: hideCure(state),
    isPaymentMethodsHidden: hidePaymentMethod(state),
    isGiftVoucherHidden: hideGiftVoucher(state),
    isOnlineGiftVouchersHidden: hideOnlineGiftVouchers(state),
    isTipsHidden: hideTips(state),
    isDeferredPaymentHidden: hideDeferredPayment(state),
    isClickAndCollectHidden: hideClickAndCollect(state),
    isStripeTPEHidden: hideStripeTPE(state),
    isWhiteLabelHidden: hideWhiteLabel(state),
    isTimeClockHidden: hideTimeClock(state),
  };
};

/** Built again only when one of its options changes, so that the menu keeps the sections that the user opened. */
const treeOf = (tab: 'ADMIN' | 'POS') =>
  createSelector(
    [flagsOf],
    ({
      onlinePaymentModule,
      onlinePaymentSetting,
      clickAndCollectModule,
      clickAndCollectSetting,
      hasStripeTPEModuleEnabled,
      hasAcceptedCGS,
      readerUsedSaved,
      ...flags
    }): readonly RouteEntry[] =>
      getRoutes({
        ...flags,
        tab,
        onlinePaymentConditions: { onlinePaymentModule, onlinePaymentSetting },
        clickAndCollectConditions: { clickAndCollectModule, clickAndCollectSetting },
        tpeConditions: { hasStripeTPEModuleEnabled, hasAcceptedCGS, readerUsedSaved, stripeId: null },
      }) ?? [],
    { memoize: lruMemoize, memoizeOptions: { equalityCheck: shallowEqual }, argsMemoize: lruMemoize },
  );

/** Sections and entries that open a screen. */
const withScreens = (tree: readonly RouteEntry[]): readonly RouteEntry[] =>
  tree
    .map((section) => ({ ...section, children: section.children?.filter(({ component }) => component) ?? [] }))
    .filter(({ children }) => children.length > 0);

export const adminTree = treeOf('ADMIN');
export const posTree = treeOf('POS');
export const adminMenu = createSelector([adminTree], withScreens);
export const posMenu = createSelector([posTree], withScreens);
