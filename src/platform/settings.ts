export type EnvironmentName = 'PRODUCTION' | 'STAGING' | 'LAB';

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

async function fetchSettings(): Promise<Settings> {
  const address = new URL(`${import.meta.env.BASE_URL}settings.json`, location.href);
  for (let attempt = 1; ; attempt += 1) {
    try {
      const response = await fetch(address, { cache: 'no-cache' });
      if (response.ok) return withHost(await response.json(), location);
      console.warn(`The settings could not be read: ${response.status} ${response.statusText}`);
    } catch (error) {
      console.warn('The settings could not be read.', error);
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
