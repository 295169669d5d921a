/*
 * Keeps the filters of an SMS quotation in the store, together with a flag telling whether they
 * changed since a quotation was last fetched. The action payloads are shaped like pieces of the
 * slice, so the reducer's handlers can merge them as they come. Each filter change clears the flag
 * and userFetchQuotation raises it. The selectors at the end join the chosen service ids with the
 * business's service tree, or flatten that tree to its ids.
 */
import { createSelector } from '@reduxjs/toolkit';
import { DateTime } from 'luxon';
import { businessOrderedServicesTree } from '../catalogue/services/state';
import type { Service, Tree } from '../core/business/records';
import { action } from '../core/store/action';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import type { CheckState } from '../helpers/checkState';
import type { Gender, PeriodMode, TargetType, TypedNumber, Unit } from './targets';

interface SmsCampaignQuotation {
  readonly type: TargetType;
  readonly gender: Gender;
  readonly period: {
    readonly mode: PeriodMode;
    /** Milliseconds. */
    readonly from: number;
    readonly to: number;
    readonly sinceNumber: TypedNumber;
    readonly sinceType: Unit;
  };
  readonly byBest: {
    readonly minAppointment: TypedNumber;
    readonly sinceNumber: TypedNumber;
    readonly sinceType: Unit;
  };
  readonly services: readonly string[];
  /**
   * True from the moment a quotation is fetched until the next filter change, which makes the
   * earlier quotation stale.
   */
  readonly isUpToDate: boolean;
}

export const userUpdatedFilter = action<Pick<SmsCampaignQuotation, 'type'>>('USER_UPDATED_FILTER');
export const userUpdatedTypeOfPeriod = action<{ mode: PeriodMode }>('USER_UPDATED_TYPE_OF_PERIOD');
export const userUpdatedFrom = action<{ from: number }>('USER_UPDATED_FROM');
export const userUpdatedTo = action<{ to: number }>('USER_UPDATED_TO');
export const userUpdatedSinceNumber = action<{ sinceNumber: TypedNumber }>('USER_UPDATED_SINCE_NUMBER');
export const userUpdatedSinceType = action<{ sinceType: Unit }>('USER_UPDATED_SINCE_TYPE');
export const userUpdatedBestSinceNumber = action<{ sinceNumber: TypedNumber }>('USER_UPDATED_BEST_SINCE_NUMBER');
export const userUpdatedBestSinceType = action<{ sinceType: Unit }>('USER_UPDATED_BEST_SINCE_TYPE');
export const userUpdatedBestMinappointment = action<{ minAppointment: TypedNumber }>(
  'USER_UPDATED_BEST_MINAPPOINTMENT',
);
export const userChangedService = action<Pick<SmsCampaignQuotation, 'services'>>('USER_CHANGED_SERVICE');
export const userUpdatedGender = action<Pick<SmsCampaignQuotation, 'gender'>>('USER_UPDATED_GENDER');
export const userFetchQuotation = action('USER_FETCH_QUOTATION');
export const resetSmsCampaignState = action('RESET_SMS_CAMPAIGN_STATE');

/**
 * Read once, when the module loads. A reset therefore brings back this same moment in from and to,
 * not the time of the reset.
 */
const started = DateTime.now();
const none = { sinceNumber: null, sinceType: 'months' } as const;

const initial: SmsCampaignQuotation = {
  type: 'FILTER_BY_ALL',
  gender: 'all',
  period: {
    mode: 'USER_FILTERED_SINCE_BEGINNING',
    from: started.minus({ months: 1 }).toMillis(),
    to: started.toMillis(),
    ...none,
  },
  byBest: { minAppointment: null, ...none },
  services: [],
  isUpToDate: false,
};

/**
 * Takes the flag last, so that no change can carry its own isUpToDate through. Every filter
 * handler ends here, directly or by way of withPeriod or withBest.
 */
const changed = (state: SmsCampaignQuotation, change: Partial<SmsCampaignQuotation>): SmsCampaignQuotation => ({
  ...state,
  ...change,
  isUpToDate: false,
});
/**
 * Merges one level deeper, as spreading a bare period change over the slice would lose its sibling
 * fields. With { from: 5 }, period keeps its mode, to, sinceNumber and sinceType.
 */
const withPeriod = (state: SmsCampaignQuotation, change: Partial<SmsCampaignQuotation['period']>) =>
  changed(state, { period: { ...state.period, ...change } });
const withBest = (state: SmsCampaignQuotation, change: Partial<SmsCampaignQuotation['byBest']>) =>
  changed(state, { byBest: { ...state.byBest, ...change } });

/** What a quotation is asked for. */
export const smsCampaignQuotationReducer = reducer(initial, (slice) =>
  slice
    .on(userUpdatedFilter, changed)
    .on(userUpdatedGender, changed)
    .on(userChangedService, changed)
    .on(userUpdatedTypeOfPeriod, withPeriod)
    .on(userUpdatedFrom, withPeriod)
    .on(userUpdatedTo, withPeriod)
    .on(userUpdatedSinceNumber, withPeriod)
    .on(userUpdatedSinceType, withPeriod)
    .on(userUpdatedBestSinceNumber, withBest)
    .on(userUpdatedBestSinceType, withBest)
    .on(userUpdatedBestMinappointment, withBest)
    .on(userFetchQuotation, (state) => ({ ...state, isUpToDate: true }))
    .on(resetSmsCampaignState, () => initial),
);

/**
 * Reads the slice under the reducer's own name, so the store has to register it with that key.
 */
export const bindingSmsCampaignServices = ({ smsCampaignQuotationReducer: quotation }: State): readonly string[] =>
  quotation.services;

/**
 * Gives true, false or 'partial' for a group: [true, false] is 'partial' and [false, false] is
 * false. An empty list gives true, because every holds when there is nothing to test.
 */
const stateOfAll = (states: readonly boolean[]): CheckState =>
  states.every(Boolean) ? true : states.some(Boolean) ? 'partial' : false;

/** The services that can be booked, each telling whether it was chosen for the quotation. */
export const bindingAllSelectedServices = createSelector(
  businessOrderedServicesTree,
  bindingSmsCampaignServices,
  (tree: Tree<Service>, chosen) =>
    tree.map((set) => {
      // The key of a service in its category is its id, and that is what the chosen list holds.
      // Services are copied with the extra field, so the records in the tree stay as they are.
      const children = set.children.map((service, id) => ({ ...service, selected: chosen.includes(id) }));
      return {
        ...set,
        children,
        selected: stateOfAll(
          children
            .valueSeq()
            .map(({ selected }) => selected)
            .toArray(),
        ),
      };
    }),
);

/**
 * toArray builds a new array at each run, so the memoised selector matters: components get the
 * same reference back until the tree changes, and useSelector does not rerender them needlessly.
 */
export const bindingAllServices = createSelector(businessOrderedServicesTree, (tree): readonly string[] =>
  tree
    .valueSeq()
    .flatMap(({ children }) => children.keySeq())
    .toArray(),
);
