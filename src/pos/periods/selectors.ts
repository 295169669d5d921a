/*
 * Reads the register's periods from the store: the current one, any one by id, and the one on
 * screen. The current period is kept whole in its own slice, whereas the visible one is an id that
 * is looked up among the held periods and may not be found there. Dates go through createSelector,
 * so that a DateTime stays the same object while its time doesn't change.
 */
import { createSelector } from '@reduxjs/toolkit';
import { DateTime } from 'luxon';
import type { State } from '../../core/store/state';
import { asList } from '../../helpers/lists';
import { periodSelector } from './periodSelector';
import type { CurrentPosPeriod, DeletedReceipt } from './records';

export { hasPOS } from '../../core/business/countryGates';
export { periodSelector, periodsSelector } from './periodSelector';

/**
 * Zero counts as no time, like null.
 */
const dateOf = (time: number | null | undefined): DateTime | null => (time ? DateTime.fromMillis(time) : null);

// The current period

export const currentPOSPeriod = (state: State): CurrentPosPeriod | null => state.pos.currentPeriod.period;
export const currentPOSPeriodHasArrived = (state: State): boolean => state.pos.currentPeriod.hasArrived;
export const currentPOSPeriodId = (state: State): string | undefined => currentPOSPeriod(state)?.id;
export const posPeriodHasBeenClosedOrOpened = (state: State): boolean => state.pos.currentPeriod.posStatusHasSwitched;
/**
 * Without a current period the answer is 0; a period that has no final amount yet gives null or
 * undefined.
 */
export const currentPOSPeriodFinalAmount = (state: State): number | null | undefined => {
  const period = currentPOSPeriod(state);
  return period ? period.finalAmount : 0;
};
export const currentPOSPeriodCreatedAt = (state: State): number | undefined => currentPOSPeriod(state)?.createdAt;
export const currentPOSPeriodDate = createSelector([currentPOSPeriodCreatedAt], dateOf);
export const currentPeriodDeletedReceipts = createSelector(
  [(state: State) => currentPOSPeriod(state)?.deletedReceipts],
  (deleted): DeletedReceipt[] => asList<DeletedReceipt>(deleted),
);

/** A period that was opened on an earlier day: sales of today don't belong to it. */
export const isOutdated = ({ createdAt }: { readonly createdAt?: number }, now: DateTime = DateTime.now()): boolean =>
  createdAt !== undefined && DateTime.fromMillis(createdAt).startOf('day') < now.startOf('day');

// Any period

export const posPeriodIsOpenSelector =
  () =>
  (state: State, props: { periodId?: string | null }): boolean => {
    const period = periodSelector(state, props);
    // The placeholder of a period that is still being read has no createdAt, so it isn't open.
    return Boolean(period?.createdAt && !period.closedAt);
  };

// The period on screen

export const visiblePeriodSelector = (state: State) => state.pos.visiblePeriod;
export const visiblePeriodId = (state: State): string | undefined => visiblePeriodSelector(state).id;
export const visiblePeriodIsLoading = (state: State): boolean => Boolean(visiblePeriodSelector(state).intent);

const heldVisiblePeriod = (state: State) => periodSelector(state, { periodId: visiblePeriodId(state) });

/**
 * A visible period that isn't held counts as open here, unlike in posPeriodIsOpenSelector.
 */
export const visiblePeriodIsOpen = (state: State): boolean => !heldVisiblePeriod(state)?.closedAt;
export const visiblePeriodCreatedAt = (state: State) => heldVisiblePeriod(state)?.createdAt;
export const visiblePeriodClosedAt = (state: State) => heldVisiblePeriod(state)?.closedAt;
export const visiblePeriodDate = createSelector([visiblePeriodCreatedAt], dateOf);
export const visiblePeriodClosingDate = createSelector([visiblePeriodClosedAt], dateOf);

/** The days that the period covers, the last one first. */
export const visiblePeriodHighlightDates = createSelector(
  [visiblePeriodDate, visiblePeriodClosingDate],
  (opened, closed): readonly DateTime[] => {
    if (!opened) return [];
    if (!closed) return [opened];
    const days: DateTime[] = [];
    // Both ends are cut to midnight, or a late opening would lose the first day: opened on the 3rd
    // at 22:00 and closed on the 5th at 01:00 gives the 5th, 4th and 3rd.
    for (let day = closed.startOf('day'); day >= opened.startOf('day'); day = day.minus({ days: 1 })) days.push(day);
    return days;
  },
);
