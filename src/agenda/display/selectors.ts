import { createSelector } from '@reduxjs/toolkit';
import { OrderedMap } from 'immutable';
import type { CalendarSetting, CalendarSettings } from '../../core/business/records';
import { currentBusiness } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { SETTINGS_DATA_LIST, settingKey } from '../picture/displaySettings';

export const useColoredCalendar = (state: State): boolean =>
  currentBusiness(state)?.settings.useColoredCalendar ?? false;

const NO_SETTINGS: CalendarSettings = {};

export const getCalendarSettings = (state: State): CalendarSettings =>
  currentBusiness(state)?.settings.calendar ?? NO_SETTINGS;

/** Whether and where one thing is shown: the first is the colour, which has a setting of its own. */
const calendarSetting = (
  settings: CalendarSettings,
  isColored: boolean,
  key: string,
  index: number,
): CalendarSetting => ({
  enabled: index === 0 ? isColored : (settings[key]?.enabled ?? true),
  order: settings[key]?.order ?? index,
});

export const useCalendarSettings = ({ key, index }: { key: string; index: number }) =>
  createSelector(getCalendarSettings, useColoredCalendar, (settings, isColored) =>
    calendarSetting(settings, isColored, key, index),
  );

export const getSettingsCalendar = createSelector(getCalendarSettings, useColoredCalendar, (settings, isColored) =>
  OrderedMap(
    SETTINGS_DATA_LIST.map((name, index): [string, CalendarSetting] => {
      const key = settingKey(name);
      return [key, calendarSetting(settings, isColored, key, index)];
    }),
  ),
);

export const getSettingsDataList = createSelector(
  getSettingsCalendar,
  (settings): CalendarSettings => settings.toObject(),
);

export const getPendingCalendarSettings = (state: State) => currentBusiness(state)?.pendingCalendarSettings;
