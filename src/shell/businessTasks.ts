import type { Task } from 'redux-saga';
import { all, cancel, fork, select, take } from 'typed-redux-saga';
import { accountingStatsSideEffects } from '../accounting/accountingStatsSideEffects';
import { datevSettingsSideEffects } from '../accounting/datev/datevSettings';
import { accountingExportRequestsSideEffects, accountingExportsSideEffects } from '../accounting/sideEffects';
import { businessAccessCodesHaveChanged } from '../auth/accessCodes/actions';
import { currentUserId } from '../auth/state';
import { cacheAvailabilities } from '../calendar/availabilities';
import { brandContentMonitor } from '../catalogue/brandContent/sideEffects';
import { goodsTagsSideEffects } from '../catalogue/goodsTags/sideEffects';
import { businessGoodsTagsHaveChanged } from '../catalogue/goodsTags/state';
import { paymentMethodsSideEffects } from '../catalogue/paymentMethods/sideEffects';
import { businessPaymentMethodsHaveChanged } from '../catalogue/paymentMethods/state';
import { productsSideEffects } from '../catalogue/products/sideEffects';
import { businessProductsHaveChanged } from '../catalogue/products/state';
import { barCodeSideEffects } from '../catalogue/scanning/barcodes';
import { businessHasLoaded } from '../core/business/actions';
import { currentBusiness } from '../core/business/selectors';
import { currentBusinessChanged, currentBusinessId } from '../core/globalUI/state';
import { guarded } from '../core/guarded';
import { leavesBusiness } from '../core/store/leaving';
import type { State } from '../core/store/state';
import { businessBlacklistedNumbersHaveChanged } from '../customers/blacklist/state';
import { customerSearchKeySideEffects } from '../customers/searchKey';
import { follow } from '../data/follow';
import { businessNotificationsHaveChanged } from '../notifications/state';
import { paymentAccountSideEffects } from '../onlinePayment/account/registration';
import { stripeAccountHasChanged } from '../onlinePayment/account/state';
import { onlinePaymentSideEffects } from '../onlinePayment/sideEffects';
import { clickAndCollectEmailsNotification } from '../onlineShop/actions';
import type { NotifiedAddresses } from '../onlineShop/orders/notifiedAddresses';
import { clickAndCollectSideEffects } from '../onlineShop/sideEffects';
import { listExportsSideEffects } from '../pos/deferredPayments/exports';
import { deferredPaymentsSideEffects } from '../pos/deferredPayments/sideEffects';
import { businessDeferredPaymentsHaveChanged } from '../pos/deferredPayments/state';
import { efrDeviceSigningSideEffects } from '../pos/germany/deviceRegistration';
import { posPeriodMonitor } from '../pos/periods/monitor';
import { posPeriodNavigationSideEffects } from '../pos/periods/navigation';
import { openPeriodsMonitor } from '../pos/periods/openPeriods';
import { posPeriodOperationsSideEffects } from '../pos/periods/operations';
import { zReceiptSideEffects } from '../pos/periods/zReceiptPrinting';
import { printerErrorsSideEffects } from '../pos/printer/sideEffects';
import { receiptCancellationSideEffects, saleSideEffects } from '../pos/sideEffects';
import { terminalWhereUsed } from '../pos/terminal/start';
import { receiptsSequenceSideEffects } from '../pos/validation/numbering';
import { cashedTwiceSideEffects } from '../pos/visits/cashedTwice';
import { pendingReviewsHaveChanged, rejectedReviewsHaveChanged } from '../reviews/state';
import { businessWebsitesHaveChanged } from '../settings/presence/websites';
import { absencesHaveLoaded } from '../staff/absences/state';
import { timeClocksSideEffects } from '../staff/timeClocks/sideEffects';
import { businessCuresHaveChanged, emittedCuresHaveChanged } from '../vouchers/cures';
import { businessDiscountsHaveChanged } from '../vouchers/discounts';
import { businessGiftVouchersHaveChanged, emittedGiftVouchersHaveChanged } from '../vouchers/giftVouchers';
import { businessLoyaltyProgramsHaveChanged } from '../vouchers/loyaltyPrograms';
import { definitionsSideEffects } from '../vouchers/sideEffects';
import { soldItemsSideEffects } from '../vouchers/sold/sideEffects';
import { technicalEventsSideEffects } from './journal';

export interface OfBusiness {
  readonly businessId: string;
}

interface OfBusinessAndUser extends OfBusiness {
  readonly userId: string | undefined;
}

type BusinessTask<Context> = (context: Context) => Generator;

/** What runs for the salon that is open, one line each. */
const BUSINESS_TASKS: readonly BusinessTask<OfBusiness>[] = [
  brandContentMonitor,
  cacheAvailabilities,
  customerSearchKeySideEffects,
  timeClocksSideEffects,
  paymentAccountSideEffects,
  onlinePaymentSideEffects,
  ({ businessId }) =>
    follow(`business_access_codes/${businessId}`, (accessCodes) => businessAccessCodesHaveChanged({ accessCodes })),
  ({ businessId }) =>
    follow(`business_blacklisted_phone_numbers/${businessId}`, (blacklistedNumbers) =>
      businessBlacklistedNumbersHaveChanged({ blacklistedNumbers }),
    ),
  ({ businessId }) =>
    follow<string | null>(`stripe_relations/accounts/${businessId}`, (accountId) =>
      stripeAccountHasChanged({ accountId }),
    ),
  ({ businessId }) =>
    follow(`business_websites/${businessId}`, (websites) => businessWebsitesHaveChanged({ websites })),
  ({ businessId }) =>
    follow(`business_pending_reviews/${businessId}`, (pendingReviews) => pendingReviewsHaveChanged({ pendingReviews })),
  ({ businessId }) =>
    follow(`business_rejected_reviews/${businessId}`, (rejectedReviews) =>
      rejectedReviewsHaveChanged({ rejectedReviews }),
    ),
  ({ businessId }) =>
    follow(`business_notifications/${businessId}`, (businessNotifications) =>
      businessNotificationsHaveChanged({ businessNotifications }),
    ),
  () => follow('absence_reasons', (absenceReasons) => absencesHaveLoaded({ absenceReasons })),
];

/** What runs when the salon has the register, one line each. */
const REGISTER_TASKS: readonly BusinessTask<OfBusinessAndUser>[] = [
  barCodeSideEffects,
  datevSettingsSideEffects,
  efrDeviceSigningSideEffects,
  printerErrorsSideEffects,
  technicalEventsSideEffects,
  goodsTagsSideEffects,
  paymentMethodsSideEffects,
  ({ businessId }) =>
    follow(`business_goods_tags/${businessId}`, (goodsTags) => businessGoodsTagsHaveChanged({ goodsTags })),
  definitionsSideEffects,
  soldItemsSideEffects,
  accountingExportsSideEffects,
  accountingStatsSideEffects,
  posPeriodMonitor,
  openPeriodsMonitor,
  posPeriodNavigationSideEffects,
  posPeriodOperationsSideEffects,
  zReceiptSideEffects,
  productsSideEffects,
  receiptsSequenceSideEffects,
  saleSideEffects,
  terminalWhereUsed,
  receiptCancellationSideEffects,
  cashedTwiceSideEffects,
  deferredPaymentsSideEffects,
  listExportsSideEffects,
  clickAndCollectSideEffects,
  ({ businessId }) =>
    follow<NotifiedAddresses | null>(`business_click_and_collect_notifications/${businessId}`, (mails) =>
      clickAndCollectEmailsNotification({ mails }),
    ),
  ({ businessId }) =>
    follow(`business_products/${businessId}`, (products) => businessProductsHaveChanged({ products })),
  ({ businessId }) =>
    follow(`business_payment_methods/${businessId}`, (paymentMethods) =>
      businessPaymentMethodsHaveChanged({ paymentMethods }),
    ),
  ({ businessId }) =>
    follow(`business_discounts/${businessId}`, (discounts) => businessDiscountsHaveChanged({ discounts })),
  ({ businessId }) =>
    follow(`business_loyalty_programs/${businessId}`, (loyaltyPrograms) =>
      businessLoyaltyProgramsHaveChanged({ loyaltyPrograms }),
    ),
  ({ businessId }) =>
    follow(`business_gift_vouchers/${businessId}`, (giftVouchers) => businessGiftVouchersHaveChanged({ giftVouchers })),
  ({ businessId }) =>
    follow(`business_emitted_gift_vouchers/${businessId}`, (emittedGiftVouchers) =>
      emittedGiftVouchersHaveChanged({ emittedGiftVouchers }),
    ),
  ({ businessId }) => follow(`business_cures/${businessId}`, (cures) => businessCuresHaveChanged({ cures })),
  ({ businessId }) =>
    follow(`business_emitted_cures/${businessId}`, (emittedCures) => emittedCuresHaveChanged({ emittedCures })),
  ({ businessId }) =>
    follow(`business_deferred_payments/${businessId}`, (deferredPayments) =>
      businessDeferredPaymentsHaveChanged({ deferredPayments }),
    ),
];

/** What runs in their place when it has none. */
const TASKS_WITHOUT_REGISTER: readonly BusinessTask<OfBusinessAndUser>[] = [accountingExportRequestsSideEffects];

interface Group<Context> {
  readonly context: Context;
  readonly tasks: readonly BusinessTask<Context>[];
  /** The group goes on as long as this stays the same, through every other change of the salon's record. */
  readonly key: string;
}

const businessGroup = (state: State): Group<OfBusiness> | undefined => {
  const businessId = currentBusinessId(state);
  return businessId ? { context: { businessId }, tasks: BUSINESS_TASKS, key: businessId } : undefined;
};

const registerGroup = (state: State): Group<OfBusinessAndUser> | undefined => {
  const businessId = currentBusinessId(state);
  if (!businessId) return undefined;
  const userId = currentUserId(state);
  const hasRegister = Boolean(currentBusiness(state)?.modules?.pos);
  return {
    context: { businessId, userId },
    tasks: hasRegister ? REGISTER_TASKS : TASKS_WITHOUT_REGISTER,
    key: [businessId, userId, hasRegister].join(),
  };
};

function* runGroup<Context>({ tasks, context }: Group<Context>) {
  yield* all(tasks.map((task) => fork(guarded, task, context)));
}

/**
 * Keeps one group of tasks running for the salon that is open. It ends when the salon is left, and also when the same
 * one is opened once more: opening a salon stops every listener of the one before.
 */
export function* followBusiness<Context>(groupOf: (state: State) => Group<Context> | undefined): Generator {
  let running: { task: Task; key: string } | undefined;
  while (true) {
    const { type } = yield* take([businessHasLoaded, currentBusinessChanged, leavesBusiness]);
    const group = type === businessHasLoaded.type ? groupOf(yield* select()) : undefined;
    if (running && running.key === group?.key) continue;
    if (running) yield* cancel(running.task);
    running = group && { task: yield* fork(runGroup<Context>, group), key: group.key };
  }
}

export function* businessSideEffects() {
  yield* followBusiness(businessGroup);
}

export function* posModuleSideEffects() {
  yield* followBusiness(registerGroup);
}
