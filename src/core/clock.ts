import { createSelector } from '@reduxjs/toolkit';
import { call, put, select, takeEvery } from 'typed-redux-saga';
import { formatDate, parseDate } from '../helpers/dates';
import {
  autoTimeSettingWasChecked,
  currentDayHasChanged,
  currentTimeChanged,
  currentTimeSelector,
} from './globalUI/state';
import type { State } from './store/state';

const currentDayText = createSelector(currentTimeSelector, (time) => formatDate(time, 'isoDay'));

/** Midnight of the current day; the same value all day long. Opening a salon can change the time zone. */
export const currentDaySelector = createSelector(
  currentDayText,
  (state: State) => currentTimeSelector(state).zoneName ?? undefined,
  (day, zone) => parseDate(day, 'isoDay', zone),
);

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
  let lastDay = yield* select(currentDayText);
  yield* takeEvery(currentTimeChanged, checkTimeSetting);
  yield* takeEvery(currentTimeChanged, function* noticeNewDay() {
    const day = yield* select(currentDayText);
    if (day === lastDay) return;
    lastDay = day;
    yield* put(currentDayHasChanged());
  });
}
