import { inMemoryPersistence } from 'firebase/auth';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { startTestServer, type TestServer } from '../../server/testServer';
import { BVFirebaseManager } from '../platform/firebase/BVFirebaseManager';
import { FirebaseClient } from '../platform/firebase/client';
import { serve } from '../platform/firebase/serve';
import { readSettings, withHost } from '../platform/settings';
import * as database from './database';

vi.mock('../platform/settings', { spy: true });
vi.mock('./thisWindow', () => ({ windowName: async () => 'tablet-0' }));

let server: TestServer;
const clients: FirebaseClient[] = [];
const businessIds: string[] = [];

interface Heard {
  readonly type: string;
  readonly payload: Record<string, unknown>;
}
const heard: Heard[] = [];
const event = (type: string, matches: (payload: Heard['payload']) => boolean = () => true): Promise<Heard['payload']> =>
  vi.waitFor(
    () => {
      const found = heard.find((each) => each.type === type && matches(each.payload));
      if (!found) throw new Error(`No ${type} among ${heard.map((each) => each.type).join(', ')}`);
      return found.payload;
    },
    { timeout: 5000 },
  );

beforeAll(async () => {
  server = await startTestServer();
  const page = new URL(server.address);
  const settings = withHost(await (await fetch(`${server.address}/settings.json`)).json(), page);
  vi.mocked(readSettings).mockResolvedValue(settings);
  BVFirebaseManager.startWith(async (receive) =>
    serve(async (tell) => {
      const client = new FirebaseClient(settings, inMemoryPersistence, tell, crypto.randomUUID());
      clients.push(client);
      return client;
    }, receive),
  );
  database.FirebaseEmitter.addListener('FIREBASE_EVENT', (each) => heard.push(each));
  await database.monitorAuth();
  await database.monitorPresence();
  await database.authWithEmailAndPassword(server.demo.email, server.demo.password);
  const { uid } = await event('AUTH_STATUS_CHANGED', (payload) => Boolean(payload['uid']));
  const acls = await database.fetch(`pros_acls/${uid}`);
  businessIds.push(...Object.keys(acls.businesses));
}, 60_000);

afterAll(async () => {
  await Promise.all(clients.map((client) => client.close()));
  await server.close();
});

test('x', async () => {
  console.log(
    businessIds,
    heard.map((e) => e.type),
  );
  const [b = ''] = businessIds;
  await database.setCurrentDatabase('DEFAULT');
  await database.monitorBusiness(b);
  console.log(heard.map((e) => e.type));
  const { business } = await event('BUSINESS_HAS_LOADED');
  console.log(Object.keys(business as object));
  await database.monitorBusinessCustomers(b);
  const c = await event('BUSINESS_CUSTOMERS_HAVE_LOADED');
  console.log((c['customers'] as { size: number }).size);
});
