import type { RouteValue } from '../../core/routeNames';
import type { State } from '../../core/store/state';
import type { RouteManager, RouteScreen } from './routeScreens';

export interface RouteEntry {
  /** Key of the label in the menu and in the list of permissions. */
  readonly localizedTitle?: string;
  /** Identity of the entry, and the permission that opens it. */
  readonly value?: RouteValue;
  /** The screen that the entry opens; sections and permissions have none. */
  readonly screen?: RouteScreen;
  /** A header of periods inside which the screen is shown; that of a section applies to its entries. */
  readonly manager?: RouteManager;
  /** The entry stands in its tree only while this holds. */
  readonly when?: (state: State) => boolean;
  /** Something that an access code can allow, but no place to go to. */
  readonly isPermissionOnly?: boolean;
  /** The coarsest period that a user without temporal access may look at. */
  readonly minimalPeriod?: 'byDay' | 'byMonth' | 'byYear';
  /** Which tab of a screen with several tabs the entry opens. */
  readonly tabId?: number;
  readonly withRelooking?: boolean;
  /** No access code is ever asked for this entry. */
  readonly skipCheckAccess?: boolean;
  readonly path?: string;
  readonly children?: readonly RouteEntry[];
  /** Read by the entry's own screen. */
  readonly activeTabIndex?: number;
  readonly isClickAndCollect?: boolean;
  readonly isClickAndShop?: boolean;
}

export const route = (
  value: RouteValue | undefined,
  localizedTitle: string,
  fields: Omit<RouteEntry, 'value' | 'localizedTitle'> = {},
): RouteEntry => ({ value, localizedTitle, ...fields });

/** The tabs of one statistics screen, as entries. Each keeps its number when one before it is hidden. */
export const statisticsTabs = (...entries: readonly RouteEntry[]): RouteEntry[] =>
  entries.map((entry, tabId) => ({ ...entry, tabId, minimalPeriod: 'byDay' }));
