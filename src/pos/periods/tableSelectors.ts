/*
 * Works out what a screen shows of one register period: its tables, revenues, cash and
 * instalments. Each export is a factory; its user calls it once and keeps the result, since a
 * selector made anew on each render has no earlier result to reuse. The inputs are read from the
 * state first, and the functions of tables and instalments run again only when one of them
 * changes.
 */
import { createSelector } from '@reduxjs/toolkit';
import { businessCalendarTypes } from '../../core/business/calendars';
import { keepEqual } from '../../helpers/keepEqual';
import { cashFromInstalments, instalmentRows } from '../deferredPayments/instalments';
import { deferredPaymentsSelector } from '../deferredPayments/state';
import { periodSelector } from './periodSelector';
import type { PosPeriod } from './records';
import { describeCash, operationsTable, paymentsTable, receiptsTable, revenuesOf } from './tables';

/** Each screen makes its own selectors, so that two periods on screen don't push each other out of memory. */

const NOTHING: PosPeriod = {};

/**
 * The default stands in for an undefined period, so that a screen gets an empty table instead of
 * none.
 */
export const posPeriodReceiptsSelector = () =>
  createSelector([periodSelector], (period = NOTHING) => receiptsTable(period));

/**
 * Any change to the period builds new rows, even where no payment changed. The former table
 * therefore goes through keepEqual, and its result is the former one for the next run. The
 * variable belongs to one call of the factory, so selectors don't share it.
 */
export const posPeriodPaymentsSelector = () => {
  let former: ReturnType<typeof paymentsTable> | undefined;
  return createSelector([periodSelector], (period = NOTHING) => {
    former = keepEqual(former, paymentsTable(period));
    return former;
  });
};

export const posPeriodOperationsSelector = () =>
  createSelector([periodSelector], (period = NOTHING) => operationsTable(period));

export const posPeriodRevenuesSelector = () =>
  createSelector([periodSelector, businessCalendarTypes], (period = NOTHING, types) => revenuesOf(period, types));

/** Null while the period is not there. */
export const posPeriodDescriptionSelector = () =>
  createSelector([periodSelector, deferredPaymentsSelector], (period, deferredPayments) =>
    period && !period.loading ? describeCash(period, deferredPayments.values()) : null,
  );

/** What instalments brought in during the period, in cash and altogether. */
export const deferredPaymentsAmountPaidInCashDuringPOSPeriod = () =>
  createSelector([periodSelector, deferredPaymentsSelector], (period, deferredPayments) =>
    cashFromInstalments(deferredPayments.values(), period),
  );
export const paidTransactionsDuringPos = () =>
  createSelector([periodSelector, deferredPaymentsSelector], (period, deferredPayments) =>
    instalmentRows(deferredPayments.values(), period),
  );
