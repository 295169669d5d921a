import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';

/** Whether the form of a service shows all its fields: a choice of the tablet. */
export const userToggledServiceDisplayMode = action<{ displayMode: boolean }>('USER_TOGGLED_SERVICE_DISPLAY_MODE');
export const displayModeHasChanged = action<{ displayMode: boolean }>('DISPLAY_MODE_HAS_CHANGED');

interface Settings {
  readonly displayMode?: boolean;
}

const withMode = (state: Settings, { displayMode }: { displayMode: boolean }): Settings => ({ ...state, displayMode });

export const settingsReducer = reducer<Settings>({}, (slice) =>
  slice.on(userToggledServiceDisplayMode, withMode).on(displayModeHasChanged, withMode),
);

export const getServiceDisplayMode = ({ settingsReducer: { displayMode = false } }: State): boolean => displayMode;
