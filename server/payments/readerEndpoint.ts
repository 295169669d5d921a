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

/** Which page has a reader now. Whoever connects it next ends the connection of the one before. */
type Connections = Map<string, string>;

interface Desk extends Books {
  readonly connections: Connections;
}

const pathOf = ({ businessId }: Books, readerId: string) => `payments/${businessId}/readers/${readerId}`;

/** The device as it stands on the counter: switched on, its battery, an update that waits for it. */
function deviceOf(books: Books, readerId: string) {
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

const placeOf = ({ businessId }: Books, request: Request) => `${businessId}/${textIn(request, 'readerId')}`;

function connect(desk: Desk, request: Request) {
  const reader = deviceOf(desk, checkKey(textIn(request, 'readerId')));
  if (reader.status === 'offline') throw new Refusal(409, 'The reader does not answer.');
  const connection = randomBytes(9).toString('base64url');
  desk.connections.set(placeOf(desk, request), connection);
  return { reader, connection };
}

const holds = (desk: Desk, request: Request): boolean =>
  desk.connections.get(placeOf(desk, request)) === textIn(request, 'connection');

const NEW_DEVICE = 'BRV 300';

const tipIn = ({ tip }: Request): number => (typeof tip === 'number' && Number.isSafeInteger(tip) && tip > 0 ? tip : 0);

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
const platformCalls: Readonly<Record<string, (desk: Desk, request: Request) => unknown>> = {
  find: (desk) => ({ readers: devicesOf(desk) }),
  connect,
  payment(desk, request) {
    const { id, amount } = intentBySecret(desk, textIn(request, 'secret'));
    return { id, amount, asksForTip: readersAskForTips(desk) };
  },
  async authorise(desk, request) {
    if (request['isDeclined'] === true || paymentMode(desk.database) === 'decline') return { isDeclined: true };
    const intentId = checkKey(textIn(request, 'paymentIntentId'));
    return { paymentIntent: await authoriseIntent(desk, intentId, { card: cardIn(request), tip: tipIn(request) }) };
  },
};

/** What people do with the devices themselves. */
const deviceCalls: Readonly<Record<string, (desk: Desk, request: Request) => unknown>> = {
  devices: (desk) => ({ readers: devicesOf(desk) }),
  check: (desk, request) => ({ isConnected: holds(desk, request) }),
  leave(desk, request) {
    if (holds(desk, request)) desk.connections.delete(placeOf(desk, request));
    return {};
  },
  async switch(desk, request) {
    const { id } = deviceOf(desk, checkKey(textIn(request, 'readerId')));
    const isOn = request['isOn'] === true;
    if (!isOn) desk.connections.delete(placeOf(desk, request));
    await desk.database.write(serverDatabase, `${pathOf(desk, id)}/status`, isOn ? 'online' : 'offline');
    return {};
  },
  async update(desk, request) {
    const { id } = deviceOf(desk, checkKey(textIn(request, 'readerId')));
    await desk.database.write(serverDatabase, `${pathOf(desk, id)}/hasUpdate`, null);
    return {};
  },
  async offer(desk) {
    const serialNumber = `BRV-300-${randomBytes(2).toString('hex').toUpperCase()}`;
    return { code: await offerPairing(desk, { serialNumber, deviceType: NEW_DEVICE }) };
  },
};

const callIn = (calls: typeof deviceCalls, name: string) => (Object.hasOwn(calls, name) ? calls[name] : undefined);

export function readersEndpoint(database: Database): Endpoint {
  const connections: Connections = new Map();
  return async (call) => {
    const name = /^\/card-readers\/(\w+)$/.exec(call.path)?.[1];
    if (name === undefined || call.method !== 'POST') return undefined;
    const businessId = salonOfToken({ database }, bearerToken(call) ?? '');
    const desk: Desk = { database, businessId, connections };
    const request = await call.record();
    const ofDevice = callIn(deviceCalls, name);
    if (ofDevice) return { json: await ofDevice(desk, request) };
    const ofPlatform = callIn(platformCalls, name);
    if (!ofPlatform) return undefined;
    return { json: await asPlatform(database, async () => ofPlatform(desk, request)) };
  };
}
