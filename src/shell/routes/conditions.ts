/*
 * Collects the yes-or-no questions that route entries put to the state, and the means to combine
 * them. They hold no state of their own, so the module trees can ask them again after each change
 * and rebuild a menu only when an answer differs.
 */
import { hideOnlinePayment } from '../../core/business/countryGates';
import {
  businessHasAcceptedCGS,
  businessHasTimeClockModuleEnabledSelector,
  currentBusiness,
} from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { hasBusinessWebsite, isOnboardingWhiteLabelWebsite } from '../../settings/presence/websites';

export { isGerman } from '../../core/business/countryGates';
export { canDeleteReceiptsSelector as canDeleteReceipts } from '../../pos/periods/receiptRights';

/**
 * Must return a real boolean. The module trees join the answers as digits and read them by
 * position, so an undefined would become 'NaN' and shift those after it. They also match
 * conditions by identity: two calls of `not` give two conditions.
 */
export type Condition = (state: State) => boolean;

export const not =
  (condition: Condition): Condition =>
  (state) =>
    !condition(state);

/**
 * Stops at the first condition that fails; without conditions it holds.
 */
export const every =
  (...conditions: readonly Condition[]): Condition =>
  (state) =>
    conditions.every((condition) => condition(state));

export const showsOnlinePayment = not(hideOnlinePayment);
/**
 * `Boolean` turns the undefined of a missing business or module into false.
 */
export const onlinePaymentModule: Condition = (state) => Boolean(currentBusiness(state)?.modules?.onlinePayment);
export const onlinePaymentSetting: Condition = (state) => Boolean(currentBusiness(state)?.settings.onlinePayment);
export const clickAndCollectModule: Condition = (state) => Boolean(currentBusiness(state)?.modules?.clickAndCollect);

export const hasAcceptedTerms: Condition = (state) => businessHasAcceptedCGS(state);
/** Its own, or one that is being set up. */
export const hasWebsite: Condition = (state) => hasBusinessWebsite(state) || isOnboardingWhiteLabelWebsite(state);
export const hasTimeClock: Condition = (state) => businessHasTimeClockModuleEnabledSelector(state);
