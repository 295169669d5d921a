import { DateTime } from 'luxon';
import { UI } from '../../components/theme/ui';
import { systemName } from '../../platform/system';
import { action, preparedAction } from '../store/action';
import { signsOut } from '../store/leaving';
import { reducer } from '../store/reducer';
import type { State } from '../store/state';
import type {
  AppUpdate,
  DropdownRecord,
  GlobalUI,
  ModuleTab,
  PromptRecord,
  RouteClearing,
  RouteRecord,
  SecondRouteRecord,
} from './records';

export const appLoadedStateChanged = action<{ hasLoaded: boolean }>('APP_LOADED_STATE_CHANGED');
export const currentBusinessChanged = action<{ businessId: string | null }>('CURRENT_BUSINESS_CHANGED');
export const currentTimeChanged = preparedAction('CURRENT_TIME_CHANGED', () => ({ currentTime: DateTime.now() }));
export const currentDayHasChanged = preparedAction('CURRENT_DAY_CHANGED', () => undefined);
export const leftPanelVisibilityChanged = preparedAction('LEFT_PANEL_VISIBILITY_CHANGED', () => undefined);
export const screenSizeChanged = action<{ width: number; height: number }>('SCREEN_SIZE_CHANGED');
export const currentDropdownChanged = preparedAction(
  'CURRENT_DROPDOWN_CHANGED',
  (dropdown?: DropdownRecord | null) => ({ dropdown }),
);
export const currentDropdownWasToggled = preparedAction('CURRENT_DROPDOWN_WAS_TOGGLED', (dropdown: DropdownRecord) => ({
  dropdown,
}));
export const currentPromptHasChanged = preparedAction('CURRENT_PROMPT_HAS_CHANGED', (prompt?: PromptRecord | null) => ({
  prompt,
}));
export const pushPromptToQueue = preparedAction('NEW_PROMPT_TO_QUEUE', (prompt: PromptRecord) => ({ prompt }));
export const displayNextPompt = action('DISPLAY_NEXT_PROMPT');
export const routeHasChanged = preparedAction('ROUTE_HAS_CHANGED', (route?: RouteRecord | RouteClearing | null) => ({
  route,
}));
export const secondRouteHasChanged = preparedAction(
  'SECOND_ROUTE_HAS_CHANGED',
  (secondRoute?: SecondRouteRecord | null) => ({ secondRoute }),
);
export const onlineStatusChanged = preparedAction('ONLINE_STATUS_CHANGED', (online: boolean) => ({ online }));
/** Raised by the database connection itself. */
export const presenceStatusChanged = action<{ connected: boolean }>('PRESENCE_STATUS_CHANGED');
export const userSawAppUpdate = action('USER_SAW_APP_UPDATE');
export const userNavigatedToModuleTab = preparedAction(
  'USER_NAVIGATED_TO_MODULE_TAB',
  ({
    tab,
    dismissRoute,
    tabIndex,
    navigateProps = {},
  }: {
    tab: ModuleTab;
    dismissRoute?: boolean;
    tabIndex?: number;
    navigateProps?: Record<string, unknown>;
  }) => ({ tab, dismissRoute, tabIndex, navigateProps }),
);
export const autoTimeSettingWasChecked = action<{ isAuto: unknown }>('AUTO_TIME_SETTING_WAS_CHECKED');
export const resetTabIndex = action('RESET_TAB_INDEX');
export const stripeIsSafe = action<{ isSafe: boolean }>('STRIPE_IS_SAFE');
export const hideNoInternetWarning = action('USER_HID_NO_INTERNET_WARNING');
export const currentAppVersionIs = preparedAction('CURRENT_APP_VERSION', (version: string) => version);
/** Raised by the monitors of update notices. */
export const newAppUpdate = action<{ appUpdate: AppUpdate }>('NEW_APP_UPDATE');
export const lastAppVersionChanged = action<{ appUpdate: AppUpdate }>('LAST_APP_VERSION_CHANGED');
export const codePushReady = preparedAction('CODE_PUSH_READY', (appUpdate: AppUpdate) => appUpdate);

const initialState = (): GlobalUI => {
  const now = DateTime.now();
  const showLeftPanel = systemName !== 'ios' || UI.isLargeScreen;
  return {
    screenSize: {},
    currentTime: now,
    today: now,
    currentBusiness: null,
    showLeftPanel,
    leftPanelShouldFloat: !showLeftPanel,
    currentDropdown: null,
    currentRoute: null,
    currentSecondRoute: null,
    promptQueue: [],
    connected: false,
    lostConnectionAt: null,
    tab: 'CALENDAR',
    tabIndex: 0,
    navigateProps: {},
    noInternetWarningIsHidden: false,
    timeSettingIsAuto: true,
  };
};

const changedRoute = (current: RouteRecord | null, route?: RouteRecord | RouteClearing | null): RouteRecord | null => {
  if (route && '__clearUnlessPresent' in route) {
    return current && current.name !== route.__clearUnlessPresent ? current : null;
  }
  return route ?? null;
};

/** Opening a salon can change the time zone: the day begins elsewhere then. */
const isSameDay = (day: DateTime, time: DateTime): boolean => day.zone.equals(time.zone) && day.hasSame(time, 'day');

export const globalUI = reducer<GlobalUI>(initialState(), (slice) =>
  slice
    .when(signsOut, ({ screenSize, currentAppVersion, connected, lostConnectionAt, online }) => ({
      ...initialState(),
      screenSize,
      connected,
      lostConnectionAt,
      ...(currentAppVersion !== undefined && { currentAppVersion }),
      ...(online !== undefined && { online }),
    }))
    .on(appLoadedStateChanged, (state, { hasLoaded }) => ({ ...state, hasLoaded }))
    .on(currentBusinessChanged, (state, { businessId }) => ({ ...state, currentBusiness: businessId ?? null }))
    .on(currentTimeChanged, (state, { currentTime }) => ({
      ...state,
      currentTime,
      today: isSameDay(state.today, currentTime) ? state.today : currentTime,
    }))
    .on(leftPanelVisibilityChanged, (state) => ({ ...state, showLeftPanel: !state.showLeftPanel }))
    .on(screenSizeChanged, (state, { width, height }) =>
      state.screenSize.width === width && state.screenSize.height === height
        ? state
        : { ...state, screenSize: { width, height } },
    )
    .on(currentDropdownChanged, (state, { dropdown }) => ({ ...state, currentDropdown: dropdown ?? null }))
    .on(currentDropdownWasToggled, (state, { dropdown }) => ({
      ...state,
      currentDropdown: state.currentDropdown?.component === dropdown.component ? null : dropdown,
    }))
    .on(currentPromptHasChanged, (state, { prompt }) => ({ ...state, currentPrompt: prompt ?? null }))
    .on(pushPromptToQueue, (state, { prompt }) => ({ ...state, promptQueue: [...state.promptQueue, prompt] }))
    .on(displayNextPompt, (state) => {
      const [currentPrompt, ...promptQueue] = state.promptQueue;
      return currentPrompt ? { ...state, currentPrompt, promptQueue } : state;
    })
    .on(routeHasChanged, (state, { route }) => ({ ...state, currentRoute: changedRoute(state.currentRoute, route) }))
    .on(secondRouteHasChanged, (state, { secondRoute }) => ({ ...state, currentSecondRoute: secondRoute ?? null }))
    .on(onlineStatusChanged, (state, { online }) => ({ ...state, online }))
    .on(presenceStatusChanged, (state, { connected }) => ({
      ...state,
      connected,
      lostConnectionAt: connected ? null : DateTime.now(),
    }))
    .on(userSawAppUpdate, (state) => ({ ...state, appVersion: { ...state.appVersion, dismissed: true } }))
    .on(userNavigatedToModuleTab, (state, { tab, tabIndex, navigateProps, dismissRoute }) => ({
      ...state,
      tab,
      tabIndex: tabIndex ?? 0,
      // The menu follows each request, also when somebody asks for the same once more.
      navigateProps: { ...navigateProps },
      currentRoute: dismissRoute ? null : state.currentRoute,
    }))
    .on(autoTimeSettingWasChecked, (state, { isAuto }) => ({ ...state, timeSettingIsAuto: Boolean(isAuto) }))
    .on(resetTabIndex, (state) => ({ ...state, tabIndex: 0, navigateProps: {} }))
    .on(stripeIsSafe, (state, { isSafe }) => ({ ...state, isSafe }))
    .on(hideNoInternetWarning, (state) => ({ ...state, noInternetWarningIsHidden: true }))
    .on(currentAppVersionIs, (state, currentAppVersion) => ({ ...state, currentAppVersion }))
    .on(newAppUpdate, (state, { appUpdate }) => ({
      ...state,
      appVersion: { ...appUpdate, dismissed: false, codePushReady: false },
    }))
    .on(lastAppVersionChanged, (state, { appUpdate }) => ({ ...state, appVersion: { ...appUpdate, dismissed: false } }))
    .on(codePushReady, (state, appUpdate) => ({
      ...state,
      appVersion: { ...appUpdate, dismissed: false, codePushReady: true },
    })),
);

export const currentBusinessId = ({ globalUI }: State): string | null => globalUI.currentBusiness;
export const isConnected = ({ globalUI }: State): boolean => globalUI.connected;
export const isOnline = ({ globalUI }: State): boolean => globalUI.online !== false;
/** A line that is lost for a moment is noticed by the device, or by the database, or by both. */
export const hasLine = (state: State): boolean => isConnected(state) && isOnline(state);
export const appHasLoaded = ({ globalUI }: State): boolean => globalUI.hasLoaded === true;
export const screenSize = ({ globalUI }: State) => globalUI.screenSize;
/** Follows the size of the window, unlike the theme's `UI.isLargeScreen`. */
export const getIsLargeScreen = ({ globalUI }: State): boolean =>
  (globalUI.screenSize.width ?? 0) >= UI.largeScreenThreshold;
export const isUpright = ({ globalUI }: State): boolean =>
  (globalUI.screenSize.width ?? UI.uprightBelow) < UI.uprightBelow;
export const getLeftPanelWidth = (state: State): number =>
  systemName !== 'ios' && getIsLargeScreen(state) ? UI.leftPanelLargeWidth : UI.leftPanelWidth;
export const currentTimeSelector = ({ globalUI }: State): DateTime => globalUI.currentTime;
export const getCurrentTab = ({ globalUI }: State): ModuleTab => globalUI.tab;
export const getTabIndex = ({ globalUI }: State): number => globalUI.tabIndex;
export const noInternetWarningIsHidden = ({ globalUI }: State): boolean => globalUI.noInternetWarningIsHidden;
