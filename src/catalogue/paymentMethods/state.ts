import { createSelector } from '@reduxjs/toolkit';
import type { Map } from 'immutable';
import {
  hideCure,
  hideDeferredPayment,
  hideGiftVoucher,
  hideOnlinePayment,
  hideStripeTPE,
} from '../../core/business/countryGates';
import { action } from '../../core/store/action';
import type { State } from '../../core/store/state';
import {
  type BuiltInPaymentMethod,
  CURE_PAIEMENT_METHOD,
  DEFERRED_PAYMENT_METHOD,
  GIFT_VOUCHER_PAIEMENT_METHOD,
  ONLINE_PAIEMENT_METHOD,
  PAYMENT_METHODS,
  STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD,
} from '../../core/vocabulary';
import { definitionSelectors, wholeCollection } from '../definitions';

/** A way of paying that the salon added to the built-in ones. */
export interface PaymentMethod {
  readonly name?: string;
  readonly color?: string | null;
  /** Group of the German fiscal service, "custom0" to "custom7". */
  readonly customNameEFSTA?: string | null;
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
}

export const businessPaymentMethodsHaveChanged = action<{
  paymentMethods?: Readonly<Record<string, PaymentMethod>> | null;
}>('BUSINESS_PAYMENT_METHODS_HAVE_CHANGED');

export const paymentMethodsReducer = wholeCollection(
  businessPaymentMethodsHaveChanged,
  (payload) => payload.paymentMethods,
);

export const paymentMethodsSelector = (state: State): Map<string, PaymentMethod> => state.pos.paymentMethods;

const selectors = definitionSelectors(paymentMethodsSelector);
export const businessAllCustomPaymentMethods = selectors.all;
export const businessCustomPaymentMethods = selectors.kept;
export const businessDeletedPaymentMethods = createSelector([selectors.all], (all) =>
  all.filter(({ deletedAt }) => deletedAt).sortBy(({ deletedAt }) => deletedAt ?? 0),
);
export const customPaymentMethod = (state: State, { id }: { id?: string | null }) => selectors.one(state, id);
export const businessCustomPaymentMethodsName = createSelector([selectors.kept], (kept) =>
  kept
    .valueSeq()
    .map(({ name }) => name ?? '')
    .toArray(),
);
export const businessCustomPaymentMethodsIds = createSelector([selectors.kept], (kept) => kept.keySeq().toArray());

/** The built-in ways of paying, without those that are left out. */
export function paymentMethods(
  withoutGiftVoucher = false,
  withoutCure = false,
  withoutDeferredPayment = false,
  withoutOnline = false,
  withoutTerminal = false,
): readonly BuiltInPaymentMethod[] {
  const leftOut = new Set<string>([
    ...(withoutGiftVoucher ? [GIFT_VOUCHER_PAIEMENT_METHOD] : []),
    ...(withoutCure ? [CURE_PAIEMENT_METHOD] : []),
    ...(withoutDeferredPayment ? [DEFERRED_PAYMENT_METHOD] : []),
    ...(withoutOnline ? [ONLINE_PAIEMENT_METHOD] : []),
    ...(withoutTerminal ? [STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD] : []),
  ]);
  return PAYMENT_METHODS.filter((method) => !leftOut.has(method));
}

/** Those that the country of the salon has. */
export const businessPaymentMethods = createSelector(
  [hideGiftVoucher, hideCure, hideDeferredPayment, hideOnlinePayment, hideStripeTPE],
  paymentMethods,
);
