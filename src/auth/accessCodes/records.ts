import { ROUTES, type RouteValue } from '../../core/routeNames';

/** What can ask for an access code each time it is done, with the route value that stands for it in the lists of rights. */
export const ACTIONS_TO_ROUTES = {
  canDeleteVevent: ROUTES.DELETE_VEVENT,
  canUpdateVevent: ROUTES.UPDATE_VEVENT,
  canDeleteReceipt: ROUTES.DELETE_RECEIPT,
  canCreateAbsence: ROUTES.CREATE_ABSENCE,
  canUpdateAbsence: ROUTES.UPDATE_ABSENCE,
  canDeleteAbsence: ROUTES.DELETE_ABSENCE,
  canOpenAttendanceMenu: ROUTES.OPEN_ATTENDANCE_MENU,
} as const satisfies Readonly<Record<string, RouteValue>>;

export type RestrictedAction = keyof typeof ACTIONS_TO_ROUTES;

export const isRestrictedAction = (name: string): name is RestrictedAction => Object.hasOwn(ACTIONS_TO_ROUTES, name);

export type AllowedActions = Readonly<Partial<Record<RestrictedAction, boolean>>>;

/** A list comes from the database as a list, or as a record of its places. */
type StoredList = readonly string[] | Readonly<Record<string, string>>;

/** Older tablets read the rights for appointments beside those for all actions. */
interface StoredRights {
  readonly canDeleteVevent?: boolean;
  readonly canUpdateVevent?: boolean;
  readonly allowedActions?: Readonly<Record<string, boolean>>;
}

interface StoredChild extends StoredRights {
  readonly accessCode?: string;
  readonly name?: string;
  readonly allowedPaths?: StoredList;
  readonly hasTemporalAccess?: boolean;
}

/** The codes of a salon as they are stored. Without a master code it has none. */
export interface StoredAccessCodes {
  readonly posAdmin?: string;
  readonly mobileWritesCode?: unknown;
  readonly adminSettings?: StoredRights & { readonly restrictedRoutes?: StoredList };
  readonly children?: Readonly<Record<string, StoredChild>>;
}

export interface AccessCode {
  readonly accessCode?: string;
  readonly name?: string;
  readonly isMaster?: boolean;
  /** Of the master code: what needs a code. */
  readonly restrictedRoutes?: readonly string[];
  /** Of the others: what they open. */
  readonly allowedPaths?: readonly string[];
  /** Of the master code: what everybody may do. Of the others: what they allow. */
  readonly allowedActions: AllowedActions;
  /** Whether the code opens periods other than the current one. */
  readonly hasTemporalAccess?: boolean;
}

export const ADMIN_ACCESS_CODE_ID = '0';
/** Stored as the name of every master code; screens show a text in their place. */
export const ADMIN_ACCESS_CODE_NAME = 'Code Administrateur';

/** What a master code guards when it was made without settings. */
export const DEFAULT_ADMIN_SETTINGS = {
  allowedActions: { canDeleteVevent: true, canUpdateVevent: true },
  restrictedRoutes: [
    'accounting-dashboard',
    'accounting-revenue',
    'account-services',
    'account-products',
    'account-giftVouchers',
    'account-cures',
    'account-calendars',
    'account-vat',
    'account-payments',
    'account-pos_periodes',
    'services',
    'services-add-set',
    'services-:serviceSetId',
    'services-:serviceSetId-new',
    'services-:serviceSetId-:serviceId',
    'calendars',
    'calendars-:calendarSetId-new',
    'calendars-:calendarSetId-:calendarId',
    'products',
    'products-new',
    'products-noProductSetId-new',
    'products-:productSetId',
    'products-:productSetId-:productId',
    'stocks',
    'stocks-:productSetId-:productId-:type',
    'discounts',
    'discounts-new',
    'discounts-:discountId',
    'loyalty_programs',
    'loyalty_programs-new',
    'loyalty_programs-:loyaltyProgramId',
    'gift_vouchers',
    'gift_vouchers-new',
    'gift_vouchers-:giftVoucherId',
    'emitted_gift_vouchers',
    'cures',
    'cures-new',
    'cures-:cureId',
    'emitted_cures',
    'pictures',
    'appointment_notifications',
    'opening_hours',
    'covid_message',
    'accessCode',
    'sms-usage',
    'sms-newCampaign',
    'appointments-appointments-dashboard',
    'appointments-appointments-services',
    'appointments-appointments-calendars',
    'appointments-appointments-honored_appointments',
    'appointments-appointments-dishonored_appointments',
    'appointments-occupation-occupancy',
    'appointments-occupation-services',
    'appointments-occupation-calendars',
    'appointments-cancellations-cancellations',
    'invoices',
  ],
} as const satisfies StoredRights & { readonly restrictedRoutes: readonly RouteValue[] };
