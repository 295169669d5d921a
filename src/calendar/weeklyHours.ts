import { createSelector } from '@reduxjs/toolkit';
import { currentBusiness } from '../core/business/selectors';
import type { State } from '../core/store/state';
import { weeklyHoursOf } from './openingHours';

/** Tells the weekly hours of the open salon that apply on a day ("2026-05-10"). */
export const weeklyHoursSelector = createSelector(
  [
    (state: State) => currentBusiness(state)?.openingHours,
    (state: State) => currentBusiness(state)?.formerOpeningHours,
  ],
  (openingHours, formerOpeningHours) => weeklyHoursOf({ openingHours, formerOpeningHours }),
);
