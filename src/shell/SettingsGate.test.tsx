// @vitest-environment happy-dom
import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { readSettings } from '../platform/settings';
import { SettingsGate } from './SettingsGate';

const settings = {
  environment: 'PRODUCTION',
  firebase: { apiKey: 'key', projectId: 'project' },
  databases: { url: 'https://{name}.example', default: 'main', vevents: ['1', '2', '3', '4'], timeclock: 'time' },
  env: {},
};

const server = vi.hoisted(() => {
  const held = { answer: () => new Response('{ "environment": "PRODUCTION" "env": {} }') };
  vi.stubGlobal('fetch', async () => held.answer());
  return held;
});

it('what is wrong with the settings stands in place of the application, until they can be used', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(navigator, 'language', 'get').mockReturnValue('de-DE');
  const reload = vi.spyOn(location, 'reload').mockReturnValue();
  render(
    <SettingsGate>
      <Text>The application</Text>
    </SettingsGate>,
  );
  const read = readSettings();
  const isTold = (text: string) => screen.findByText(text, { exact: false });
  await isTold('kein gültiges JSON');
  server.answer = () => Response.json({ ...settings, databases: undefined });
  await isTold('„databases“ fehlt');
  server.answer = () => Response.json({ ...settings, environment: 'PRODUKTION' });
  await isTold('„environment“ fehlt');
  server.answer = () => new Response('', { status: 404 });
  await isTold('„settings.json“ fehlt');
  expect(screen.queryByText('The application')).toBeNull();
  expect(reload).not.toHaveBeenCalled();

  server.answer = () => Response.json(settings);
  expect(await read).toEqual(settings);
  expect(reload).toHaveBeenCalledOnce();
});
