import { userNavigatedToModuleTab } from '../../core/globalUI/state';
import { reducer } from '../../core/store/reducer';
import { keepEqual } from '../../helpers/keepEqual';
import { asList } from '../../helpers/lists';
import { businessAccessCodesHaveChanged, resetCurrentAccessCode, setCurrentAccessCode } from './actions';
import {
  type AccessCode,
  ADMIN_ACCESS_CODE_ID,
  ADMIN_ACCESS_CODE_NAME,
  DEFAULT_ADMIN_SETTINGS,
  type StoredAccessCodes,
} from './records';

export interface BusinessAccessCodes {
  readonly posAdmin?: string;
  readonly mobileWritesCode?: unknown;
  /** By id, the master code first. */
  readonly children: Readonly<Record<string, AccessCode>>;
}

interface AccessCodes {
  /** The code that was accepted last, as it was then. */
  readonly currentAccessCode: AccessCode | null;
  /** Nothing until the salon's codes have arrived. */
  readonly businessAccessCodes: BusinessAccessCodes | null;
}

function readMaster(posAdmin: string, stored: StoredAccessCodes['adminSettings']): AccessCode {
  const settings: NonNullable<StoredAccessCodes['adminSettings']> = stored ?? DEFAULT_ADMIN_SETTINGS;
  const { allowedActions, canDeleteVevent = true, canUpdateVevent = true } = settings;
  // Settings can begin with a single right. The list of what is guarded is never stored empty.
  const { restrictedRoutes = DEFAULT_ADMIN_SETTINGS.restrictedRoutes } = settings;
  return {
    accessCode: posAdmin,
    name: ADMIN_ACCESS_CODE_NAME,
    isMaster: true,
    restrictedRoutes: asList<string>(restrictedRoutes),
    allowedActions: { ...allowedActions, canDeleteVevent, canUpdateVevent },
  };
}

function read({ posAdmin, mobileWritesCode, adminSettings, children = {} }: StoredAccessCodes): BusinessAccessCodes {
  if (!posAdmin) return { mobileWritesCode, children: {} };
  // A tablet without a network can still rename a code that was deleted: without digits it is none.
  const stored = Object.entries(children).filter(([, { accessCode }]) => accessCode);
  const others = stored.map(
    ([id, { canDeleteVevent = false, canUpdateVevent = false, ...child }]): [string, AccessCode] => [
      id,
      {
        ...child,
        allowedPaths: asList<string>(child.allowedPaths),
        allowedActions: { ...child.allowedActions, canDeleteVevent, canUpdateVevent },
      },
    ],
  );
  return {
    posAdmin,
    mobileWritesCode,
    children: { [ADMIN_ACCESS_CODE_ID]: readMaster(posAdmin, adminSettings), ...Object.fromEntries(others) },
  };
}

export const accessCodes = reducer<AccessCodes>({ currentAccessCode: null, businessAccessCodes: null }, (slice) =>
  slice
    .on(businessAccessCodesHaveChanged, (state, { accessCodes: stored }) => ({
      ...state,
      businessAccessCodes: keepEqual(state.businessAccessCodes, read(stored ?? {})),
    }))
    .on(setCurrentAccessCode, (state, { newAccessCode }) => ({ ...state, currentAccessCode: newAccessCode }))
    .on(resetCurrentAccessCode, (state) => ({ ...state, currentAccessCode: null }))
    // The agenda is where everybody works: what a code opened closes again.
    .on(userNavigatedToModuleTab, (state, { tab }) =>
      tab === 'CALENDAR' && state.currentAccessCode ? { ...state, currentAccessCode: null } : state,
    ),
);
