/*
 * Keeps two independent slices: the latest order of the operator together with what the user did
 * about it, and the maintenance mode. A new answer replaces the whole order, a dismissal only sets
 * a flag on it, and consent puts the slice back to idle. A status or mode outside the known lists
 * leaves the state as it was.
 */
import { action } from '../../core/store/action';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';

export const REMOTE_CONTROL_STATUS_IDLE = 'idle';
export const REMOTE_CONTROL_STATUS_UPDATE = 'update';
export const REMOTE_CONTROL_STATUS_MAINTENANCE = 'maintenance';
export const REMOTE_CONTROL_STATUS_CONSENT_TO_TERMS = 'consentToTerms';

/**
 * Both the type of `status` and the check in the reducer come from this list, so a status added
 * here is known to both. `as const` keeps the literals; without it the type would widen to
 * `string`.
 */
const STATUSES = [
  REMOTE_CONTROL_STATUS_IDLE,
  REMOTE_CONTROL_STATUS_UPDATE,
  REMOTE_CONTROL_STATUS_MAINTENANCE,
  REMOTE_CONTROL_STATUS_CONSENT_TO_TERMS,
] as const;

/** What the operator of the service orders. */
export interface RemoteControlAnswer {
  readonly status?: (typeof STATUSES)[number];
  readonly updateIsRequired?: boolean;
  readonly message?: string | { readonly lines?: readonly string[] };
  /**
   * Tells a repeated answer from a new one. An answer without it counts as new each time.
   */
  readonly idempotencyKey?: string;
  readonly reloadOnMaintenanceEnd?: boolean;
  readonly termsId?: string;
  readonly consentIsRequired?: boolean;
  readonly title?: string;
  readonly linkText?: string;
  readonly link?: string;
  readonly consentText?: string;
  readonly dismissText?: string;
}

/**
 * A fresh answer leaves `consentWasDismissed` out, hence it is optional: undefined means the same
 * as false.
 */
interface RemoteControl extends RemoteControlAnswer {
  readonly updateWasDismissed: boolean;
  readonly consentWasDismissed?: boolean;
}

/** Raised by the monitor: the operator has a new order. */
export const remoteControlSignalled = action('REMOTE_CONTROL_SIGNALLED');
export const remoteControlAnswered = action<RemoteControlAnswer>('REMOTE_CONTROL_ANSWERED');
export const userSubmitRemoteControlToUpdate = action<{ termsId?: string }>('USER_SUBMIT_REMOTE_CONTROL_UPDATE');
export const userConsentedToTerms = action('USER_CONSENTED_TO_TERMS');
export const userDismissedRemoteControlUpdate = action('USER_DISMISSED_REMOTE_CONTROL_UPDATE');
export const userDismissedConsentedToTerms = action('USER_DISMISSED_CONSENTED_TO_TERMS');

/**
 * Also the state after consent. It holds no idempotency key, so the next known answer is taken
 * whatever its key is.
 */
const initialState: RemoteControl = {
  status: REMOTE_CONTROL_STATUS_IDLE,
  updateIsRequired: false,
  updateWasDismissed: false,
  consentWasDismissed: false,
  message: '',
  consentIsRequired: false,
};

export const remoteControl = reducer<RemoteControl>(initialState, (slice) =>
  slice
    .on(remoteControlAnswered, (state, answer) => {
      // The type does not bind what arrives at run time: a status such as 'reboot', or none, fails
      // here and the order on hand stays.
      const isKnown = STATUSES.some((status) => status === answer.status);
      // Key '1' after key '1' is a repeat, and a dismissal made in between survives it. Without a
      // key this is falsy.
      const isRepeated = answer.idempotencyKey && answer.idempotencyKey === state.idempotencyKey;
      // Replaces instead of merging, so that no title, link or dismissal of the earlier order
      // lingers under the new one.
      return isKnown && !isRepeated ? { ...answer, updateWasDismissed: false } : state;
    })
    .on(userDismissedRemoteControlUpdate, (state) =>
      state.status === REMOTE_CONTROL_STATUS_UPDATE && !state.updateIsRequired
        ? { ...state, updateWasDismissed: true }
        : state,
    )
    .on(userDismissedConsentedToTerms, (state) =>
      state.status === REMOTE_CONTROL_STATUS_CONSENT_TO_TERMS && !state.consentIsRequired
        ? { ...state, consentWasDismissed: true }
        : state,
    )
    .on(userConsentedToTerms, () => initialState),
);

export const getRemoteControlState = ({ remoteControl }: State): RemoteControl => remoteControl;

export const MAINTENANCE_OFF = 'off';
export const LIGHT_MAINTENANCE_ON = 'light';
export const HARD_MAINTENANCE_ON = 'hard';

const MAINTENANCE_MODES = [MAINTENANCE_OFF, LIGHT_MAINTENANCE_ON, HARD_MAINTENANCE_ON] as const;

type MaintenanceMode = (typeof MAINTENANCE_MODES)[number];

export const maintenanceModeHasChanged = action<{ maintenanceMode: string }>('MAINTENANCE_MODE_HAS_CHANGED');

export const maintenanceMode = reducer<MaintenanceMode>(MAINTENANCE_OFF, (slice) =>
  slice.on(maintenanceModeHasChanged, (state, { maintenanceMode }) => {
    // `find` returns the value with its narrow type, which `includes` would not. The match is
    // exact: 'HARD' gives undefined, and the mode on hand is kept below.
    const mode = MAINTENANCE_MODES.find((known) => known === maintenanceMode);
    if (!mode) console.warn('UNKNOWN_MAINTENANCE_MODE_ERROR');
    return mode ?? state;
  }),
);

export const getMaintenanceMode = ({ maintenanceMode }: State): MaintenanceMode => maintenanceMode;
