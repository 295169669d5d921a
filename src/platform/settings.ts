import { Emitter } from './Emitter';

const ENVIRONMENTS = ['PRODUCTION', 'STAGING', 'LAB'] as const;
export type EnvironmentName = (typeof ENVIRONMENTS)[number];

/** What the page is told about its surroundings, by the server that it came from or by a file beside it. */
export interface Settings {
  readonly environment: EnvironmentName;
  readonly firebase: {
    readonly apiKey: string;
    readonly projectId: string;
    readonly appId?: string;
    readonly authDomain?: string;
    /** Address of the accounts of an embedded back end. */
    readonly authEmulator?: string;
  };
  readonly databases: {
    /** Address of a database, with {name} for its name. */
    readonly url: string;
    readonly default: string;
    readonly vevents: readonly [string, string, string, string];
    readonly timeclock: string;
  };
  /** Laid over the application's own table for the environment. */
  readonly env: Readonly<Record<string, unknown>>;
}

type Address = Pick<Location, 'protocol' | 'hostname' | 'port'>;

const originOf = ({ protocol, hostname, port }: Address) => `${protocol}//${hostname}${port && `:${port}`}`;

function completed(value: unknown, origin: string): unknown {
  if (typeof value === 'string') return value.startsWith('/') ? origin + value.replace(/^\/$/, '') : value;
  if (Array.isArray(value)) return value.map((member) => completed(member, origin));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, completed(member, origin)]));
}

/** Addresses without a host are those of the server that the page came from, by whatever name it was reached. */
export function withHost(settings: Settings, page: Address): Settings {
  const { url } = settings.databases;
  const isSecure = page.protocol === 'https:';
  // The database client takes an address without a port for a secure one.
  const socket = `${isSecure ? 'wss' : 'ws'}://${page.hostname}:${page.port || (isSecure ? 443 : 80)}`;
  const { authEmulator } = settings.firebase;
  return {
    ...settings,
    firebase: {
      ...settings.firebase,
      ...(authEmulator?.startsWith('/') && { authEmulator: originOf(page) }),
    },
    databases: { ...settings.databases, url: url.startsWith('/') ? socket + url : url },
    env: Object.fromEntries(
      Object.entries(settings.env).map(([key, value]) => [key, completed(value, originOf(page))]),
    ),
  };
}

/** What every deployment has to tell. */
const NEEDED = [
  ...['env', 'firebase', 'firebase.apiKey', 'firebase.projectId'],
  ...['databases', 'databases.url', 'databases.default', 'databases.vevents', 'databases.timeclock'],
];

/** Settings that are there, and can't be used. */
export class SettingsFault extends Error {
  /** What is missing or not valid; nothing where the file is no JSON. */
  constructor(readonly part?: string) {
    super(part && `"${part}" is missing or not valid.`);
  }
}

/** What was read, once nothing that is needed is missing. */
function usable(read: unknown): Settings {
  const at = (path: string) => path.split('.').reduce((record, name) => Object(record)[name], read);
  const part = ENVIRONMENTS.some((name) => name === at('environment'))
    ? NEEDED.find((path) => !at(path))
    : 'environment';
  if (part) throw new SettingsFault(part);
  return Object(read);
}

const faults = new Emitter<{ found: SettingsFault }>();

/** Tells what is wrong with the settings, again and again for as long as they can't be used. */
export const onSettingsFault = (listener: (fault: SettingsFault) => void): (() => void) =>
  faults.addListener('found', listener).remove;

async function fetchSettings(): Promise<Settings> {
  const address = new URL(`${import.meta.env.BASE_URL}settings.json`, location.href);
  let wasFaulty = false;
  for (let attempt = 1; ; attempt += 1) {
    try {
      const response = await fetch(address, { cache: 'no-cache' });
      if (response.status === 404) throw new SettingsFault('settings.json');
      if (response.ok) {
        const found = withHost(usable(await response.json()), location);
        // What was shown in place of the application goes with the page.
        if (wasFaulty) location.reload();
        return found;
      }
      console.warn(`The settings could not be read: ${response.status} ${response.statusText}`);
    } catch (error) {
      console.warn('The settings could not be read.', error);
      const fault = error instanceof SyntaxError ? new SettingsFault() : error;
      if (fault instanceof SettingsFault) {
        wasFaulty = true;
        faults.emit('found', fault);
      }
    }
    await new Promise((resolve) => setTimeout(resolve, Math.min(250 * attempt, 5000)));
  }
}

let settings: Promise<Settings> | undefined;

/** Read once; a server that is starting is asked again until it answers. */
export function readSettings(): Promise<Settings> {
  settings ??= fetchSettings();
  return settings;
}
