/*
 * Plays a card reader kit on top of the desk's requests and the shared counter. A payment runs
 * through three calls in order: `retrievePaymentIntent` loads it, `collectPaymentMethod` waits for
 * the customer's taps on the panel, and `processPayment` sends the card and tip to the platform.
 * The closure of `openKit` holds the connection, the payment and the card between these calls.
 * Waiting is done with promises whose resolvers are kept in `endSearch` and `giveUp`, so that
 * another method can end them.
 */
import {
  type CardReaderKit,
  type CardReaderSetup,
  type CardReaders,
  type DeviceServices,
  KIT_ERRORS,
  type KitError,
  type Reader,
} from '../cardReaders';
import {
  type Card,
  changeCounter,
  clearCounter,
  currentCounter,
  type Display,
  NOTHING,
  type Switches,
} from './counter';
import { type Connected, DeskRefusal, type Device, openDesk } from './desk';

/** Card readers that stand on the page: people can see and try everything, and no money moves. */

const CHECK = 1000;
/**
 * Durations are in milliseconds. An update takes 10 steps of 300, so about 3 seconds before the
 * platform is asked to record it.
 */
const NEARBY = 600;
const SEEN = 2500;
const UPDATE_STEPS = 10;
const UPDATE_STEP = 300;

const pause = (duration: number) => new Promise<void>((resolve) => setTimeout(resolve, duration));

const cancelled: { readonly error: KitError } = { error: { code: KIT_ERRORS.cancelled } };

const failure = (error: unknown): { readonly error: KitError } => ({
  error: {
    // Without an answer nobody knows what the platform has done.
    code: error instanceof DeskRefusal ? 'READER_ERROR' : KIT_ERRORS.noInternet,
    message: error instanceof Error ? error.message : String(error),
  },
});

/**
 * Turns a thrown error into an error result, so callers get an answer to look at instead of a
 * rejected promise.
 */
const attempt = async <Result extends object>(work: () => Promise<Result>) => {
  try {
    return await work();
  } catch (error) {
    return failure(error);
  }
};

const readerOf = ({ hasUpdate: _, ...reader }: Device): Reader => reader;

function openKit({ fetchToken, reports }: CardReaderSetup): CardReaderKit {
  const { ask, forget } = openDesk(fetchToken);
  let isInitialized = false;
  let connected: { readonly reader: Reader; readonly place: Connected; readonly timer: number } | undefined;
  let endSearch: ((result: object) => void) | undefined;
  let payment: { readonly id: string; readonly amount: number; readonly asksForTip: boolean } | undefined;
  let given: { readonly card: Card; readonly tip: number } | undefined;
  let giveUp: (() => void) | undefined;

  // Any display but 'nothing' also opens the panel, so that the customer's turn is not hidden
  // behind the tab. Spreading `false` adds no field, which leaves `isOpen` as it was.
  const show = (display: Display) => changeCounter({ display, ...(display.shows !== 'nothing' && { isOpen: true }) });

  async function showAndClear(display: Display) {
    show(display);
    await pause(SEEN);
    // Compares the object itself, not its content. If another payment has put up its display
    // during the pause, that one stays.
    if (currentCounter().display === display) changeCounter({ display: NOTHING, isOpen: false });
  }

  async function refresh() {
    changeCounter({ devices: (await ask('devices', {})).readers });
  }

  // `giveUp` settles a customer's pending choice with no card, so `collectPaymentMethod` ends as
  // cancelled instead of waiting for good. The timer must be cleared before `connected` is
  // dropped, as its number is kept there.
  function forgetConnection() {
    window.clearInterval(connected?.timer);
    connected = undefined;
    giveUp?.();
    changeCounter({ connectedId: undefined, display: NOTHING });
  }

  async function check(place: Connected) {
    // Being offline says nothing about the reader, so the connection is kept until the platform
    // can be asked.
    if (!navigator.onLine) return;
    const { isConnected } = await ask('check', place);
    // The answer may come after a new connection was made. Each `connect` makes its own `place`
    // object, so comparing it keeps a late answer from ending the newer connection.
    if (isConnected || connected?.place !== place) return;
    forgetConnection();
    reports.unexpectedlyDisconnected();
    refresh();
  }

  async function connect({ reader }: { reader: Reader }) {
    reports.connectionStatusChanged('connecting');
    try {
      const { reader: device, connection } = await ask('connect', { readerId: reader.id });
      // The earlier connection goes only after the platform has granted the new one, and before
      // `connected` is overwritten, or its timer would run on.
      if (connected) forgetConnection();
      const place = { readerId: device.id, connection };
      const timer = window.setInterval(() => check(place).catch(() => undefined), CHECK);
      connected = { reader: readerOf(device), place, timer };
      changeCounter({ connectedId: device.id });
      reports.connectionStatusChanged('connected');
      reports.paymentStatusChanged('ready');
      if (device.batteryLevel !== undefined) reports.batteryLevelChanged(device.batteryLevel);
      if (device.hasUpdate) reports.updateAvailable({ estimatedUpdateTime: 'estimateLessThan1Minute' });
      // A search that still waits ends here with success, as a reader has been chosen.
      endSearch?.({});
      refresh().catch(() => undefined);
      return { reader: connected.reader };
    } catch (error) {
      reports.connectionStatusChanged('notConnected');
      return failure(error);
    }
  }

  /** The customer chooses a tip, and then gives a card or none. */
  const askCustomer = (amount: number, asksForTip: boolean) =>
    new Promise<typeof given>((resolve) => {
      // The promise settles once, with a card and its tip or with `undefined` from `giveUp`.
      // Choosing a tip only moves on to the next display.
      giveUp = () => resolve(undefined);
      const askForCard = (tip: number) =>
        show({ shows: 'amount', amount, tip, give: (card) => resolve({ card, tip }) });
      if (asksForTip) show({ shows: 'tips', amount, choose: askForCard });
      else askForCard(0);
    });

  const hands = {
    switchDevice: (device: Device, isOn: boolean) =>
      void ask('switch', { readerId: device.id, isOn }).then(refresh, console.warn),
    showPairingCode: () => void ask('offer', {}).then(({ code }) => changeCounter({ pairingCode: code }), console.warn),
    refresh: () => void refresh().catch(console.warn),
  };

  return {
    get isInitialized() {
      return isInitialized;
    },
    get connectedReader() {
      return connected?.reader;
    },

    // The hands are handed out last: if the first list cannot be loaded, this rejects and the
    // panel stays hidden.
    async initialize() {
      await refresh();
      isInitialized = true;
      changeCounter({ hands });
    },

    discoverReaders: ({ discoveryMethod }) =>
      attempt(async () => {
        const find = async () => {
          const { readers } = await ask('find', {});
          changeCounter({ devices: readers });
          return readers;
        };
        // A search over the internet reports its readers and returns at once. A Bluetooth search
        // stays open until a reader is connected or the search is cancelled.
        if (discoveryMethod === 'internet') {
          reports.readersFound((await find()).map(readerOf));
          return {};
        }
        const { bluetoothIsOn, bluetoothIsAllowed } = currentCounter().switches;
        if (!bluetoothIsOn || !bluetoothIsAllowed) return { error: { code: 'BLUETOOTH_ERROR.DISABLED' } };
        // Made before the pause, so that `cancelDiscovering` finds something to end from the
        // start.
        const ended = new Promise<object>((resolve) => {
          endSearch = resolve;
        });
        await pause(NEARBY);
        const nearby = (await find()).filter(({ status }) => status === 'online');
        if (nearby.length > 0) reports.readersFound(nearby.map(readerOf));
        const result = await ended;
        endSearch = undefined;
        reports.discoveryFinished();
        return result;
      }),

    async cancelDiscovering() {
      if (!endSearch) return { error: { code: KIT_ERRORS.alreadyCompleted } };
      endSearch(cancelled);
      return {};
    },

    connectBluetoothReader: connect,
    connectInternetReader: connect,

    async disconnectReader() {
      // Read first, because `forgetConnection` clears it and the platform still has to be told
      // which connection ends.
      const place = connected?.place;
      forgetConnection();
      reports.connectionStatusChanged('notConnected');
      if (place) ask('leave', place).then(refresh).catch(console.warn);
      return {};
    },

    retrievePaymentIntent: (secret) =>
      attempt(async () => {
        payment = await ask('payment', { secret });
        // A card given for an earlier payment must not count for this one.
        given = undefined;
        return {};
      }),

    async collectPaymentMethod({ paymentIntentId, skipTipping }) {
      if (!connected || payment?.id !== paymentIntentId) return { error: { code: 'NOT_CONNECTED_TO_READER' } };
      reports.paymentStatusChanged('waitingForInput');
      given = await askCustomer(payment.amount, payment.asksForTip && !skipTipping);
      giveUp = undefined;
      reports.paymentStatusChanged('ready');
      // With a card the amount stays in view until `processPayment` replaces it.
      if (!given) changeCounter({ display: NOTHING, isOpen: false });
      return given ? {} : cancelled;
    },

    async cancelCollectPaymentMethod() {
      if (!giveUp) return { error: { code: KIT_ERRORS.alreadyCompleted } };
      giveUp();
      return {};
    },

    async processPayment(paymentIntentId) {
      if (!given || payment?.id !== paymentIntentId) return { error: { code: 'NO_CARD' } };
      const { card, tip } = given;
      const amount = payment.amount + tip;
      // A card counts for one attempt. Calling again without collecting anew gives 'NO_CARD', even
      // after a failure.
      given = undefined;
      reports.paymentStatusChanged('processing');
      show({ shows: 'processing', amount });
      const answer = await attempt(() => ask('authorise', { paymentIntentId, ...card, tip }));
      reports.paymentStatusChanged('ready');
      if ('error' in answer) {
        changeCounter({ display: NOTHING, isOpen: false });
        return answer;
      }
      const { paymentIntent } = answer;
      // Not awaited: the caller gets the result at once, while the customer sees it for 2.5
      // seconds more.
      showAndClear({ shows: paymentIntent ? 'approved' : 'declined', amount });
      return paymentIntent ? { paymentIntent } : { error: { code: KIT_ERRORS.declined } };
    },

    async installAvailableUpdate() {
      if (!connected) return { error: { code: 'NOT_CONNECTED_TO_READER' } };
      const { readerId } = connected.place;
      reports.updateStarted({ estimatedUpdateTime: 'estimateLessThan1Minute' });
      for (let step = 1; step <= UPDATE_STEPS; step += 1) {
        await pause(UPDATE_STEP);
        // Looks again after each pause, since the reader can be disconnected or exchanged
        // meanwhile. It compares the id, so a new connection to the same reader lets the update go
        // on.
        if (connected?.place.readerId !== readerId) {
          const error = { code: 'READER_ERROR.LOST' };
          reports.updateFinished({ error });
          return { error };
        }
        show({ shows: 'update', progress: step / UPDATE_STEPS });
        reports.updateProgressed(step / UPDATE_STEPS);
      }
      const result = await attempt(() => ask('update', { readerId }));
      changeCounter({ display: NOTHING, isOpen: false });
      reports.updateFinished('error' in result ? { error: result.error as KitError } : {});
      refresh().catch(console.warn);
      return 'error' in result ? { error: result.error as KitError } : {};
    },

    // Drops the token, so the next request fetches a new one, and takes the hands from the
    // counter, which hides the panel.
    clearCachedCredentials() {
      forget();
      clearCounter();
    },
  };
}

const switched = (change: Partial<Switches>) =>
  changeCounter({ switches: { ...currentCounter().switches, ...change } });

const services: DeviceServices = {
  locationIsOn: async () => currentCounter().switches.locationIsOn,
  locationIsAllowed: async () => currentCounter().switches.locationIsAllowed,
  bluetoothIsOn: async () => currentCounter().switches.bluetoothIsOn,
  bluetoothIsAllowed: async () => currentCounter().switches.bluetoothIsAllowed,
  // The switches on the page are the system's answers.
  askForLocation: async () => undefined,
  askForBluetooth: async () => undefined,
  async switchBluetoothOn() {
    switched({ bluetoothIsOn: true });
    return true;
  },
  // The panel holds the switches, so opening it stands in for the system's settings.
  openSettings: async () => changeCounter({ isOpen: true }),
};

export const simulatedReaders: CardReaders = { open: openKit, services };
