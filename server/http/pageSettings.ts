/*
 * Builds the settings record once, when the endpoint is created, and answers `/settings.json` with
 * it, leaving other paths to the next endpoint.
 */
import { projectId } from '../accounts/accounts';
import { defaultDatabase, timeclockDatabase, veventsDatabases } from '../database/names';
import type { Environment } from '../settings';
import type { Endpoint } from './exchange';

/** What the page reads before it starts. Addresses are relative: a tablet keeps using the one that it came by. */
export function pageSettingsEndpoint(environment: Environment, own: Readonly<Record<string, unknown>>): Endpoint {
  // The order inside `env` matters: `own` is spread after the defaults and can replace them, for
  // example `cardReaders`, but `hostName` and `hasPublicPages` come after it and keep their values
  // whatever `own` holds.
  const settings = {
    environment,
    firebase: { apiKey: 'embedded', projectId, authEmulator: '/' },
    databases: {
      url: '/?ns={name}',
      default: defaultDatabase,
      vevents: veventsDatabases,
      timeclock: timeclockDatabase,
    },
    env: {
      lambdasEndpoint: '/functions/',
      newLambdasEndpoint: '/functions/',
      remoteControlEndpoint: '/remote-control/',
      businessesPartitionEndpoint: '/partition',
      timeZoneEndpoint: '/time-zone/',
      searchHost: '/',
      algoliaAppId: 'EMBEDDED00',
      cardReaders: 'simulated',
      registrationPage: '/payments/registration',
      ...own,
      hostName: '/',
      hasPublicPages: false,
    },
  };
  return (call) => (call.path === '/settings.json' ? { json: settings } : undefined);
}
