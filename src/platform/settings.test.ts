import { expect, test } from 'vitest';
import { type Settings, withHost } from './settings';

const settings: Settings = {
  environment: 'PRODUCTION',
  firebase: { apiKey: 'key', projectId: 'project', authEmulator: '/' },
  databases: { url: '/?ns={name}', default: 'main', vevents: ['1', '2', '3', '4'], timeclock: 'time' },
  env: { lambdasEndpoint: '/functions/', searchHost: '/', hostName: '', store: { ios: { url: '/app' } }, fee: 1 },
};

test.each([
  ['http://192.168.1.20:8080/', 'ws://192.168.1.20:8080/?ns={name}', 'http://192.168.1.20:8080'],
  ['http://salon.local/', 'ws://salon.local:80/?ns={name}', 'http://salon.local'],
  ['https://salon.local/', 'wss://salon.local:443/?ns={name}', 'https://salon.local'],
])('a tablet that came by %s reaches everything there', (page, url, origin) => {
  const found = withHost(settings, new URL(page));
  expect(found.databases.url).toBe(url);
  expect(found.firebase.authEmulator).toBe(origin);
  expect(found.env).toEqual({
    lambdasEndpoint: `${origin}/functions/`,
    searchHost: origin,
    hostName: '',
    store: { ios: { url: `${origin}/app` } },
    fee: 1,
  });
});

test('the addresses of hosted services stay', () => {
  const hosted: Settings = {
    ...settings,
    firebase: { apiKey: 'key', projectId: 'project' },
    databases: { ...settings.databases, url: 'https://{name}.example.com' },
    env: { lambdasEndpoint: 'https://functions.example.com/' },
  };
  expect(withHost(hosted, new URL('https://pro.example.com'))).toEqual(hosted);
});
