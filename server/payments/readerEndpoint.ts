/*
 * Answers what the page of a simulated card reader asks under /card-readers/, with the salon taken
 * from the connection token and not from the request. The calls fall into two tables: those of the
 * platform run through asPlatform and so follow the ordered payment mode, those of the device
 * itself do not. A device's state lies in the record of its paired reader, beside the label and
 * serial number. Nothing is held in memory between two calls.
 */
import { randomBytes } from 'node:crypto';
import type { CardPresent } from '../../src/data/paymentPlatform';
import type { Database } from '../database/database';
import { serverDatabase } from '../database/names';
import { checkKey } from '../database/paths';
import { bearerToken, type Endpoint, isRecord, Refusal } from '../http/exchange';
import { textIn } from '../salons';
import { authoriseIntent, type Books, intentBySecret } from './ledger';
import { asPlatform, paymentMode } from './mode';
import { offerPairing, readersAskForTips, readersOf, salonOfToken } from './readers';

/** The side of the payment platform that the simulated card readers speak to, in the name of their salon. */

type Request = Readonly<Record<string, unknown>>;

const pathOf = ({ businessId }: Books, readerId: string) => `payments/${businessId}/readers/${readerId}`;

/** The device as it stands on the counter: switched on, its battery, an update that waits for it. */
function deviceOf(books: Books, readerId: string) {
  // The pairing decides whether a reader exists; the state only adds to it. A reader without a
  // stored state counts as online, with no update waiting, and its battery level is left out.
  const reader = readersOf(books).find(({ id }) => id === readerId);
  if (!reader) throw new Refusal(404, 'This reader is not paired with the salon.');
  const device = books.database.read(serverDatabase, pathOf(books, readerId));
  const { status, batteryLevel, hasUpdate } = isRecord(device) ? device : {};
  return {
    ...reader,
    status: status === 'offline' ? ('offline' as const) : ('online' as const),
    hasUpdate: hasUpdate === true,
    ...(typeof batteryLevel === 'number' && { batteryLevel }),
  };
}

const devicesOf = (books: Books) => readersOf(books).map(({ id }) => deviceOf(books, id));

/**
 * The id becomes part of a database path, hence the check of the key.
 */
const readerIn = (request: Request): string => checkKey(textIn(request, 'readerId'));

/** Which page has a reader now, also after a new start. Whoever connects it next ends the connection of the one before. */
const connectionOf = (books: Books, request: Request) => `${pathOf(books, readerIn(request))}/connection`;

async function connect(books: Books, request: Request) {
  // An unpaired reader ends here with 404 and one that is off with 409, both before the connection
  // of another page is overwritten.
  const reader = deviceOf(books, readerIn(request));
  if (reader.status === 'offline') throw new Refusal(409, 'The reader does not answer.');
  const connection = randomBytes(9).toString('base64url');
  await books.database.write(serverDatabase, connectionOf(books, request), connection);
  return { reader, connection };
}

/**
 * After a page has left or the reader was switched off, no connection is stored, and no text
 * equals that, so nobody holds the reader.
 */
const holds = (books: Books, request: Request): boolean =>
  books.database.read(serverDatabase, connectionOf(books, request)) === textIn(request, 'connection');

const NEW_DEVICE = 'BRV 300';

/**
 * Whatever is not a whole, positive number counts as no tip: 500 stays 500, while 2.5, -100 and
 * "500" become 0.
 */
const tipIn = ({ tip }: Request): number => (typeof tip === 'number' && Number.isSafeInteger(tip) && tip > 0 ? tip : 0);

/**
 * The same test card each time, with an expiry three years ahead so that it does not run out. An
 * unknown read method counts as contactless.
 */
const cardIn = ({ readMethod }: Request): CardPresent => ({
  brand: 'visa',
  last4: '4242',
  exp_month: 12,
  exp_year: new Date().getFullYear() + 3,
  read_method: readMethod === 'contact_emv' ? 'contact_emv' : 'contactless_emv',
  receipt: {
    dedicated_file_name: 'A0000000031010',
    application_cryptogram: randomBytes(8).toString('hex').toUpperCase(),
    authorization_response_code: '3030',
    account_type: 'credit',
  },
});

/** What a reader asks of the platform: these answer as the operator has ordered. */
const platformCalls: Readonly<Record<string, (desk: Books, request: Request) => unknown>> = {
  find: (desk) => ({ readers: devicesOf(desk) }),
  connect,
  payment(desk, request) {
    const { id, amount } = intentBySecret(desk, textIn(request, 'secret'));
    return { id, amount, asksForTip: readersAskForTips(desk) };
  },
  async authorise(desk, request) {
    // Decided before the ledger is touched, so a declined card leaves the intent open for another
    // try. The page can ask for it, or the operator can order it for all cards.
    if (request['isDeclined'] === true || paymentMode(desk.database) === 'decline') return { isDeclined: true };
    const intentId = checkKey(textIn(request, 'paymentIntentId'));
    return { paymentIntent: await authoriseIntent(desk, intentId, { card: cardIn(request), tip: tipIn(request) }) };
  },
};

/** What people do with the devices themselves. */
const deviceCalls: Readonly<Record<string, (desk: Books, request: Request) => unknown>> = {
  devices: (desk) => ({ readers: devicesOf(desk) }),
  check: (desk, request) => ({ isConnected: holds(desk, request) }),
  async leave(desk, request) {
    // Only the page that holds the reader may give it up. Without the check, an old page that
    // closes late would cut off the one that came after it.
    if (holds(desk, request)) await desk.database.write(serverDatabase, connectionOf(desk, request), null);
    return {};
  },
  async switch(desk, request) {
    const { id } = deviceOf(desk, readerIn(request));
    // Anything but true switches off. The connection goes in the same update, so that switching on
    // again does not revive it.
    const change = request['isOn'] === true ? { status: 'online' } : { status: 'offline', connection: null };
    await desk.database.update(serverDatabase, pathOf(desk, id), change);
    return {};
  },
  async update(desk, request) {
    const { id } = deviceOf(desk, readerIn(request));
    // The waiting update counts as done once its mark is gone.
    await desk.database.write(serverDatabase, `${pathOf(desk, id)}/hasUpdate`, null);
    return {};
  },
  async offer(desk) {
    const serialNumber = `BRV-300-${randomBytes(2).toString('hex').toUpperCase()}`;
    return { code: await offerPairing(desk, { serialNumber, deviceType: NEW_DEVICE }) };
  },
};

/**
 * The name comes from the URL. Without hasOwn, a name such as toString would find a function that
 * each object inherits.
 */
const callIn = (calls: typeof deviceCalls, name: string) => (Object.hasOwn(calls, name) ? calls[name] : undefined);

export function readersEndpoint(database: Database): Endpoint {
  return async (call) => {
    const name = /^\/card-readers\/(\w+)$/.exec(call.path)?.[1];
    // Undefined means that the call is not for this endpoint, as also for a name that neither
    // table has.
    if (name === undefined || call.method !== 'POST') return undefined;
    // The token is checked before the body is read; a bad one ends the call with 401.
    const businessId = salonOfToken({ database }, bearerToken(call) ?? '');
    const desk: Books = { database, businessId };
    const request = await call.record();
    const ofDevice = callIn(deviceCalls, name);
    if (ofDevice) return { json: await ofDevice(desk, request) };
    const ofPlatform = callIn(platformCalls, name);
    if (!ofPlatform) return undefined;
    // The async wrapper turns an error thrown at once, as payment may do, into a rejected promise
    // like that of the other calls.
    return { json: await asPlatform(database, async () => ofPlatform(desk, request)) };
  };
}
