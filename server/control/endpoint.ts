import { randomBytes, timingSafeEqual } from 'node:crypto';
import { readFile, rm } from 'node:fs/promises';
import http from 'node:http';
import https from 'node:https';
import { join } from 'node:path';
import { bearerToken, type Endpoint, isRecord, Refusal, readText } from '../http/exchange';
import { writeWhole } from '../wholeFile';

/** How the commands of this machine reach the running server: address and secret lie in the data folder. */
interface ControlFile {
  address: string;
  secret: string;
}

const fileIn = (dataDir: string) => join(dataDir, 'control.json');

export const writeControlFile = (dataDir: string, file: ControlFile) =>
  writeWhole(fileIn(dataDir), JSON.stringify(file));

export const removeControlFile = (dataDir: string) => rm(fileIn(dataDir), { force: true });

export const newControlSecret = () => randomBytes(32).toString('hex');

function parse(text: string): Record<string, unknown> {
  try {
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
}

/** Whether the server that wrote this file still runs. Another program may have its port by now. */
function isRunning(address: string, secret: string): Promise<boolean> {
  const { get } = address.startsWith('https:') ? https : http;
  return new Promise((resolve) => {
    // The certificate names the salon's address, and this asks the same machine by its local one.
    const options = { headers: { Authorization: `Bearer ${secret}` }, rejectUnauthorized: false, timeout: 5000 };
    const request = get(`${address}/control`, options, (response) => {
      readText(response).then(
        (text) => resolve(parse(text)['done'] === true),
        () => resolve(false),
      );
    });
    request.on('timeout', () => request.destroy());
    request.on('error', () => resolve(false));
  });
}

/** The address of the server that runs on this data, if one does. */
export async function runningServer(dataDir: string): Promise<string | undefined> {
  const { address, secret } = parse(await readFile(fileIn(dataDir), 'utf8').catch(() => ''));
  if (typeof address !== 'string' || typeof secret !== 'string') return undefined;
  return (await isRunning(address, secret)) ? address : undefined;
}

export type CarryOut = (words: readonly string[]) => Promise<{ done: boolean; text: string }>;

export function controlEndpoint(secret: string, carryOut: CarryOut): Endpoint {
  const expected = Buffer.from(secret);
  return async (call) => {
    if (call.path !== '/control') return undefined;
    const given = Buffer.from(bearerToken(call) ?? '');
    if (given.length !== expected.length || !timingSafeEqual(given, expected)) throw new Refusal(403, 'Not allowed.');
    // Asked without a command, it only says that the server is there.
    if (call.method !== 'POST') return { json: { done: true } };
    const { words } = await call.record();
    if (!Array.isArray(words)) throw new Refusal(400, '"words" is missing.');
    return { json: await carryOut(words.map(String)) };
  };
}
