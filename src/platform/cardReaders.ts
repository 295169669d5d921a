/**
 * The payment platform's card readers, as the application uses them. A deployment puts the platform's own kit behind
 * these types; where the page's settings say that readers are simulated, `simulatedReader/` stands in for it.
 */

/** How readers are found. All but "internet" need this device's location and Bluetooth. */
export type DiscoveringMethod = 'bluetoothScan' | 'internet' | 'bluetoothProximity';
export type ReaderConnectionStatus = 'connected' | 'connecting' | 'notConnected';
export type PaymentStatus = 'notReady' | 'ready' | 'processing' | 'waitingForInput';
export type EstimatedUpdateTime =
  'estimateLessThan1Minute' | 'estimate1To2Minutes' | 'estimate2To5Minutes' | 'estimate5To15Minutes';

export interface Reader {
  readonly id: string;
  /** Under it the salon remembers the reader. */
  readonly serialNumber: string;
  readonly label?: string;
  readonly deviceType?: string;
  /** Of readers that are found over the internet. */
  readonly status?: 'online' | 'offline';
  /** Of Bluetooth readers, from 0 to 1. */
  readonly batteryLevel?: number;
}

export interface ReaderUpdate {
  readonly estimatedUpdateTime: EstimatedUpdateTime;
  readonly version?: string;
}

export interface KitError {
  /** One of `KIT_ERRORS`, or any other that the platform names. */
  readonly code: string | number;
  readonly message?: string;
}

export const KIT_ERRORS = {
  /** What was under way was cancelled by `cancelCollectPaymentMethod` or `cancelDiscovering`, or at the reader. */
  cancelled: 'USER_ERROR.CANCELED',
  /** There was nothing to cancel any more. */
  alreadyCompleted: 'CancelFailedAlreadyCompleted',
  declined: 6000,
  noInternet: 9000,
} as const;

/** No operation throws: what went wrong is in `error`. */
type Outcome<Result = object> = Promise<Partial<Result> & { readonly error?: KitError }>;

export interface CardReaderKit {
  readonly isInitialized: boolean;
  /** The reader that the kit is connected to now. */
  readonly connectedReader: Reader | undefined;
  /** Asks for a connection token. Resolves when the other operations can be used; the only one that may throw. */
  initialize(): Promise<void>;
  /**
   * Looks for readers and reports them through `readersFound`, again whenever the list changes. "internet" resolves as
   * soon as the salon's paired readers are reported; the other methods when the search ends or is cancelled.
   */
  discoverReaders(options: { discoveryMethod: DiscoveringMethod }): Outcome;
  cancelDiscovering(): Outcome;
  connectBluetoothReader(options: { reader: Reader; locationId: string | null }): Outcome<{ reader: Reader }>;
  /** Ends the connection of the page that had this reader before, which is told by `unexpectedlyDisconnected`. */
  connectInternetReader(options: { reader: Reader; locationId: string | null }): Outcome<{ reader: Reader }>;
  disconnectReader(): Outcome;
  /** Takes a payment in hand, by its client secret. The payment then follows in this order, one at a time. */
  retrievePaymentIntent(clientSecret: string): Outcome;
  /**
   * Asks for the card, and before it for a tip unless that is skipped. Resolves when a card was read, with
   * `KIT_ERRORS.cancelled` when nobody gave one.
   */
  collectPaymentMethod(options: { paymentIntentId: string; skipTipping: boolean }): Outcome;
  /** Ends `collectPaymentMethod`. Refused while the card is being processed. */
  cancelCollectPaymentMethod(): Outcome;
  /** Blocks the amount on the card. The server takes it afterwards. */
  processPayment(paymentIntentId: string): Outcome<{ paymentIntent: { readonly id: string } }>;
  /** Resolves when the update is installed. Its progress is reported. */
  installAvailableUpdate(): Outcome;
  clearCachedCredentials(): void;
}

/** What the kit tells by itself. */
export interface CardReaderReports {
  /** After each attempt to connect too, whether it came about or not. */
  connectionStatusChanged(status: ReaderConnectionStatus): void;
  /** The reader was switched off, went out of reach, or another page has connected it. */
  unexpectedlyDisconnected(): void;
  readersFound(readers: readonly Reader[]): void;
  discoveryFinished(): void;
  paymentStatusChanged(status: PaymentStatus): void;
  batteryLevelChanged(level: number): void;
  updateAvailable(update: ReaderUpdate): void;
  updateStarted(update: ReaderUpdate): void;
  /** From 0 to 1. */
  updateProgressed(progress: number): void;
  updateFinished(result: { readonly error?: KitError }): void;
}

export interface CardReaderSetup {
  /** Gives a new connection token whenever the kit needs one. */
  readonly fetchToken: () => Promise<string>;
  readonly reports: CardReaderReports;
}

/** What this device must allow and switch on before it can reach a reader by Bluetooth. */
export interface DeviceServices {
  locationIsOn(): Promise<boolean>;
  locationIsAllowed(): Promise<boolean>;
  bluetoothIsOn(): Promise<boolean>;
  bluetoothIsAllowed(): Promise<boolean>;
  /** Both show the system's own question when it has not been answered yet. */
  askForLocation(): Promise<void>;
  askForBluetooth(): Promise<void>;
  /** Answers whether it could be asked for; false where only the user can switch it on. */
  switchBluetoothOn(): Promise<boolean>;
  openSettings(): Promise<void>;
}

export interface CardReaders {
  open(setup: CardReaderSetup): CardReaderKit;
  readonly services: DeviceServices;
}
