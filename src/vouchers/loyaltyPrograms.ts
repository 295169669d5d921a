/*
 * Defines the loyalty programs part of the store: an action carries the whole record by id, and
 * the selectors read the programs from state.pos.loyaltyPrograms. The calculations on a program
 * are in loyalty.ts.
 */
import { definitionSelectors, wholeCollection } from '../catalogue/definitions';
import { action } from '../core/store/action';
import type { State } from '../core/store/state';
import type { LoyaltyRules } from './loyalty';

/**
 * These values must match the unions in LoyaltyRules. The functions in loyalty.ts compare with
 * literals of their own, so a change here does not reach them.
 */
export const LOYALTY_PROGRAM_TYPE_VISITS = 'visits';
export const LOYALTY_PROGRAM_TYPE_AMOUNT_SPENT = 'amountSpent';
export const LOYALTY_PROGRAM_TYPE_SUBSCRIPTION = 'subscription';
export const REWARD_TYPE_CUSTOM = 'custom';
export const REWARD_TYPE_DISCOUNT = 'discount';

/**
 * Adds the fields that the calculations on points and rewards do not need.
 */
export interface LoyaltyProgram extends LoyaltyRules {
  readonly mustSubscribe?: boolean;
  /** Of the subscription, in cents. */
  readonly price?: number;
  readonly sort?: number | null;
}

export const businessLoyaltyProgramsHaveChanged = action<{
  loyaltyPrograms?: Readonly<Record<string, LoyaltyProgram>> | null;
}>('BUSINESS_LOYALTY_PROGRAMS_HAVE_CHANGED');

export const loyaltyPrograms = wholeCollection(
  businessLoyaltyProgramsHaveChanged,
  (payload) => payload.loyaltyPrograms,
);

const selectors = definitionSelectors((state: State) => state.pos.loyaltyPrograms);
export const businessAllLoyaltyPrograms = selectors.all;
export const businessLoyaltyPrograms = selectors.kept;
export const businessHasDeletedLoyaltyPrograms = selectors.hasDeleted;
export const businessUsesLoyaltyPrograms = selectors.isUsed;
export const getLoyaltyProgramSelector =
  () =>
  (state: State, { loyaltyProgramId }: { loyaltyProgramId?: string | null }) =>
    selectors.one(state, loyaltyProgramId);
