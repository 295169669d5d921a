import { createSelector } from '@reduxjs/toolkit';
import type { DateTime } from 'luxon';
import { call, put, select, takeEvery } from 'typed-redux-saga';
import { formatDate, parseDate } from '../helpers/dates';
import {
  autoTimeSettingWasChecked,
  currentDayHasChanged,
  currentTimeChanged,
  currentTimeSelector,
} from './globalUI/state';

export { currentTimeSelector };

const currentDayText = createSelector(currentTimeSelector, (time) => formatDate(time, 'isoDay'));

/** Midnight of the current day; the same value all day long. */
export const currentDaySelector = createSelector(currentDayText, (day) => parseDate(day, 'isoDay'));

/** No browser tells whether the clock is set by hand, and none sets it: it counts as automatic. */
const timeIsAuto = async (): Promise<number> => 1;

function* checkTimeSetting() {
  try {
    yield* put(autoTimeSettingWasChecked({ isAuto: yield* call(timeIsAuto) }));
  } catch (error) {
    console.warn(error);
  }
}

export function* currentTimeSideEffects() {
  let lastDay: DateTime = yield* select(currentDaySelector);
  yield* takeEvery(currentTimeChanged, checkTimeSetting);
  yield* takeEvery(currentTimeChanged, function* noticeNewDay() {
    const day = yield* select(currentDaySelector);
    const isNew = !day.hasSame(lastDay, 'day');
    lastDay = day;
    if (isNew) yield* put(currentDayHasChanged());
  });
}
