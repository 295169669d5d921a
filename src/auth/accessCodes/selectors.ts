import { createSelector } from '@reduxjs/toolkit';
import { ROUTES } from '../../core/routeNames';
import type { State } from '../../core/store/state';
import {
  ACTIONS_TO_ROUTES,
  type AccessCode,
  ADMIN_ACCESS_CODE_ID,
  isRestrictedAction,
  type RestrictedAction,
} from './records';

const NO_CODES: Readonly<Record<string, AccessCode>> = {};
const NO_ROUTES: readonly string[] = [];

const RESTRICTED_ACTIONS = Object.keys(ACTIONS_TO_ROUTES).filter(isRestrictedAction);

/** False in the first moment of an open salon. Until then, what a code may guard waits. */
export const accessCodesHaveArrived = ({ accessCodes }: State): boolean => accessCodes.businessAccessCodes !== null;

export const currentAccessCode = ({ accessCodes }: State): AccessCode | null => accessCodes.currentAccessCode;

/** Every code by its id, the master code included. */
export const businessAccessCodesChildren = ({ accessCodes }: State): Readonly<Record<string, AccessCode>> =>
  accessCodes.businessAccessCodes?.children ?? NO_CODES;

export const getMasterCodeNode = (state: State): AccessCode | undefined =>
  businessAccessCodesChildren(state)[ADMIN_ACCESS_CODE_ID];

export const getMasterCode = ({ accessCodes }: State): string | undefined => accessCodes.businessAccessCodes?.posAdmin;

export const getMobileWritesCode = ({ accessCodes }: State): unknown =>
  accessCodes.businessAccessCodes?.mobileWritesCode;

export const businessHasAccessCodes = (state: State): boolean => Boolean(getMasterCode(state));

const currentAccessCodeIsMasterCode = (state: State): boolean => currentAccessCode(state)?.isMaster === true;

/** Nothing is closed: the salon has no codes, or the master code is in use. */
export const isFreeToGo = (state: State): boolean =>
  accessCodesHaveArrived(state) && (!businessHasAccessCodes(state) || currentAccessCodeIsMasterCode(state));

/** The actions that need a code, as route values. */
export const restrictedActions = createSelector([getMasterCodeNode], (master): readonly string[] =>
  master
    ? RESTRICTED_ACTIONS.filter((name) => !master.allowedActions[name]).map((name) => ACTIONS_TO_ROUTES[name])
    : NO_ROUTES,
);

/** Everything that needs a code, as route values. */
export const restrictedRoutes = createSelector([getMasterCodeNode, restrictedActions], (master, actions) =>
  master ? [...(master.restrictedRoutes ?? []), ...actions] : NO_ROUTES,
);

const isRestricted = (state: State, route: string): boolean => restrictedRoutes(state).includes(route);
const isOpened = (state: State, route: string): boolean =>
  currentAccessCode(state)?.allowedPaths?.includes(route) ?? false;

/** Whether a screen can be shown. Pass no route for one that no code ever guards. */
export const isAllowedToUseRoute = (state: State, route?: string): boolean =>
  !route ||
  isFreeToGo(state) ||
  (accessCodesHaveArrived(state) && (!isRestricted(state, route) || isOpened(state, route)));

/** Closed for days gone by as soon as there is a master code, until other codes tell who may see them. */
const PERIOD_ROUTES: readonly string[] = [
  ROUTES.PERIOD_RECEIPTS,
  ROUTES.PERIODS_PAYMENTS,
  ROUTES.PERIODS_OPERATIONS,
  ROUTES.ACCOUNTING_MENU,
  ROUTES.ACCOUNTING_OTHER,
  ROUTES.ACCOUNTING_CALENDARS,
  ROUTES.ACCOUNTING_CURES,
  ROUTES.ACCOUNTING_DASHBOARD,
  ROUTES.ACCOUNTING_GIFTVOUCHER,
  ROUTES.ACCOUNTING_PAYMENT,
  ROUTES.ACCOUNTING_POS_PERIODS,
  ROUTES.ACCOUNTING_PRODUCTS,
  ROUTES.ACCOUNTING_REVENUE,
  ROUTES.ACCOUNTING_SERVICES,
  ROUTES.ACCOUNTING_TIPS,
  ROUTES.ACCOUNTING_TVA,
  ROUTES.STATS_GLOBAL,
  ROUTES.STATS_OTHER_INDICATORS,
  ROUTES.STATS_SERVICES,
  ROUTES.STATS_CALENDARS,
  ROUTES.STATS_HONORED_APPOINTMENT,
  ROUTES.STATS_DISHONORED_APPOINTMENT,
  ROUTES.OCCUPATION_CALENDARS,
  ROUTES.OCCUPATION_GLOBAL,
  ROUTES.OCCUPATION_SERVICES,
];

/** Whether the screen of a route may show periods other than the current one. */
export function hasTemporalAccess(state: State, route?: string): boolean {
  if (isFreeToGo(state)) return true;
  if (!accessCodesHaveArrived(state)) return false;
  if (!route) return true;
  if (isRestricted(state, route)) return currentAccessCode(state)?.hasTemporalAccess === true;
  const hasOnlyMaster = Object.keys(businessAccessCodesChildren(state)).length === 1;
  return !(hasOnlyMaster && PERIOD_ROUTES.includes(route));
}

const ACCOUNTING_ROUTES: readonly string[] = [
  ROUTES.ACCOUNTING_DASHBOARD,
  ROUTES.ACCOUNTING_REVENUE,
  ROUTES.ACCOUNTING_SERVICES,
  ROUTES.ACCOUNTING_PRODUCTS,
  ROUTES.ACCOUNTING_GIFTVOUCHER,
  ROUTES.ACCOUNTING_CURES,
  ROUTES.ACCOUNTING_CALENDARS,
  ROUTES.ACCOUNTING_TVA,
  ROUTES.ACCOUNTING_PAYMENT,
  ROUTES.ACCOUNTING_POS_PERIODS,
  ROUTES.ACCOUNTING_TIPS,
];

/** An export holds the figures of all screens of its kind: it needs the rights to all of them. */
const EXPORT_GROUPS: readonly (readonly string[])[] = [ACCOUNTING_ROUTES, [ROUTES.ONLINE_PAYMENT_TRANSACTION]];

/** Whether the screen of a route may export what it shows. */
export function isAllowedToExportData(state: State, route?: string): boolean {
  if (isFreeToGo(state)) return true;
  if (!hasTemporalAccess(state, route)) return false;
  const group = EXPORT_GROUPS.find((routes) => route && routes.includes(route));
  return group?.every((member) => !isRestricted(state, member) || isOpened(state, member)) ?? false;
}

export const isAllowedToEditStock = (state: State): boolean => isAllowedToUseRoute(state, ROUTES.STOCKS_EDIT);

export const isAllowedToDeleteVevents = (state: State): boolean =>
  isFreeToGo(state) || currentAccessCode(state)?.allowedActions.canDeleteVevent === true;

/** Whether the salon wants a code each time this is done, whichever code is in use. */
export const masterRestricts = (state: State, action: RestrictedAction): boolean =>
  !accessCodesHaveArrived(state) ||
  (businessHasAccessCodes(state) && !getMasterCodeNode(state)?.allowedActions[action]);

/** Whether a typed code allows the action. */
export const canDoAction = (state: State, typed: string, action: RestrictedAction): boolean =>
  typed === getMasterCode(state) ||
  Object.values(businessAccessCodesChildren(state)).some(
    ({ isMaster, accessCode, allowedActions }) => !isMaster && accessCode === typed && allowedActions[action],
  );

const routesOf = (code: AccessCode): string[] =>
  RESTRICTED_ACTIONS.filter((name) => code.allowedActions[name]).map((name) => ACTIONS_TO_ROUTES[name]);

/** What a code's form checks: of the master code what needs a code, of the others what they open, actions included. */
export function pathsOfAccessCode(state: State, id: string): readonly string[] {
  const code = businessAccessCodesChildren(state)[id];
  if (!code) return NO_ROUTES;
  return code.isMaster ? restrictedRoutes(state) : [...(code.allowedPaths ?? []), ...routesOf(code)];
}
