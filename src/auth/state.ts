/*
 * Declares the actions of signing in, loading the professional and choosing a salon, and folds
 * them into the auth slice that the selectors at the end read. A request marks the slice as
 * authenticating until a status report or a failure ends it; the profile is then merged over the
 * uid that the report brought. Several actions change nothing here and serve as signals for the
 * tasks in sideEffects.ts. An action that matches signsOut resets the slice as a whole, so a new
 * field needs no clean-up of its own.
 */
import { changeBusiness, userSelectBusiness } from '../core/business/actions';
import { action, preparedAction } from '../core/store/action';
import { signsOut } from '../core/store/leaving';
import { reducer } from '../core/store/reducer';
import type { State } from '../core/store/state';
import type { AccessLists, AuthError, Credentials, NamedBusiness, Professional } from './records';

/**
 * Without a uid it reports that nobody is signed in. With createdProfile it is put by
 * createProfile once the account is set up, which lets loadSignedInPro go on.
 */
export const authStatusChanged = action<{ uid?: string; createdProfile?: boolean }>('AUTH_STATUS_CHANGED');
/**
 * The merge is one level deep: a new businesses record replaces the old one, so { a, b } followed
 * by { b } leaves just b.
 */
export const currentProChanged = preparedAction('CURRENT_PRO_CHANGED', (currentPro: Partial<Professional>) => ({
  currentPro,
}));
export const defaultCalendarChanged = preparedAction('DEFAULT_CALENDAR_CHANGED', (calendarId: string) => ({
  calendarId,
}));
/**
 * Only the keys count, in their order; the values are not read. { b: true, a: true } is stored as
 * ['b', 'a'], and null as an empty list.
 */
export const defaultCalendarsChanged = preparedAction(
  'DEFAULT_CALENDARS_CHANGED',
  (calendarIds: Readonly<Record<string, unknown>> | null) => ({ calendarIds }),
);
/**
 * The slice starts authenticating before signIn checks the form, so even a mismatch found there
 * has to be answered with userAuthFailed. An absent acceptedCGV passes that check; only false is
 * refused.
 */
export const userRequestedAuth = action<Credentials & { passwordConfirmation?: string; acceptedCGV?: boolean }>(
  'USER_REQUESTED_AUTH',
);
/**
 * Also tells why somebody was signed out. It must then come after the sign-out report, whose reset
 * would wipe lastError.
 */
export const userAuthFailed = action<{ error: AuthError }>('USER_AUTH_FAILED');
/** Raised by the accounts when they refuse an e-mail and password. */
export const firebaseUserAuthFailed = action<{ credentials: Credentials }>('FIREBASE_USER_AUTH_FAILED');
/**
 * Leaves the slice as it is: the userAuthFailed that signIn puts right after it ends the waiting.
 */
export const firebaseAuthTimedOut = action('FIREBASE_AUTH_TIMED_OUT');
/**
 * Does not empty the slice. The professional stays in it while signOut finishes the last writes,
 * until an action matching signsOut arrives.
 */
export const userRequestedUnauth = action('USER_REQUESTED_UNAUTH');
/**
 * Has to precede the creation of the account: the accounts may report the new uid at once, and
 * loadSignedInPro skips that report only while this flag is set.
 */
export const creatingProfile = action('CREATING_PROFILE');
export const userChangedAuthTab = action('USER_CHANGED_AUTH_TAB');
/**
 * The slice takes just calendar and calendars from this, and replaces both even when they are
 * absent.
 */
export const localSettingsHaveLoaded = action<{
  business?: string | null;
  calendar?: string | null;
  calendars?: readonly string[] | null;
  intervals?: number | null;
  hasWeekCalendarMode?: boolean;
}>('LOCAL_SETTINGS_HAVE_LOADED');
/** Raised when the password of the professional was reset, here or elsewhere. */
export const userPasswordWasReset = action<{ uid: string; passwordResetCheckpoint?: number }>(
  'USER_PASSWORD_WAS_RESET',
);
export const passwordConfirmationWasRequired = action('PASSWORD_CONFIRMATION_WAS_REQUIRED');
export const userConfirmedPassword = preparedAction('USER_CONFIRMED_PASSWORD', (password: string) => ({ password }));
export const passwordConfirmationFailed = action('PASSWORD_CONFIRMATION_FAILED');
export const passwordWasConfirmed = action('PASSWORD_WAS_CONFIRMED');
/**
 * Put before currentProChanged, whose professional already has the same lists merged in.
 */
export const setupUserProfile = preparedAction('SETUP_USER_PROFILE', (acls: AccessLists | null) => ({ acls }));
/**
 * Put when there are several salons and none is current. The names outlive changeBusiness, so the
 * choice can be offered again.
 */
export const storeAvailableBusinessName = preparedAction(
  'STORE_AVAILABLE_BUSINESS_NAME',
  (availableBusinessName: readonly NamedBusiness[]) => ({ availableBusinessName }),
);
/**
 * Without pro it means that the data is gone, and checkProExists then signs out whoever is signed
 * in.
 */
export const proHasChanged = action<{ pro?: Partial<Professional> }>('PRO_HAS_CHANGED');
/** Raised when a signed-in professional's data is present. */
export const hasProFirebaseData = action<{ uid: string }>('HAS_PRO_FIREBASE_DATA');

export interface FailedLoading {
  readonly businessId?: string;
  /** Only a page that is loaded anew can open the salon. */
  readonly lacksCode?: boolean;
}

/** The salon, or with no id the professional, could not be loaded: the loader offers a way out. */
export const loadingFailed = action<FailedLoading>('LOADING_FAILED');
/** Asks for the professional once more. A salon is opened once more by selecting it. */
export const userRetriedLoading = action('USER_RETRIED_LOADING');

/**
 * An empty object means no prompt. A requirement opens it, a typed password sets pending, and the
 * answer either sets error with required untouched, so that another try is possible, or empties
 * the object.
 */
interface PasswordConfirmation {
  readonly required?: boolean;
  readonly pending?: boolean;
  readonly error?: boolean | null;
}

interface Auth {
  /**
   * False until the accounts first report, and true from then on, even after a sign-out.
   * authSideEffects reads it to repeat a report that came before its tasks were listening.
   */
  readonly isDefined: boolean;
  readonly lastError: AuthError | null;
  readonly authenticating: boolean;
  /**
   * Not null does not mean loaded: after the first report it holds little more than the uid, and
   * the other fields follow with currentProChanged.
   */
  readonly currentPro: Professional | null;
  /**
   * Null once the new account is announced, false after a failure or a new request; readers treat
   * both as not creating.
   */
  readonly creatingProfile: boolean | null;
  readonly localSettings: { readonly calendar?: string | null; readonly calendars?: readonly string[] | null };
  readonly passwordConfirmation: PasswordConfirmation;
  readonly acls?: AccessLists | null;
  readonly availableBusinessName?: readonly NamedBusiness[];
  /** The salon that is open or being opened. */
  readonly chosenBusiness?: string;
  readonly failedLoading?: FailedLoading;
}

/**
 * Also the base of the state after a sign-out, which differs from it in isDefined alone.
 */
const initialState: Auth = {
  isDefined: false,
  lastError: null,
  authenticating: false,
  currentPro: null,
  creatingProfile: false,
  localSettings: {},
  passwordConfirmation: {},
};

/**
 * The signsOut rule stands in for the authStatusChanged one when the report has no uid, so
 * currentPro becomes null instead of an object with an empty uid. A report with a uid spreads the
 * former professional first, and createdProfile only if given, so a repeated report loses neither.
 * In currentProChanged the empty uid comes first and yields to a known one.
 */
export const auth = reducer<Auth>(initialState, (slice) =>
  slice
    .when(signsOut, () => ({ ...initialState, isDefined: true }))
    .on(authStatusChanged, (state, { uid = '', createdProfile }) => ({
      ...state,
      isDefined: true,
      lastError: null,
      authenticating: false,
      currentPro: { ...state.currentPro, uid, ...(createdProfile !== undefined && { createdProfile }) },
      creatingProfile: createdProfile ? null : state.creatingProfile,
    }))
    .on(userRequestedAuth, (state) => ({ ...state, lastError: null, authenticating: true, creatingProfile: false }))
    .on(userAuthFailed, (state, { error }) => ({
      ...state,
      lastError: error,
      authenticating: false,
      creatingProfile: false,
    }))
    .on(creatingProfile, (state) => ({ ...state, creatingProfile: true }))
    .on(userChangedAuthTab, (state) => ({ ...state, lastError: null }))
    .on(currentProChanged, (state, { currentPro }) => ({
      ...state,
      currentPro: { uid: '', ...state.currentPro, ...currentPro },
    }))
    .on(defaultCalendarChanged, (state, { calendarId }) => ({
      ...state,
      localSettings: { ...state.localSettings, calendar: calendarId },
    }))
    .on(defaultCalendarsChanged, (state, { calendarIds }) => ({
      ...state,
      localSettings: { ...state.localSettings, calendars: Object.keys(calendarIds ?? {}) },
    }))
    .on(localSettingsHaveLoaded, (state, { calendar, calendars }) => ({
      ...state,
      localSettings: { calendar, calendars },
    }))
    .on(passwordConfirmationWasRequired, (state) => ({
      ...state,
      passwordConfirmation: { required: true, pending: false, error: null },
    }))
    .on(userConfirmedPassword, (state) => ({
      ...state,
      passwordConfirmation: { ...state.passwordConfirmation, pending: true, error: null },
    }))
    .on(passwordConfirmationFailed, (state) => ({
      ...state,
      passwordConfirmation: { ...state.passwordConfirmation, pending: false, error: true },
    }))
    .on(passwordWasConfirmed, (state) => ({ ...state, passwordConfirmation: {} }))
    .on(setupUserProfile, (state, { acls }) => ({ ...state, acls }))
    .on(storeAvailableBusinessName, (state, { availableBusinessName }) => ({ ...state, availableBusinessName }))
    .on(loadingFailed, (state, failedLoading) => ({ ...state, failedLoading }))
    .on(userRetriedLoading, (state) => ({ ...state, failedLoading: undefined }))
    .on(userSelectBusiness, (state, { businessId }) => ({
      ...state,
      chosenBusiness: businessId,
      failedLoading: undefined,
    }))
    .on(changeBusiness, (state) => ({ ...state, chosenBusiness: undefined })),
);

/** The salons that the professional may open, in the order in which they are offered. */
export const businessesOf = (pro: Partial<Professional> | null): string[] => Object.keys(pro?.businesses ?? {});

export const currentUser = ({ auth }: State) => auth.currentPro;
/**
 * Undefined while nobody is signed in, but an empty string if a profile arrived before its uid, so
 * test it for truth and not against undefined.
 */
export const currentUserId = ({ auth }: State) => auth.currentPro?.uid;
/**
 * Uses || and not ??, so that an empty first name falls through to the short one too.
 */
export const currentUserName = ({ auth }: State) => auth.currentPro?.firstName || auth.currentPro?.shortName;
export const currentUserEmail = ({ auth }: State) => auth.currentPro?.email;
/**
 * Undefined, not false, when nobody is signed in or the profile does not say.
 */
export const userCanCreateSequences = ({ auth }: State) => auth.currentPro?.canCreateSequences;
