/*
 * Holds what is known about the card terminal: readers, connection, running payment, updates and
 * the payments taken. The reducer changes this slice only through the terminal's actions, many of
 * them sent on from the reader kit. The selectors read it, some joined with the payment rows of
 * the sale at hand, which live in another slice. The last group reads the salon's stored settings
 * from the current business instead, and gives defaults where nothing is stored.
 */
import { createSelector } from '@reduxjs/toolkit';
import { currentBusiness } from '../../core/business/selectors';
import { reducer } from '../../core/store/reducer';
import type { State } from '../../core/store/state';
import type { PaymentIntent } from '../../data/paymentPlatform';
import type { PaymentStatus, Reader, ReaderConnectionStatus, ReaderUpdate } from '../../platform/cardReaders';
import { currentReceiptPaymentMethods } from '../sale/selectors';
import * as TPEActions from './actions';

interface Terminal {
  /** Reported by the search that runs. */
  readonly readers: readonly Reader[];
  /** The reader that this tablet uses; it stands here before the connection is there. */
  readonly connectedReader: Reader | null;
  /**
   * Kept apart from connectedReader: a change of status leaves the reader standing, so only this
   * field tells whether the connection is there.
   */
  readonly status: ReaderConnectionStatus;
  /**
   * Null until the kit has been initialized and the business or the platform has given a location.
   */
  readonly locationId: string | null;
  readonly discovering: boolean;
  readonly relaunching: boolean;
  /**
   * True after a search reported an empty list; a list with readers, or the end of the search,
   * makes it false.
   */
  readonly hasDiscoveredNoReaders: boolean;
  /** Null outside of a payment. */
  readonly paymentStatus: PaymentStatus | null;
  /**
   * Setting this in either direction clears paymentStatus, so a new payment doesn't show the last
   * one's status.
   */
  readonly paymentRunning: boolean;
  /** Payments of which the platform has said that they were taken, one entry each. */
  readonly paymentIntents: readonly PaymentIntent[];
  /**
   * Null when no refund is under way. While it is set, payments that their visit doesn't name are
   * not asked about again.
   */
  readonly paymentIntentIdRefunding: string | null;
  readonly locationServiceIsEnabled: boolean;
  /**
   * Set by SetBluetoothPermission, the action that also wakes the saga waiting for the device's
   * services.
   */
  readonly bluetoothServiceIsEnabled: boolean;
  readonly geolocationServiceIsEnabled: boolean;
  readonly sdkHasBeenInit: boolean;
  /**
   * The update on offer, or null. It stays here while it is being installed and after a failed
   * attempt.
   */
  readonly update: ReaderUpdate | null;
  readonly updating: boolean;
  /**
   * Back to 0 with each change of update or updating, so an attempt never starts from the progress
   * of the one before.
   */
  readonly updateProgress: number;
  /**
   * First taken from the reader when it is set, then replaced by what the kit reports; null when
   * there is no reader or it gives no level.
   */
  readonly batteryLevel: number | null;
}

const DEFAULT_STATE: Terminal = {
  readers: [],
  connectedReader: null,
  status: 'notConnected',
  locationId: null,
  discovering: false,
  relaunching: false,
  hasDiscoveredNoReaders: false,
  paymentStatus: null,
  paymentRunning: false,
  paymentIntents: [],
  paymentIntentIdRefunding: null,
  locationServiceIsEnabled: false,
  bluetoothServiceIsEnabled: false,
  geolocationServiceIsEnabled: false,
  sdkHasBeenInit: false,
  update: null,
  updating: false,
  updateProgress: 0,
  batteryLevel: null,
};

/**
 * These three fields belong together and are reset together, when an update is set and when the
 * reader is no longer connected.
 */
const NO_UPDATE = { update: null, updating: false, updateProgress: 0 } as const;

/**
 * Gives a new array even when the id isn't in it. SetPaymentIntent uses it to replace: with a and
 * b stored, a new a gives b, a, so an id stands once and the latest answer counts.
 */
const without = (intents: readonly PaymentIntent[], paymentIntentId: string) =>
  intents.filter(({ id }) => id !== paymentIntentId);

/**
 * Each case returns a copy and leaves the old state untouched. Order matters in SetUpdate:
 * NO_UPDATE is spread first and the new update after it, or the offer would be wiped at once. In
 * SetConnectionStatus another status than 'notConnected' spreads false, which adds nothing, so the
 * update survives.
 */
export const tpeReducer = reducer(DEFAULT_STATE, (slice) =>
  slice
    .on(TPEActions.SDKHasBeenInitialized, (state) => ({ ...state, sdkHasBeenInit: true }))
    .on(TPEActions.SetLocationId, (state, { locationId }) => ({ ...state, locationId }))
    .on(TPEActions.SetReaders, (state, { readers }) => ({ ...state, readers }))
    .on(TPEActions.SetConnectedReader, (state, { reader }) => ({
      ...state,
      connectedReader: reader,
      batteryLevel: reader?.batteryLevel ?? null,
    }))
    .on(TPEActions.SetConnectionStatus, (state, { status }) => ({
      ...state,
      status,
      ...(status === 'notConnected' && NO_UPDATE),
    }))
    .on(TPEActions.SetDiscovering, (state, { discovering }) => ({ ...state, discovering }))
    .on(TPEActions.SetRelaunching, (state, { relaunching }) => ({ ...state, relaunching }))
    .on(TPEActions.SetHasDiscoveredNoReaders, (state, { hasDiscoveredNoReaders }) => ({
      ...state,
      hasDiscoveredNoReaders,
    }))
    .on(TPEActions.SetBatteryLevel, (state, { batteryLevel }) => ({ ...state, batteryLevel }))
    .on(TPEActions.SetUpdate, (state, { update }) => ({ ...state, ...NO_UPDATE, update }))
    .on(TPEActions.SetUpdating, (state, { updating }) => ({ ...state, updating, updateProgress: 0 }))
    .on(TPEActions.SetUpdateProgress, (state, { progress }) => ({ ...state, updateProgress: progress }))
    .on(TPEActions.SetLocationPermission, (state, { isEnabled }) => ({ ...state, locationServiceIsEnabled: isEnabled }))
    .on(TPEActions.SetBluetoothPermission, (state, { isEnabled }) => ({
      ...state,
      bluetoothServiceIsEnabled: isEnabled,
    }))
    .on(TPEActions.SetGeolocationServiceIsEnabled, (state, { isEnabled }) => ({
      ...state,
      geolocationServiceIsEnabled: isEnabled,
    }))
    .on(TPEActions.SetPaymentRunning, (state, { paymentRunning }) => ({
      ...state,
      paymentRunning,
      paymentStatus: null,
    }))
    .on(TPEActions.SetPaymentStatus, (state, { paymentStatus }) => ({ ...state, paymentStatus }))
    .on(TPEActions.SetPaymentIntent, (state, { paymentIntent }) => ({
      ...state,
      paymentIntents: [...without(state.paymentIntents, paymentIntent.id), paymentIntent],
    }))
    .on(TPEActions.RemovePaymentIntent, (state, { paymentIntentId }) => ({
      ...state,
      paymentIntents: without(state.paymentIntents, paymentIntentId),
    }))
    .on(TPEActions.PaymentIntentIdRefunding, (state, { paymentIntentId }) => ({
      ...state,
      paymentIntentIdRefunding: paymentIntentId,
    })),
);

/**
 * Gives the whole slice, which is a new object after every terminal action, battery and progress
 * included; the narrower selectors change less often.
 */
export const selectTpe = (state: State): Terminal => state.tpe;
export const selectReaders = (state: State) => state.tpe.readers;
export const selectLocationId = (state: State) => state.tpe.locationId;
export const selectDiscovering = (state: State): boolean => state.tpe.discovering;
/**
 * Can be set while the connection is still missing; the status has to be read for that.
 */
export const selectConnectedReader = (state: State) => state.tpe.connectedReader;
export const selectPaymentIntentIdRefunding = (state: State) => state.tpe.paymentIntentIdRefunding;
/** Both change often while a reader works: only its own card follows them. */
export const selectUpdateProgress = (state: State): number => state.tpe.updateProgress;
export const selectBatteryLevel = (state: State) => state.tpe.batteryLevel;

/** The payments of the sale at hand that the platform has taken, in the order of its rows. */
export const selectPaymentIntents = createSelector(
  [currentReceiptPaymentMethods, (state: State) => state.tpe.paymentIntents],
  (payments, intents): readonly PaymentIntent[] =>
    payments.flatMap(({ paymentIntentId }) => intents.find(({ id }) => id === paymentIntentId) ?? []),
);

/** The sale at hand has a payment of which the platform has not yet said what became of it. */
export const selectIsCheckingPayment = createSelector(
  [currentReceiptPaymentMethods, (state: State) => state.tpe.paymentIntents],
  (payments, intents): boolean =>
    payments.some(({ paymentIntentId }) => paymentIntentId && !intents.some(({ id }) => id === paymentIntentId)),
);

// What the salon has set

export const selectTPESettings = (state: State) => currentBusiness(state)?.settings.tpe;
/**
 * Null when no business is open or nothing was chosen, which lets callers tell no choice from a
 * choice.
 */
export const selectReaderUsedSettings = (state: State) => selectTPESettings(state)?.readerUsed ?? null;
export const selectPrintMerchantReceiptTPESettings = (state: State): boolean =>
  selectTPESettings(state)?.printMerchantReceipt ?? false;
export const selectDiscoveringMethod = (state: State) => selectTPESettings(state)?.discoveringMethod ?? null;
/**
 * Missing counts as false, so saving false for a salon that never chose is no change and doesn't
 * reach the platform.
 */
export const selectHasTips = (state: State): boolean => selectTPESettings(state)?.hasTips ?? false;
export const selectConfigurationId = (state: State) => selectTPESettings(state)?.configurationId ?? null;
/**
 * Undefined, not null, when there is no business or no such list.
 */
export const selectLastConnectedReaders = (state: State) => selectTPESettings(state)?.lastConnectedReaders;
