import { routeHasChanged } from '../../core/globalUI/state';
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';

/** The band above the agenda in which the hours of staff are shown and changed. */

export const toggleAttendancesMenu = action('TOGGLE_ATTENDANCES_MENU');
/** Opens it, if need be after an access code. */
export const requestToggleAttendancesMenu = action('REQUEST_TOGGLE_ATTENDANCES_MENU');

export const displayingAttendancesMenu = reducer<boolean>(false, (slice) =>
  slice.on(toggleAttendancesMenu, (isOpen) => !isOpen).on(routeHasChanged, () => false),
);

export const getIsDisplayingAttendancesMenu = (state: State): boolean => state.displayingAttendancesMenu;
