import { createSelector } from '@reduxjs/toolkit';
import { call, type SagaGenerator, takeLatest } from 'typed-redux-saga';
import { getBusinessSettings } from '../../core/business/selectors';
import { action } from '../../core/store/action';
import type { State } from '../../core/store/state';
import { updateMap } from '../../data/database';
import { asList } from '../../helpers/lists';
import { overlay } from '../../helpers/overlay';
import { type DatevAccounts, type DatevSettings, SKR3 } from './datevAccounts';
import type { DatevChoice } from './datevChoice';

const NOTHING_SET: DatevSettings = {};

export const datevSettingsSelector = (state: State): DatevSettings =>
  getBusinessSettings(state)?.pos?.datevSettings ?? NOTHING_SET;

export const userUpdatedDatevSettings = action<{ datevSettings: DatevSettings }>('USER_UPDATED_DATEV_SETTINGS');

export const storedDatevChoice = createSelector(
  datevSettingsSelector,
  ({ owners, exportType = 'SKR3', customDatev }): DatevChoice => ({
    owner: asList(owners).find(({ to }) => !to)?.calendarId ?? null,
    exportType,
    accounts: overlay<DatevAccounts>(SKR3, customDatev),
  }),
);

export function* datevSettingsSideEffects({ businessId }: { businessId: string }): SagaGenerator<void> {
  yield* takeLatest(userUpdatedDatevSettings, function* ({ payload }) {
    try {
      yield* call(updateMap, `businesses/${businessId}/settings/pos/datevSettings`, payload.datevSettings);
    } catch (error) {
      console.warn('The settings of the DATEV export were not saved.', error);
    }
  });
}
