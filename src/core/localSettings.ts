import { call, put } from 'typed-redux-saga';
import { BVSign } from '../platform/BVSign';
import { decodeBase64, encodeBase64, uuid } from '../platform/identifiers';
import { storage } from '../platform/storage';
import { deviceInfo } from './deviceInformation';
import { env } from './environment';
import { action } from './store/action';

/** What the application remembers on the tablet itself. Only this module knows the keys. */

export const offlineSafeSignatureMissing = action('OFFLINE_SAFE_SIGNATURE_MISSING');
export const offlineSafeSignatureMismatch = action('OFFLINE_SAFE_SIGNATURE_MISMATCH');
export const deviceOriginCreation = action('DEVICE_ORIGIN_CREATION');
export const appWasUpdated = action<{ isMajor: boolean }>('APP_WAS_UPDATED');

interface OfBusiness {
  readonly businessId: string;
}

/** Outlasts a sign-out. */
const deviceKey = (suffix: string) => `${env.localStoragePrefix}:${suffix}`;
/** Ends with the sign-in. */
const userKey = (suffix: string) => `${env.localStorageAuthenticatedPrefix}:${suffix}`;

interface OfSale extends OfBusiness {
  readonly saleId: string;
}

const pendingReceiptsKey = ({ businessId }: OfBusiness) => deviceKey(`pendingReceiptTPE:${businessId}:`);
const pendingReceiptKey = (sale: OfSale) => pendingReceiptsKey(sale) + sale.saleId;

/** Records whose keys begin alike, by the rest of their keys. */
async function recordsBelow(beginning: string): Promise<Readonly<Record<string, unknown>>> {
  const keys = (await storage.keys()).filter((key) => key.startsWith(beginning));
  const texts = await Promise.all(keys.map((key) => storage.get(key)));
  return Object.fromEntries(
    keys.flatMap((key, index) => {
      const text = texts[index];
      return text ? [[key.slice(beginning.length), JSON.parse(text)]] : [];
    }),
  );
}

/** Sales in which a card was read: each is kept until it has its receipt. */
export const getPendingReceiptsTPE = (business: OfBusiness) => recordsBelow(pendingReceiptsKey(business));
export const setPendingReceiptTPE = ({
  pendingReceiptTPE,
  ...sale
}: OfSale & { readonly pendingReceiptTPE: unknown }): Promise<void> =>
  storage.set(pendingReceiptKey(sale), JSON.stringify(pendingReceiptTPE));
export const clearPendingReceiptTPE = (sale: OfSale): Promise<void> => storage.removeMany([pendingReceiptKey(sale)]);

interface OfVisit extends OfBusiness {
  /** The id of its first step. */
  readonly visitId: string;
}
interface OfCharge extends OfVisit {
  /** For what the card is charged. */
  readonly reason: string;
}

const cardChargeKey = ({ businessId, visitId, reason }: OfCharge) =>
  deviceKey(`cardCharge:${businessId}:${visitId}:${reason}`);

async function recordAt(key: string): Promise<unknown> {
  const text = await storage.get(key);
  return text ? JSON.parse(text) : null;
}

/** What was asked of a customer's card: it is kept until the visit holds the charge. */
export const getCardCharge = (charge: OfCharge): Promise<unknown> => recordAt(cardChargeKey(charge));
export const setCardCharge = ({ charge, ...of }: OfCharge & { readonly charge: unknown }): Promise<void> =>
  storage.set(cardChargeKey(of), JSON.stringify(charge));
export const clearCardCharge = (charge: OfCharge): Promise<void> => storage.removeMany([cardChargeKey(charge)]);

interface OfPaidCharge extends OfBusiness {
  readonly chargeId: string;
}

const chargeRefundKey = ({ businessId, chargeId }: OfPaidCharge) => deviceKey(`chargeRefund:${businessId}:${chargeId}`);

/** What was asked to go back of a charge: it is kept until the answer comes. */
export const getChargeRefund = (charge: OfPaidCharge): Promise<unknown> => recordAt(chargeRefundKey(charge));
export const setChargeRefund = ({ refund, ...of }: OfPaidCharge & { readonly refund: unknown }): Promise<void> =>
  storage.set(chargeRefundKey(of), JSON.stringify(refund));
export const clearChargeRefund = (charge: OfPaidCharge): Promise<void> => storage.removeMany([chargeRefundKey(charge)]);

const keptFeesKey = ({ businessId }: OfBusiness) => deviceKey(`keptFee:${businessId}:`);

/** Fees that get a receipt: each is kept, by its visit, until the rest of the money has gone back. */
export const getKeptFees = (business: OfBusiness) => recordsBelow(keptFeesKey(business));
export const setKeptFee = ({ fee, ...visit }: OfVisit & { readonly fee: unknown }): Promise<void> =>
  storage.set(keptFeesKey(visit) + visit.visitId, JSON.stringify(fee));
export const clearKeptFee = (visit: OfVisit): Promise<void> => storage.removeMany([keptFeesKey(visit) + visit.visitId]);

interface OfReceipt extends OfBusiness {
  readonly receiptId: string;
}

const refundedReceiptsKey = ({ businessId }: OfBusiness) => deviceKey(`refundedReceipt:${businessId}:`);

/** Sales whose money goes back to a card: each is kept until it is cancelled. */
export const getRefundedReceipts = (business: OfBusiness) => recordsBelow(refundedReceiptsKey(business));
export const setRefundedReceipt = ({ refund, ...receipt }: OfReceipt & { readonly refund: unknown }): Promise<void> =>
  storage.set(refundedReceiptsKey(receipt) + receipt.receiptId, JSON.stringify(refund));
export const clearRefundedReceipt = (receipt: OfReceipt): Promise<void> =>
  storage.removeMany([refundedReceiptsKey(receipt) + receipt.receiptId]);

const offlineSafeKey = () => deviceKey('offlineSafe');
const signatureKey = () => deviceKey('J83Eg9F6');

const listIn = (text: string | null): readonly unknown[] => {
  const list: unknown = text ? JSON.parse(text) : [];
  return Array.isArray(list) ? list : [];
};

/** Checks that nobody has changed the kept writes outside the application, and tells when that can't be said. */
export function* checkOfflineSafe() {
  const [text, signature] = yield* call(() =>
    Promise.all([storage.get(offlineSafeKey()), storage.get(signatureKey())]),
  );
  const expected = yield* call(BVSign.sign, text ?? '');
  if (!signature) {
    yield* put(offlineSafeSignatureMissing());
    yield* call(storage.replace, offlineSafeKey(), text, { [signatureKey()]: expected });
  } else if (signature !== expected) {
    yield* put(offlineSafeSignatureMismatch());
  }
}

/** The writes that the windows of this browser have kept. */
export const readOfflineSafe = async (): Promise<readonly unknown[]> => listIn(await storage.get(offlineSafeKey()));

/** Changes the list and its signature in one step. Another window may change it at the same time. */
export async function changeOfflineSafe<Entry>(
  change: (list: readonly unknown[]) => readonly Entry[],
): Promise<readonly Entry[]> {
  while (true) {
    const former = await storage.get(offlineSafeKey());
    const list = change(listIn(former));
    const text = list.length > 0 ? JSON.stringify(list) : '';
    if (text === (former ?? '')) return list;
    const values = { [offlineSafeKey()]: text, [signatureKey()]: await BVSign.sign(text) };
    if (await storage.replace(offlineSafeKey(), former, values)) return list;
  }
}

interface Installation {
  readonly origin: string;
  readonly version: string | undefined;
}

async function readInstallation(): Promise<Installation | null> {
  const text = await storage.get(deviceKey('session'));
  if (!text) return null;
  try {
    const { origin, version } = JSON.parse(decodeBase64(text));
    return typeof origin === 'string' && origin
      ? { origin, version: typeof version === 'string' ? version : undefined }
      : null;
  } catch (error) {
    console.warn('The record of the installation cannot be read; a new one is made.', error);
    return null;
  }
}

const numbersOf = (version: string): number[] => version.split('.').map(Number);

/** Undefined when the running version is not newer, or one of the two is no version. */
function updateSince(former: string | undefined): { isMajor: boolean } | undefined {
  const running = numbersOf(deviceInfo.version);
  const noted = numbersOf(former ?? deviceInfo.version);
  if ([...running, ...noted].some(Number.isNaN)) return undefined;
  const [major, minor, patch] = [0, 1, 2].map((place) => (running[place] ?? 0) > (noted[place] ?? 0));
  if (major) return { isMajor: true };
  return minor || patch ? { isMajor: false } : undefined;
}

/** The id of this installation, made once; notes new versions of the application on the way. */
export function* getOrigin() {
  const held = yield* call(readInstallation);
  const { origin, version } = held ?? { origin: uuid(), version: undefined };
  if (!held) yield* put(deviceOriginCreation());
  const update = updateSince(version);
  if (update) yield* put(appWasUpdated(update));
  const record = { origin, at: Date.now(), version: deviceInfo.version };
  yield* call(storage.set, deviceKey('session'), encodeBase64(JSON.stringify(record)));
  return origin;
}

export const getLastAppVersion = (): Promise<string | null> => storage.get(deviceKey('appVersion'));
export const setAppVersion = ({ appVersion }: { readonly appVersion: string }): Promise<void> =>
  storage.set(deviceKey('appVersion'), appVersion);

export const getLastAuthEmail = (): Promise<string | null> => storage.get(deviceKey('authEmail'));
export const setLastAuthEmail = ({ email }: { readonly email: string }): Promise<void> =>
  storage.set(deviceKey('authEmail'), email);

/** Whether the last professional who signed in on this tablet has not signed out since. */
export const getStaysSignedIn = async (): Promise<boolean> =>
  (await storage.get(deviceKey('staysSignedIn'))) === 'true';
export const setStaysSignedIn = (staysSignedIn: boolean): Promise<void> =>
  storage.set(deviceKey('staysSignedIn'), String(staysSignedIn));

export const getLocalDeviceId = (): Promise<string | null> => storage.get(deviceKey('deviceId'));
export const setLocalDeviceId = (id: string): Promise<void> => storage.set(deviceKey('deviceId'), id);

export const getLocalLanguage = (): Promise<string | null> => storage.get(deviceKey('language'));
export const setLocalLanguage = (language: string): Promise<void> => storage.set(deviceKey('language'), language);

/** The text as it was stored. */
export const getDisplayMode = (): Promise<string | null> => storage.get(deviceKey('fullDisplay'));
export const setDisplayMode = (mode: unknown): Promise<void> =>
  storage.set(deviceKey('fullDisplay'), JSON.stringify(mode));

/** The salon for which this browser has begun to register with the payment platform. */
export const getRegistration = (): Promise<string | null> => storage.get(userKey('registration'));
export const setRegistration = ({ businessId }: OfBusiness): Promise<void> =>
  storage.set(userKey('registration'), businessId);
export const forgetRegistration = (): Promise<void> => storage.removeMany([userKey('registration')]);

export const getDefaultBusiness = (): Promise<string | null> => storage.get(userKey('business'));
export const setDefaultBusiness = ({ businessId }: OfBusiness): Promise<void> =>
  storage.set(userKey('business'), businessId);

export const getIntervals = (): Promise<string | null> => storage.get(userKey('intervals'));
export const setIntervals = ({ intervals }: { readonly intervals: number }): Promise<void> =>
  storage.set(userKey('intervals'), String(intervals));

export const getLastVisitedCalendar = ({ businessId }: OfBusiness): Promise<string | null> =>
  storage.get(userKey(`calendar/${businessId}`));
export const setLastVisitedCalendar = ({
  businessId,
  calendarId,
}: OfBusiness & { readonly calendarId: string }): Promise<void> =>
  storage.set(userKey(`calendar/${businessId}`), calendarId);

export async function getLastVisitedCalendars({ businessId }: OfBusiness): Promise<string[] | null> {
  const ids = await storage.get(userKey(`calendars/${businessId}`));
  return ids ? ids.split(',') : null;
}
export const setLastVisitedCalendars = ({
  businessId,
  calendarIds,
}: OfBusiness & { readonly calendarIds: readonly string[] }): Promise<void> =>
  storage.set(userKey(`calendars/${businessId}`), calendarIds.join(','));

export const getWeekCalendarMode = async (): Promise<boolean> =>
  (await storage.get(userKey('hasWeekCalendarMode'))) === 'true';
export const setWeekCalendarMode = ({
  hasWeekCalendarMode,
}: {
  readonly hasWeekCalendarMode: boolean;
}): Promise<void> => storage.set(userKey('hasWeekCalendarMode'), String(Boolean(hasWeekCalendarMode)));

/** Forgets what belongs to the professional; what belongs to the device stays. */
export async function clearLocalSettings(): Promise<void> {
  const keys = await storage.keys();
  await storage.removeMany(keys.filter((key) => key.startsWith(userKey(''))));
}
