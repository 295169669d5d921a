import { action } from '../../core/store/action';

/** Services by their sets. */
export type SelectedServices = Readonly<Record<string, readonly string[]>>;

/** What changes for services. Rates are percent of their prices. */
export interface ServicesPaidOnline {
  /** All, when absent. */
  readonly serviceIds?: SelectedServices;
  readonly isOnlinePayment?: boolean;
  readonly rateNoShow?: number;
  readonly rateCancel?: number;
}

/** What holds for the whole salon. */
export interface OnlinePaymentConditions {
  readonly lateCancellationDelay?: number;
  readonly lateCancellationRate?: number;
  readonly noShowRate?: number;
  readonly userPaysFees?: boolean;
}

export const updateServiceOnlinePayment = action<ServicesPaidOnline>('UPDATE_SERVICE_ONLINE_PAYMENT');
export const userChangedIsDeposit = action<{ isDeposit: boolean }>('USER_CHANGED_IS_DEPOSIT');
/** Rates hold from now on for every service that is paid online. */
export const userSavedConditions = action<{
  conditions: OnlinePaymentConditions;
  /** Nothing says that it is saved. */
  isQuiet?: boolean;
}>('USER_SAVED_ONLINE_PAYMENT_CONDITIONS');

export const allServicesOnlinePayment = action('ALL_SERVICES_ONLINE_PAYMENT');
export const noServicesOnlinePayment = action('NO_SERVICES_ONLINE_PAYMENT');
export const servicesOnlinePaymentSettingsSet = action<{ quantity: number }>('SERVICES_ONLINE_PAYMENT_SETTINGS');
