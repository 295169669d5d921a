/*
 * Looks up held periods by id in the store's Map; an id that the Map lacks gives undefined.
 */
import type { State } from '../../core/store/state';
import type { HeldPosPeriod } from './records';
import type { HeldPosPeriods } from './state';

export const periodsSelector = (state: State): HeldPosPeriods => state.pos.periods;

export const periodSelector = (state: State, { periodId }: { periodId?: string | null }): HeldPosPeriod | undefined =>
  periodsSelector(state).get(periodId ?? '');
