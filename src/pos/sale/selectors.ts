import { createSelector } from '@reduxjs/toolkit';
import { Map } from 'immutable';
import { idsOf } from '../../calendar/records';
import { veventsSelector } from '../../calendar/state';
import { businessProducts } from '../../catalogue/products/state';
import { productStock } from '../../catalogue/products/stock';
import { businessAllOrderedPeopleCalendars } from '../../core/business/calendars';
import { currentBusinessDefaultCountry } from '../../core/business/selectors';
import { currentDaySelector } from '../../core/clock';
import { env } from '../../core/environment';
import type { State } from '../../core/store/state';
import { AMOUNT_DISCOUNT_TYPE, STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD } from '../../core/vocabulary';
import type { CustomerLoyalty } from '../../customers/records';
import type { Country } from '../../helpers/countries';
import { parseDate } from '../../helpers/dates';
import { parsePhoneNumber } from '../../helpers/phoneNumbers';
import { amountOf, sumOf } from '../../helpers/sums';
import {
  type ApplicableReward,
  applicableReward,
  customerLoyaltyIsValid,
  pointsFromVisit,
  type ReceiptTotals,
} from '../../vouchers/loyalty';
import { businessAllLoyaltyPrograms, type LoyaltyProgram } from '../../vouchers/loyaltyPrograms';
import type { ReceiptDiscount, ReceiptPayment } from '../receipt';
import { cardsInFile, cardsOfSale } from './cards';
import { withoutPayments } from './payments';
import type { CurrentReceipt, CurrentReceiptLine, ReceiptAppointment, ReceiptCustomer, SaleVisit } from './records';
import { linesByStaff, type Vevents } from './staff';
import { totalsOf } from './totals';
import { paidVisits, type SaleWithVisits, sharesSteps, stepsOf } from './visits';

// While no sale is at hand, the same empty values are given each time, so that nothing is drawn again.
const NO_LINES: readonly CurrentReceiptLine[] = [];
const NO_PAYMENTS: readonly ReceiptPayment[] = [];
const NO_DISCOUNTS: readonly ReceiptDiscount[] = [];
const NO_LOYALTY: Readonly<Record<string, CustomerLoyalty>> = {};

export const currentReceipt = (state: State): CurrentReceipt | undefined => state.pos.receiptsStack.currentReceipt;

/** The online order that the sale at hand hands over. */
export const orderInHand = (state: State) => {
  const { clickAndCollectOrder, clickAndShopOrder } = currentReceipt(state) ?? {};
  return clickAndCollectOrder ?? clickAndShopOrder;
};

const visitStart = (state: State, { receipt }: { readonly receipt: CurrentReceipt }): string | undefined =>
  Object.keys(stepsOf(paidVisits(receipt)) ?? {})
    .flatMap((id) => veventsSelector(state).get(id)?.start ?? [])
    .sort()[0];

/** When the visit that a parked sale cashes begins; null when it cashes none. */
export const stackReceiptAppointmentDate = createSelector([visitStart], (start) =>
  start ? parseDate(start, 'isoMinute') : null,
);

export const currentReceiptSeller = (state: State) => currentReceipt(state)?.seller;
export const currentReceiptLines = createSelector(
  [currentReceipt, veventsSelector, businessAllOrderedPeopleCalendars],
  (receipt, vevents, people) => (receipt ? linesByStaff(receipt, vevents, (id) => people?.has(id) ?? false) : NO_LINES),
);
export const currentReceiptPaymentMethods = (state: State) => currentReceipt(state)?.paymentMethods ?? NO_PAYMENTS;
export const currentReceiptRemovedPaymentMethods = (state: State) =>
  currentReceipt(state)?.removedPaymentMethods ?? NO_PAYMENTS;
export const currentReceiptDiscounts = (state: State) => currentReceipt(state)?.discounts ?? NO_DISCOUNTS;
export const currentReceiptError = (state: State) => currentReceipt(state)?.error;
const NO_VISITS: readonly SaleVisit[] = [];
const currentPaidVisits = createSelector([currentReceipt], (receipt) => (receipt ? paidVisits(receipt) : NO_VISITS));
/** The steps of visits with the calendars on which they stand now. */
const standing = (visits: readonly SaleVisit[], vevents: Vevents): ReceiptAppointment | null => {
  const placed = Object.entries(stepsOf(visits) ?? {}).map(([id, known]): [string, readonly string[]] => {
    const calendars = idsOf(vevents.get(id)?.calendars);
    return [id, calendars.length > 0 ? calendars : known];
  });
  return placed.length > 0 ? Object.fromEntries(placed) : null;
};
/** The visits that a sale pays, where they stand now. */
export const visitsOfSale = (state: State, receipt: SaleWithVisits) =>
  standing(paidVisits(receipt), veventsSelector(state));
export const currentReceiptVisits = createSelector([currentPaidVisits, veventsSelector], standing);
/** One of the sales at the till, also of those that wait, is to pay the visit. */
export const isAtTill = ({ pos }: State, veventIds: readonly string[]): boolean =>
  [pos.receiptsStack.currentReceipt, ...pos.receiptsStack.stack].some(
    (receipt) => receipt && sharesSteps(paidVisits(receipt), veventIds),
  );
export const currentReceiptOnlineCharge = (state: State) =>
  currentPaidVisits(state).find(({ onlineCharge }) => onlineCharge)?.onlineCharge;
export const currentReceiptUserPaysFees = (state: State): boolean | null =>
  (env.enable_user_pays_fees && currentPaidVisits(state).some(({ userPaysFees }) => userPaysFees)) || null;
export const currentReceiptAlreadyChargedAmount = (state: State): number =>
  currentReceiptOnlineCharge(state)?.amount ?? 0;
export const currentReceiptDepositType = (state: State) => currentReceiptOnlineCharge(state)?.depositType;
/** The customer has left a card when the visit was booked. */
export const saleHasSavedCard = (state: State): boolean =>
  Object.keys(currentReceiptVisits(state) ?? {}).some((id) => veventsSelector(state).get(id)?.paymentMethod);
export const shouldHideCuresWarning = (state: State) => currentReceipt(state)?.hideCuresWarning;
export const getAskedForTip = (state: State): boolean => Boolean(currentReceipt(state)?.askedForTip);
export const currentReceiptCustomerSelector = (state: State) => currentReceipt(state)?.customer;
export const selectCurrentReceiptCustomerEmailSelector = (state: State) =>
  currentReceiptCustomerSelector(state)?.email ?? null;
export const selectCurrentReceiptCustomerIdSelector = (state: State) =>
  currentReceiptCustomerSelector(state)?.id ?? null;
export const selectCurrentReceiptCustomerNameSelector = (state: State) =>
  currentReceiptCustomerSelector(state)?.name ?? null;

interface ShownCustomer {
  readonly customer: Omit<ReceiptCustomer, 'phoneCountry'> | null;
  readonly phoneCountry: Country | undefined;
}

const currentReceiptCards = createSelector(
  [
    currentReceiptCustomerSelector,
    (state: State) => currentReceipt(state)?.customerWas,
    (state: State) => cardsInFile(state, currentReceiptCustomerSelector(state)),
  ],
  (customer = null, customerWas, inFile) => cardsOfSale({ customer, customerWas }, inFile),
);

/** The customer as forms show him: the phone number as the country writes it, and the cards as they are now. */
export const currentReceiptCustomer = createSelector(
  [
    currentReceiptCustomerSelector,
    currentReceiptCards,
    currentBusinessDefaultCountry,
    (state: State) => currentReceipt(state)?.phoneCountry,
  ],
  (held, loyalty, defaultCountry, chosenCountry): ShownCustomer => {
    if (!held) return { customer: null, phoneCountry: chosenCountry ?? defaultCountry };
    const { phoneCountry, ...customer } = { ...held, loyalty };
    if (phoneCountry) return { customer, phoneCountry };
    if (!customer.phone) return { customer, phoneCountry: defaultCountry };
    const { number, country } = parsePhoneNumber(customer.phone, defaultCountry);
    return { customer: { ...customer, phone: number }, phoneCountry: country };
  },
);

// Totals

const NO_AMOUNTS = { total: 0, services: 0, products: 0, giftVouchers: 0 };
const NO_TOTALS: ReceiptTotals = { ...NO_AMOUNTS, beforeDiscount: NO_AMOUNTS };

export const currentReceiptTotals = createSelector(
  [currentReceiptLines, currentReceiptDiscounts],
  (lines, discounts): ReceiptTotals => (lines.length > 0 ? totalsOf({ lines, discounts }) : NO_TOTALS),
);
export const currentReceiptTotalPrice = (state: State) => currentReceiptTotals(state).total;
export const currentReceiptTotalServicesPrice = (state: State) => currentReceiptTotals(state).services;
export const currentReceiptTotalProductsPrice = (state: State) => currentReceiptTotals(state).products;
export const currentReceiptTotalGiftVouchersPrice = (state: State) => currentReceiptTotals(state).giftVouchers;
export const currentReceiptTotalPriceBeforeDiscount = (state: State) =>
  currentReceiptTotals(state).beforeDiscount.total;
export const currentReceiptTotalServicesPriceBeforeDiscount = (state: State) =>
  currentReceiptTotals(state).beforeDiscount.services;
export const currentReceiptTotalProductsPriceBeforeDiscount = (state: State) =>
  currentReceiptTotals(state).beforeDiscount.products;
export const currentReceiptTotalGiftVouchersPriceBeforeDiscount = (state: State) =>
  currentReceiptTotals(state).beforeDiscount.giftVouchers;
export const currentReceiptWithTotals = createSelector(
  [currentReceipt, currentReceiptTotals],
  (receipt, totals) => receipt && { ...receipt, totals },
);

// Payments

const isDeferred = ({ dueDate }: ReceiptPayment): boolean => Boolean(dueDate);

export const currentReceiptAccountedForAmount = (state: State): number => amountOf(currentReceiptPaymentMethods(state));
export const currentReceiptComputedAmountByPaymentMethod = (
  state: State,
  { paymentMethod, currentPaymentIntentId }: { paymentMethod: string; currentPaymentIntentId?: string | null },
): number =>
  amountOf(
    currentReceiptPaymentMethods(state).filter(
      ({ method, paymentIntentId }) =>
        method === paymentMethod && !(currentPaymentIntentId && paymentIntentId === currentPaymentIntentId),
    ),
  );
/** What a card has paid, and nothing else: a line that a package paid is open again. */
export const currentReceiptwithPaymentMethodTPE = createSelector(
  [currentReceipt],
  (receipt) => receipt && withoutPayments(receipt, ({ method }) => method !== STRIPE_TPE_CREDIT_CARD_PAIEMENT_METHOD),
);
export const currentReceiptPaymentMethodsWithoutDeferred = createSelector([currentReceiptPaymentMethods], (payments) =>
  payments.filter((payment) => !isDeferred(payment)),
);
export const currentReceiptDeferredPaymentMethods = createSelector([currentReceiptPaymentMethods], (payments) =>
  payments.filter(isDeferred),
);
export const currentReceiptHasDeferredPaymentMethods = (state: State): boolean =>
  currentReceiptPaymentMethods(state).some(isDeferred);
export const currentReceiptTotalDeferredPayment = (state: State): number =>
  amountOf(currentReceiptDeferredPaymentMethods(state));
export const currentReceiptDeferredPaymentIndexes = createSelector([currentReceiptPaymentMethods], (payments) =>
  payments.flatMap((payment, index) => (isDeferred(payment) ? [index] : [])),
);
export const selectPaymentMethodIndexWithPaymentIntentId = (state: State, id?: string | null): number =>
  id ? currentReceiptPaymentMethods(state).findIndex(({ paymentIntentId }) => paymentIntentId === id) : -1;
/** A reader has a part in this sale: until it has its receipt, it can't be laid aside. */
export const hasCardPayment = (state: State): boolean =>
  currentReceiptPaymentMethods(state).some(({ paymentIntentId }) => paymentIntentId);
export const currentReceiptTpeTips = (state: State): number =>
  currentReceiptPaymentMethods(state).reduce((sum, { tpeTip }) => sum + (tpeTip ?? 0), 0);
/** A tip that was left at the reader pays nothing of the sale. */
export const currentReceiptLeftToPay = (state: State): number =>
  currentReceiptTotalPrice(state) - currentReceiptAccountedForAmount(state) + currentReceiptTpeTips(state);

// Stock

/** Lines that want more of a product than there is. */
export const currentReceiptLinesWithStockError = createSelector(
  [currentReceiptLines, businessProducts],
  (lines, products) =>
    lines
      .map((line, originalLineIndex) => ({ ...line, originalLineIndex }))
      .filter(({ productId, quantity }) => {
        const product = products.get(productId ?? '');
        return product && quantity !== 0 && productStock(product) < (quantity ?? 1);
      }),
);

/** What will be left of the products that run low, by product. */
export const currentReceiptLinesWithStockWarnings = createSelector(
  [currentReceiptLines, businessProducts],
  (lines, products) => {
    const sold = lines.reduce(
      (counted, { productId, quantity }) =>
        productId ? counted.set(productId, counted.get(productId, 0) + (quantity ?? 1)) : counted,
      Map<string, number>(),
    );
    return sold.flatMap((quantity, productId): [string, number][] => {
      const product = products.get(productId);
      const stock = productStock(product);
      const isLow = product?.stockThreshold && stock && stock - quantity <= product.stockThreshold;
      return isLow ? [[productId, stock - quantity]] : [];
    });
  },
);

// Discounts and loyalty

export const currentReceiptGroupedDiscounts = createSelector([currentReceiptDiscounts], (discounts) => {
  const placed = discounts.map((discount, indexOrigin) => ({ ...discount, indexOrigin }));
  return {
    localDiscounts: placed.filter(({ lines }) => lines),
    globalDiscounts: placed.filter(({ lines }) => !lines),
  };
});

export const currentReceiptUsedRewards = createSelector(
  [currentReceiptDiscounts],
  (discounts): ReadonlySet<string> => new Set(discounts.flatMap(({ reward }) => reward?.loyaltyId ?? [])),
);

export interface UsedReward {
  readonly rewardWasApplied: boolean;
  /** Of the money that had been earned before. */
  readonly usedAmount: number;
  /** What a reward was worth beyond this sale: it goes to the customer. */
  readonly yieldedAmount: number;
}

export function usedReward(discounts: readonly ReceiptDiscount[], loyaltyId: string): UsedReward {
  const used = discounts.filter(({ reward }) => reward?.loyaltyId === loyaltyId);
  return {
    rewardWasApplied: used.length > 0,
    usedAmount: sumOf(used.map(({ reward, value }) => (reward?.previouslyEarned ? (value ?? 0) : 0))),
    yieldedAmount: sumOf(
      used.map(({ reward, type, value }) =>
        reward?.previouslyEarned || type !== AMOUNT_DISCOUNT_TYPE
          ? 0
          : Math.max((reward?.applicableValue ?? 0) - (value ?? 0), 0),
      ),
    ),
  };
}

export const currentReceiptUsedRewardSelector = () =>
  createSelector([currentReceiptDiscounts, (_: State, { loyaltyId }: { loyaltyId: string }) => loyaltyId], usedReward);

export interface UsableReward extends ApplicableReward {
  readonly loyaltyId: string;
  readonly previouslyEarned?: boolean;
}

const currentReceiptLoyalty = (state: State) => currentReceiptCards(state) ?? NO_LOYALTY;

interface Membership {
  readonly loyaltyId: string;
  readonly program: LoyaltyProgram;
  readonly entry: CustomerLoyalty;
}

/** The programs in which the customer of the sale takes part; deleted ones too. */
const currentReceiptMemberships = createSelector(
  [currentReceiptLoyalty, businessAllLoyaltyPrograms],
  (loyalty, programs): readonly Membership[] =>
    Object.entries(loyalty).flatMap(([loyaltyId, entry]) => {
      const program = programs.get(loyaltyId);
      return program ? [{ loyaltyId, program, entry }] : [];
    }),
);

/** What the customer can use now, money first: that of a deleted program, too, but nothing of a card that has run out. */
export const currentReceiptUsableRewards = createSelector(
  [currentReceiptMemberships, currentReceiptTotals, currentDaySelector],
  (memberships, totals, today): readonly UsableReward[] => {
    const usable = memberships.filter(
      ({ program, entry }) => !entry.deletedAt && customerLoyaltyIsValid({ ...program, deletedAt: null }, entry, today),
    );
    const rewards = usable.flatMap(({ loyaltyId, program, entry }): UsableReward[] => {
      const { name = null, color = null, restrict = null } = program;
      const isUsable = (entry.amount ?? 0) > 0 && (!restrict || totals.beforeDiscount[restrict] > 0);
      const earned: UsableReward[] = isUsable
        ? [
            {
              ...{ previouslyEarned: true, type: AMOUNT_DISCOUNT_TYPE, amount: entry.amount ?? 0 },
              ...{ loyaltyId, name, color, restrict },
            },
          ]
        : [];
      const granted = applicableReward(program, entry, { totals });
      return granted ? [...earned, { ...granted, loyaltyId }] : earned;
    });
    const isMoney = ({ type }: UsableReward) => type === AMOUNT_DISCOUNT_TYPE;
    return [...rewards.filter(isMoney), ...rewards.filter((reward) => !isMoney(reward))];
  },
);

/** What this sale earns, by program. */
export const currentReceiptEarnablePoints = createSelector(
  [currentReceiptMemberships, currentReceiptTotals, currentDaySelector],
  (memberships, totals, today) =>
    Map(
      memberships
        .filter(({ program, entry }) => customerLoyaltyIsValid(program, entry, today) || program.validity?.renew)
        .map(({ loyaltyId, program, entry }): [string, number | null] => [
          loyaltyId,
          pointsFromVisit(program, entry, { totals }),
        ]),
    ),
);

/** What the sale at hand adds to one card of its customer: points, or what a reward was worth beyond the sale. */
export function gainOfSale(loyaltyId: string) {
  const used = currentReceiptUsedRewardSelector();
  return createSelector(
    [currentReceiptEarnablePoints, (state: State) => used(state, { loyaltyId })],
    (points, { rewardWasApplied, yieldedAmount }) => ({
      points: rewardWasApplied ? null : points.get(loyaltyId),
      amount: yieldedAmount,
    }),
  );
}
