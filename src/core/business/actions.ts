import { action, preparedAction } from '../store/action';
import type { CalendarSettings, Formula, Keyed, LoadedBusiness, OpeningHoursException } from './records';

/** Raised by the monitor of the open salon, at first and at every change of its record. */
export const businessHasLoaded = action<{ id: string; business: LoadedBusiness; isCurrent?: boolean }>(
  'BUSINESS_HAS_LOADED',
);
export const businessModuleStripeTPEHasLoaded = action<{ stripeTPE: unknown }>('BUSINESS_MODULE_STRIPE_TPE_HAS_LOADED');
export const customerSearchApiKeyHasLoaded = action<{ apiKey: string; businessId: string }>(
  'CUSTOMER_SEARCH_API_KEY_HAS_LOADED',
);
export const serviceFormulaWasUpdated = action<{
  businessId: string;
  serviceSetId: string;
  serviceId: string;
  formula: Formula | undefined;
}>('SERVICE_FORMULA_WAS_UPDATED');
export const serviceFormulasWereUpdated = action<{
  businessId: string;
  formulaUpdates?: readonly {
    serviceSetId: string;
    serviceId: string;
    formula: Formula | undefined;
    formulaWas?: Formula | null;
  }[];
}>('SERVICE_FORMULAS_WERE_UPDATED');
export const businessExportListHaveLoaded = action<{ businessId: string; emailList: string | null }>(
  'BUSINESS_EXPORT_LIST_HAVE_LOADED',
);

export const updatedSkipWaitingList = action<{ status: boolean }>('USER_UPDATED_SKIP_WAITING_LIST');
export const userCreatedBusinessSMSCampaign = action<{
  businessId: string;
  sender: string;
  text: string;
  sendAt: unknown;
  userEmail: string;
  meta: unknown;
  dataForRequest: unknown;
}>('USER_CREATED_BUSINESS_SMS_CAMPAIGN');
export const userToggledSortedAttributionSetting = action<{ hasSortedAttribution: boolean }>(
  'USER_TOGGLED_SORTED_ATTRIBUTION_SETTING',
);
export const userResquestDescriptionValidation = action<{ description: string }>('USER_REQUEST_DESCRIPTION_VALIDATION');
export const getPendingDescriptionRequest = preparedAction('GET_PENDING_DESCRIPTION_REQUEST', () => undefined);
export const setPendingDescriptionRequest = action<{ businessId: string; pendingDescriptionRequest?: string }>(
  'SET_PENDING_DESCRIPTION_REQUEST',
);
export const userModifiedBusinessDescription = action('USER_MODIFIED_BUSINESS_DESCRIPTION');
export const setPendingDescriptionRequestLoading = preparedAction(
  'SET_PENDING_DESCRIPTION_REQUES_LOADING',
  ({ businessId, isLoading }: { businessId: string; isLoading: boolean }) => ({
    businessId,
    pendingDescriptionRequestLoading: isLoading,
  }),
);

export const userUpdatedOpeningHours = action<{
  openingHours: string;
  /** Null removes the choice; absent leaves it as it is. */
  appointmentsAreOpen?: boolean | null;
  isLockedDown: boolean;
  openingHoursUpdatedAt: number;
}>('USER_UPDATED_OPENING_HOURS');
export const userUpdatedAppOpeningHours = action<{ appOpeningHours: { from: number; to: number } | null }>(
  'USER_UPDATED_APP_OPENING_HOURS',
);
export const userCreatedOpeningHoursException = action<{ exception: OpeningHoursException }>(
  'USER_CREATED_OPENING_HOURS_EXCEPTION',
);
export const userEditedOpeningHoursException = action<{ exceptionId: string; exception: OpeningHoursException }>(
  'USER_EDITED_OPENING_HOURS_EXCEPTION',
);
export const userDeletedOpeningHoursException = action<{ exceptionId: string }>('USER_DELETED_OPENING_HOURS_EXCEPTION');
export const userUpdatedOnlineApppointmentDelays = action<{
  delays: { latest: number; soonest: number; cancellation: number };
}>('USER_UPDATED_ONLINE_APPOINTMENT_DELAYS');
export const userUpdatedCovidMessage = action<{ covidMessage: string | null }>('USER_UPDATED_COVID_MESSAGE');
export const userSetUnavailabilitiesColor = action<{ color: string }>('USER_SET_UNAVAILABILITIES_COLOR');

export const userToggledColoredCalendarSetting = action<{ useColoredCalendar: boolean }>(
  'USER_TOGGLED_COLORED_CALENDAR_SETTING',
);
export const userToggledCalendarSetting = action<{
  businessId: string;
  setting: { key: string; enabled: boolean; order: number };
}>('USER_TOGGLED_CALENDAR_SETTING');
export const userSortedCalendarSetting = action<{
  businessId: string;
  settings: Keyed<{ key: string; enabled: boolean; order: number }>;
  sort: readonly string[];
}>('USER_SORTED_CALENDAR_SETTINGS');
export const userPendingCalendarSettings = action<{ businessId: string; pending: boolean }>(
  'USER_PENDING_CALENDAR_SETTINGS',
);
export const userResettingCalendarSettings = action<{ businessId: string }>('USER_RESETTING_CALENDAR_SETTINGS');
export const userSubmittedCalendarSettings = preparedAction(
  'USER_SUBMITTED_CALENDAR_SETTINGS',
  (settings: CalendarSettings) => settings,
);

/** A salon is chosen, or left for the choice. */
export const userSelectBusiness = preparedAction('USER_SELECT_BUSINESS', (businessId: string) => ({ businessId }));
export const changeBusiness = action('USER_REQUEST_CHANGED_BUSINESS');
