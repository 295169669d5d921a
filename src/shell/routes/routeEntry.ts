import type { AnyComponent } from '../../core/globalUI/records';
import type { RouteValue } from '../../core/routeNames';

export interface RouteEntry {
  /** Key of the label in the menu and in the list of permissions. */
  readonly localizedTitle?: string;
  /** French label, used where the key gives no text. */
  readonly title?: string;
  /** Identity of the entry, and the permission that opens it. */
  readonly value?: RouteValue;
  /** The screen that the entry opens; sections and permissions have none. */
  readonly component?: AnyComponent;
  /** A header of periods inside which the screen is shown; that of a section applies to its entries. */
  readonly manager?: AnyComponent;
  /** The coarsest period that a user without temporal access may look at. */
  readonly minimalPeriod?: 'byDay' | 'byMonth';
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
  title: string,
  fields: Omit<RouteEntry, 'value' | 'localizedTitle' | 'title'> = {},
): RouteEntry => ({ value, localizedTitle, title, ...fields });

/** The entries whose condition holds, in order. */
export const present = (...entries: readonly (RouteEntry | false)[]): RouteEntry[] =>
  entries.filter((entry) => entry !== false);

/** The tabs of one statistics screen, as entries. Each keeps its number when one before it is hidden. */
export const statisticsTabs = (...entries: readonly (RouteEntry | false)[]): RouteEntry[] =>
  entries.flatMap((entry, tabId) => (entry ? { ...entry, tabId, minimalPeriod: 'byDay' } : []));
