import { isAbsolute, join, resolve } from 'node:path';
import { parseArgs } from 'node:util';
import type { PrinterAddress } from './printing/printer';

export const environments = ['PRODUCTION', 'STAGING', 'LAB'] as const;
export type Environment = (typeof environments)[number];
export const salons = ['normal', 'large'] as const;
export type Salon = (typeof salons)[number];

export interface ServerSettings {
  port: number;
  host: string;
  /** Files with certificate and key; without them the server speaks plain http. */
  tls?: { cert: string; key: string };
  dataDir: string;
  environment: Environment;
  /** Which demo salon an empty data folder is filled with. */
  salon: Salon;
  /** The receipt printer in the salon's network. */
  printer?: PrinterAddress;
  /** Folder of the built application. */
  appDir: string;
}

/** A setting that cannot be used: its message is for the person who starts the server. */
export class SettingError extends Error {}

function oneOf<T extends string>(choices: readonly T[], value: string, setting: string): T {
  const choice = choices.find((each) => each === value);
  if (!choice) throw new SettingError(`${setting} is "${value}". It can be ${choices.join(', ')}.`);
  return choice;
}

const printerPort = 9100;

function readPrinter(address: string): PrinterAddress {
  const wanted = `tcp://${address}`;
  const url = URL.canParse(wanted) ? new URL(wanted) : undefined;
  if (!url?.hostname || url.pathname || url.username || url.search || url.hash) {
    throw new SettingError(`PRINTER is "${address}". It must be an address such as 192.168.1.50 or 192.168.1.50:9100.`);
  }
  return { host: url.hostname.replace(/^\[|\]$/g, ''), port: Number(url.port) || printerPort };
}

function readCommandLine(words: readonly string[]) {
  try {
    const options = {
      salon: { type: 'string' },
      'only-prepare': { type: 'boolean' },
      'only-check': { type: 'boolean' },
    } as const;
    return parseArgs({ args: [...words], options }).values;
  } catch (error) {
    const reason = error instanceof Error ? error.message : error;
    throw new SettingError(`${reason}\n  The demo salon is chosen with: npm start -- --salon ${salons.join('|')}`);
  }
}

export function readSettings(
  env: Record<string, string | undefined>,
  commandLine: readonly string[],
  projectDir: string,
): ServerSettings {
  const port = Number(env['PORT'] || 8080);
  if (!Number.isInteger(port) || port < 0 || port > 65535) {
    throw new SettingError(`PORT is "${env['PORT']}". It must be a number from 1 to 65535.`);
  }
  const { TLS_CERT: cert, TLS_KEY: key } = env;
  if (Boolean(cert) !== Boolean(key)) throw new SettingError('TLS_CERT and TLS_KEY are needed together.');
  const { salon: wanted = 'normal' } = readCommandLine(commandLine);
  const salon = oneOf(salons, wanted, '--salon');
  // The large salon has a folder of its own, so that it never hides behind data that is already there.
  const dataDir = env['DATA_DIR'] || (salon === 'large' ? join('data', 'large') : 'data');
  return {
    port,
    host: env['HOST'] || '127.0.0.1',
    ...(cert && key ? { tls: { cert: resolve(cert), key: resolve(key) } } : {}),
    dataDir: isAbsolute(dataDir) ? dataDir : resolve(projectDir, dataDir),
    environment: oneOf(environments, env['BRIVANE_ENV'] || 'PRODUCTION', 'BRIVANE_ENV'),
    salon,
    ...(env['PRINTER'] && { printer: readPrinter(env['PRINTER']) }),
    appDir: join(projectDir, 'dist', 'app'),
  };
}
