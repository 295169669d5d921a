import { createSelector } from '@reduxjs/toolkit';
import { OrderedMap } from 'immutable';
import type { CalendarSetting, CalendarSettings } from '../../core/business/records';
import { currentBusiness } from '../../core/business/selectors';
import type { State } from '../../core/store/state';

/** What an appointment on the agenda can show, in its first order. */
const CALENDAR_SETTINGS = ['color', 'hours', 'customerName', 'services', 'titleOrNote', 'linkedAgenda'] as const;

const calendarSettingKey = (name: (typeof CALENDAR_SETTINGS)[number]): string =>
  name === 'color' ? 'useColoredCalendar' : `show${name.charAt(0).toUpperCase()}${name.slice(1)}Calendar`;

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
    CALENDAR_SETTINGS.map((name, index): [string, CalendarSetting] => {
      const key = calendarSettingKey(name);
      return [key, calendarSetting(settings, isColored, key, index)];
    }),
  ),
);

export const getSettingsDataList = createSelector(
  getSettingsCalendar,
  (settings): CalendarSettings => settings.toObject(),
);

export const getPendingCalendarSettings = (state: State) => currentBusiness(state)?.pendingCalendarSettings;
