import { OrderedMap } from 'immutable';
import type { SelectItem, SelectItems } from '../../components/selects/items';
import { ROUTES } from '../../core/routeNames';
import type { Translate } from '../../i18n/translation';

/** An entry of a menu, or of the list of actions, as something that a code can open. */
export interface Right {
  /** Translation key. */
  readonly localizedTitle?: string;
  readonly value?: string;
  readonly skipCheckAccess?: boolean;
  readonly children?: readonly Right[];
}

interface Offered {
  /** The master code chooses from everything, the others from what it guards. */
  readonly isMaster: boolean;
  readonly restrictedRoutes: readonly string[];
  readonly translate: Translate;
}

/** What the form of a code offers to check, by route value. */
export function offeredRights(rights: readonly Right[], offered: Offered, isInherited = false): SelectItems {
  const { isMaster, restrictedRoutes, translate } = offered;
  const items = rights.flatMap(({ value, localizedTitle, skipCheckAccess, children = [] }): [string, SelectItem][] => {
    if (!value || skipCheckAccess || (value === ROUTES.ACCESS_CODES && !isMaster)) return [];
    // The screen on which codes are made always needs the master code.
    const isDisabled = isInherited || value === ROUTES.ACCESS_SETTINGS;
    const inner = offeredRights(children, offered, isDisabled);
    if (inner.isEmpty() && !isMaster && !restrictedRoutes.includes(value)) return [];
    const name = translate(localizedTitle ?? value);
    return [[value, { name, ...(isDisabled && { isDisabled }), ...(!inner.isEmpty() && { children: inner }) }]];
  });
  // Entries that share a right are one entry, under the first of their names.
  return OrderedMap(items.toReversed()).reverse();
}
