/*
 * Starts a real server on the loopback address, with its data in a new temporary folder, and
 * returns it with helpers that speak to it from outside. The Firebase clients that `newAuth` makes
 * are collected in one list, so that `close` can end them too. `signIn` uses such a client to get
 * the token that `call` then sends in its header.
 */
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { deleteApp, initializeApp } from 'firebase/app';
import { connectAuthEmulator, initializeAuth, inMemoryPersistence, signInWithEmailAndPassword } from 'firebase/auth';
import { awaitNewDay } from './newDay.fake';
import { startServer } from './server';

/** A running server with the demo salon, for tests that speak to it as the application does. */
export async function startTestServer() {
  await awaitNewDay();
  const dataDir = await mkdtemp(join(tmpdir(), 'brivane-test-'));
  // Port 0 lets the system choose a free port, so that servers of several tests can run at once.
  const server = await startServer({
    port: 0,
    host: '127.0.0.1',
    dataDir,
    environment: 'LAB',
    salon: 'normal',
    appDir: join(dataDir, 'app'),
  });
  const clients: (() => Promise<void>)[] = [];
  const demo = server.demo ?? { email: '', password: '' };
  /** An official client of the accounts, signed out. */
  function newAuth() {
    // Firebase tells apps apart by name. The number of clients made so far keeps the names
    // different: "test 0", then "test 1".
    const app = initializeApp({ apiKey: 'embedded', projectId: 'brivane' }, `test ${clients.length}`);
    clients.push(() => deleteApp(app));
    const auth = initializeAuth(app, { persistence: inMemoryPersistence });
    connectAuthEmulator(auth, server.address, { disableWarnings: true });
    return auth;
  }
  return {
    ...server,
    dataDir,
    demo,
    newAuth,
    /** The demo professional, with what calls of server functions are made with. */
    async signIn() {
      const { user } = await signInWithEmailAndPassword(newAuth(), demo.email, demo.password);
      return { uid: user.uid, token: await user.getIdToken() };
    },
    async call(name: string, request: Record<string, unknown>, token?: string) {
      const response = await fetch(`${server.address}/functions/${name}`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', ...(token ? { Authorization: `Bearer ${token}` } : {}) },
        body: JSON.stringify(request),
      });
      return { status: response.status, reply: await response.json() };
    },
    async lastMessage() {
      const folder = join(dataDir, 'outbox');
      // The name that sorts last counts as the latest. If the folder is empty, the path is the
      // folder itself and reading it fails.
      const name = (await readdir(folder)).sort().at(-1) ?? '';
      return readFile(join(folder, name), 'utf8');
    },
    async close() {
      // The folder goes last, as the server works in it until it is closed.
      await Promise.all(clients.map((close) => close()));
      await server.close();
      await rm(dataDir, { recursive: true, force: true });
    },
  };
}

export type TestServer = Awaited<ReturnType<typeof startTestServer>>;
