import { randomBytes, timingSafeEqual } from 'node:crypto';
import { readFile, rename, rm, writeFile } from 'node:fs/promises';
import http from 'node:http';
import https from 'node:https';
import { join } from 'node:path';
import type { Database } from '../database/database';
import { bearerToken, type Endpoint, isRecord, Refusal } from '../http/exchange';
import { command } from './commands';

/** How the commands of this machine reach the running server: address and secret lie in the data folder. */
export interface ControlFile {
  address: string;
  secret: string;
}

const fileIn = (dataDir: string) => join(dataDir, 'control.json');

export async function readControlFile(dataDir: string): Promise<ControlFile | undefined> {
  const text = await readFile(fileIn(dataDir), 'utf8').catch(() => '');
  if (text === '') return undefined;
  const { address, secret }: Partial<ControlFile> = JSON.parse(text);
  return address && secret ? { address, secret } : undefined;
}

export async function writeControlFile(dataDir: string, file: ControlFile) {
  const draft = `${fileIn(dataDir)}.new`;
  await writeFile(draft, `${JSON.stringify(file)}\n`, { mode: 0o600 });
  await rename(draft, fileIn(dataDir));
}

/** Whether the server that wrote this file still runs. */
export function isRunning({ address, secret }: ControlFile): Promise<boolean> {
  const { get } = address.startsWith('https:') ? https : http;
  return new Promise((resolve) => {
    // The certificate names the salon's address, and this asks the same machine by its local one.
    const options = { headers: { Authorization: `Bearer ${secret}` }, rejectUnauthorized: false, timeout: 2000 };
    const request = get(`${address}/control`, options, (response) => {
      response.resume();
      resolve(response.statusCode === 200);
    });
    request.on('timeout', () => request.destroy());
    request.on('error', () => resolve(false));
  });
}

export const removeControlFile = (dataDir: string) => rm(fileIn(dataDir), { force: true });

export const newControlSecret = () => randomBytes(32).toString('hex');

export function controlEndpoint(secret: string, database: Database): Endpoint {
  const expected = Buffer.from(secret);
  return async (call) => {
    if (call.path !== '/control') return undefined;
    const given = Buffer.from(bearerToken(call) ?? '');
    if (given.length !== expected.length || !timingSafeEqual(given, expected)) throw new Refusal(403, 'Not allowed.');
    // Asked without a command, it only says that the server is there.
    if (call.method !== 'POST') return { json: { done: true, text: 'The server is running.' } };
    const { words } = await call.record();
    if (!Array.isArray(words) || isRecord(words)) throw new Refusal(400, '"words" is missing.');
    return { json: await command(words.map(String), database) };
  };
}
