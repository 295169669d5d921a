import { createSelector } from '@reduxjs/toolkit';
import { hasPOS } from '../../core/business/countryGates';
import { ROUTES } from '../../core/routeNames';
import type { State } from '../../core/store/state';
import { ADMIN_TREE } from './adminRoutes';
import { CALENDAR_TREE } from './calendarRoutes';
import type { Condition } from './conditions';
import { CUSTOMERS_TREE } from './customersRoutes';
import { POS_TREE } from './posRoutes';
import type { RouteEntry } from './routeEntry';

type Tree = readonly RouteEntry[];

const conditionsOf = (tree: Tree): Condition[] =>
  tree.flatMap(({ when, children = [] }) => [...(when ? [when] : []), ...conditionsOf(children)]);

const kept = (tree: Tree, isKept: (entry: RouteEntry) => boolean): Tree =>
  tree.filter(isKept).map((entry) => (entry.children ? { ...entry, children: kept(entry.children, isKept) } : entry));

/** The entries whose condition holds. Built again only when an answer changes, so that a menu stays as it was left. */
function treeOf(tree: Tree, isWanted: (entry: RouteEntry) => boolean) {
  const conditions = [...new Set(conditionsOf(tree))];
  const answers = (state: State) => conditions.map((holds) => Number(holds(state))).join('');
  return createSelector([answers], (given) => {
    const holding = new Set(conditions.filter((_, index) => given[index] === '1'));
    return kept(tree, (entry) => isWanted(entry) && (!entry.when || holding.has(entry.when)));
  });
}

const isPlace = ({ isPermissionOnly }: RouteEntry) => !isPermissionOnly;

export const adminTree = treeOf(ADMIN_TREE, isPlace);
export const posTree = treeOf(POS_TREE, isPlace);
export const customersTree = treeOf(CUSTOMERS_TREE, isPlace);

/** What an access code can allow, by tab: places to go to, and actions. */
export const permissionTrees = {
  calendar: treeOf(CALENDAR_TREE, () => true),
  pos: treeOf(POS_TREE, () => true),
  customers: treeOf(CUSTOMERS_TREE, () => true),
  admin: treeOf(ADMIN_TREE, () => true),
};

/** The same as one tree, with a section for each tab that the salon has. */
export const permissions = createSelector(
  [permissionTrees.calendar, permissionTrees.pos, permissionTrees.customers, permissionTrees.admin, hasPOS],
  (calendar, pos, customers, admin, hasRegister): Tree => [
    { value: ROUTES.CALENDAR, localizedTitle: 'routes/main/calendar', children: calendar },
    ...(hasRegister ? [{ value: ROUTES.POS, localizedTitle: 'routes/main/pos', children: pos }] : []),
    { value: ROUTES.CUSTOMERS, localizedTitle: 'routes/main/customers', children: customers },
    { value: ROUTES.ADMIN, localizedTitle: 'routes/main/admin', children: admin },
  ],
);

/** Sections and entries that open a screen. */
const withScreens = (tree: Tree): Tree =>
  tree
    .map((section) => ({ ...section, children: section.children?.filter(({ screen }) => screen) ?? [] }))
    .filter(({ children }) => children.length > 0);

export const adminMenu = createSelector([adminTree], withScreens);
export const posMenu = createSelector([posTree], withScreens);
export const customersMenu = createSelector([customersTree], withScreens);
