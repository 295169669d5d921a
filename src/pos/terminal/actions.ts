import { action } from '../../core/store/action';
import type { PaymentIntent } from '../../data/paymentPlatform';
import type { PaymentStatus, Reader, ReaderConnectionStatus, ReaderUpdate } from '../../platform/cardReaders';
import type { ReceiptAppointment } from '../sale/records';
import type { TerminalChoice } from './settings/terminalSettings';

// What the readers tell, and what the terminal's tasks note

export const SDKHasBeenInitialized = action('SDK_HAS_BEEN_INITIALIZED');
export const SetLocationId = action<{ locationId: string }>('SET_LOCATION_ID');
export const SetReaders = action<{ readers: readonly Reader[] }>('SET_READERS');
/** The reader that this tablet uses, or wants to. */
export const SetConnectedReader = action<{ reader: Reader | null }>('SET_CONNECTED_READER');
export const SetConnectionStatus = action<{ status: ReaderConnectionStatus }>('SET_CONNECTION_STATUS');
export const SetDiscovering = action<{ discovering: boolean }>('SET_DISCOVERING');
export const SetRelaunching = action<{ relaunching: boolean }>('SET_RELAUNCHING');
export const SetHasDiscoveredNoReaders = action<{ hasDiscoveredNoReaders: boolean }>('SET_HAS_DISCOVERED_NO_READERS');
export const SetBatteryLevel = action<{ batteryLevel: number }>('SET_BATTERY_LEVEL');
export const SetUpdate = action<{ update: ReaderUpdate | null }>('SET_UPDATE');
export const SetUpdating = action<{ updating: boolean }>('SET_UPDATING');
/** From 0 to 1. */
export const SetUpdateProgress = action<{ progress: number }>('SET_UPDATE_PROGRESS');
export const SetLocationPermission = action<{ isEnabled: boolean }>('SET_LOCATION_PERMISSION');
export const SetBluetoothPermission = action<{ isEnabled: boolean }>('SET_BLUETOOTH_PERMISSION');
export const SetGeolocationServiceIsEnabled = action<{ isEnabled: boolean }>('SET_GEOLOCATION_SERVICE_IS_ENABLED');

// Payments

export const SetPaymentRunning = action<{ paymentRunning: boolean }>('SET_PAYMENT_RUNNING');
export const SetPaymentStatus = action<{ paymentStatus: PaymentStatus | null }>('SET_PAYMENT_STATUS');
/** The platform has said that this payment was taken. */
export const SetPaymentIntent = action<{ paymentIntent: PaymentIntent }>('SET_PAYMENT_INTENT');
export const RemovePaymentIntent = action<{ paymentIntentId: string }>('REMOVE_PAYMENT_INTENT');
/** What a card gets back, with the visit that it had paid: the sale may leave the till before there is an answer. */
export interface CardRefund {
  readonly amount: number;
  readonly appointment: ReceiptAppointment | null;
}
/** An answer is missing: the platform is asked until it says what became of the payment, or of the refund of an amount. */
export const SettlePayment = action<{ paymentIntentId: string; refund?: CardRefund }>('SETTLE_PAYMENT');
export const PaymentIntentIdRefunding = action<{ paymentIntentId: string | null }>('SET_PAYMENT_INTENT_ID_REFUNDING');

// What people ask for

export const ConnectReader = action<{ reader: Reader; isKnown?: boolean }>('CONNECT_READER');
export const DisconnectReader = action('DISCONNECT_READER');
export const StartDiscovering = action<{ showPopupNoReadersFound?: boolean }>('START_DISCOVERING');
export const AbortDiscovering = action('ABORT_DISCOVERING');
export const RelaunchDiscovering = action('RELAUNCH_DISCOVERING');
export const PairReader = action('PAIR_READER');
export const PairReaderSubmit = action<{ label: string; code: string }>('PAIR_READER_SUBMIT');
export const EditReader = action<{ reader: Reader }>('EDIT_READER');
export const EditReaderSubmit = action<{ label: string }>('EDIT_READER_SUBMIT');
export const DeleteReader = action('DELETE_READER');
export const InstallAvailableUpdates = action('INSTALL_AVAILABLE_UPDATES');
export const StartPayment = action<{ amount: number; disableTips: boolean }>('START_PAYMENT');
export const AbortCreatePayment = action('ABORT_CREATE_PAYMENT');
export const RefundPaymentsTPE = action<{ paymentIntentId: string }>('REFUND_PAYMENTS_TPE');
export const SaveSettings = action<TerminalChoice>('SAVE_SETTINGS');
export const AcceptCGS = action('ACCEPT_CGS');
export const AskLocationPermission = action('ASK_LOCATION_PERMISSION');
export const AskToEnableBluetoothService = action('ASK_TO_ENABLE_BLUETOOTH_SERVICE');
