/*
 * Reads the DATEV export settings out of the store, turns them into what a form shows, and builds
 * the settings to write back. The stored settings become a choice with its defaults filled in; an
 * edited choice is compared with it, checked, and turned into new settings. The saga writes the
 * settings that arrive with the action, so what must hold for them is checked before the dispatch.
 */
import { createSelector } from '@reduxjs/toolkit';
import { call, type SagaGenerator, takeLatest } from 'typed-redux-saga';
import { type DatevAccounts, type DatevExportType, type DatevSettings, SKR3 } from '../../accounting/datevAccounts';
import { getBusinessSettings } from '../../core/business/selectors';
import { action } from '../../core/store/action';
import type { State } from '../../core/store/state';
import { updateMap } from '../../data/database';
import { deepEqual } from '../../helpers/deepEqual';
import { asList } from '../../helpers/lists';
import { overlay } from '../../helpers/overlay';

/**
 * One shared object gives the selector the same reference each time nothing is stored; a new one
 * on each call would make the memoized choice be computed again.
 */
const NOTHING_SET: DatevSettings = {};

export const datevSettingsSelector = (state: State): DatevSettings =>
  getBusinessSettings(state)?.pos?.datevSettings ?? NOTHING_SET;

export const userUpdatedDatevSettings = action<{ datevSettings: DatevSettings }>('USER_UPDATED_DATEV_SETTINGS');

/** What the form of the settings shows. */
export interface DatevChoice {
  /** The calendar of whoever manages the salon. */
  readonly owner: string | null;
  readonly exportType: DatevExportType;
  readonly accounts: DatevAccounts;
}

export const storedDatevChoice = createSelector(
  datevSettingsSelector,
  ({ owners, exportType = 'SKR3', customDatev }): DatevChoice => ({
    owner: asList(owners).find(({ to }) => !to)?.calendarId ?? null,
    exportType,
    accounts: overlay<DatevAccounts>(SKR3, customDatev),
  }),
);

/** What is wrong with the number of an account, as the key of a text. */
export function accountError(account: string): string | undefined {
  if (account === '') return 'datevSettings/CustomDatev/errors/emptyField';
  // Whole numbers with an optional minus pass: "-12" does, "1 200" and "12.5" don't.
  return /^-?\d+$/.test(account) ? undefined : 'datevSettings/CustomDatev/errors/needOnlyNumber';
}

const areValid = (accounts: DatevAccounts): boolean =>
  Object.values(accounts).every((group) => Object.values<string>(group).every((account) => !accountError(account)));

/**
 * Account numbers are checked only for the type CUSTOM, so a faulty one doesn't block another
 * export type.
 */
export const canSaveDatevChoice = (stored: DatevChoice, chosen: DatevChoice): boolean =>
  !deepEqual(stored, chosen) && (chosen.exportType !== 'CUSTOM' || areValid(chosen.accounts));

/** The settings after a save, which begins a new entry in the history of managers. */
export function savedDatevSettings(settings: DatevSettings, chosen: DatevChoice, now: number): DatevSettings {
  const owners = asList(settings.owners);
  // Without an open entry this is -1, which matches no index: nothing is closed and the new entry
  // is just added.
  const current = owners.findIndex(({ to }) => !to);
  const former = owners.map((owner, index) => (index === current ? { ...owner, to: now } : owner));
  return {
    owners: [...former, { calendarId: chosen.owner, from: now }],
    exportType: chosen.exportType,
    customDatev: chosen.exportType === 'CUSTOM' ? chosen.accounts : overlay<DatevAccounts>(SKR3, settings.customDatev),
  };
}

export function* datevSettingsSideEffects({ businessId }: { businessId: string }): SagaGenerator<void> {
  yield* takeLatest(userUpdatedDatevSettings, function* ({ payload }) {
    try {
      yield* call(updateMap, `businesses/${businessId}/settings/pos/datevSettings`, payload.datevSettings);
    } catch (error) {
      // Caught inside the worker, since an uncaught error would end the watcher and later saves
      // would go unheard.
      console.warn('The settings of the DATEV export were not saved.', error);
    }
  });
}
