import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const BROWSERS = {
  chromium: {
    programs: ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'],
    setting: 'CHROMIUM',
    advice:
      'No Chromium was found. Install it ("apt install chromium" on Debian, "brew install --cask chromium" on a Mac) or ' +
      'put the path of a Chromium or Chrome program into the setting CHROMIUM.',
  },
  firefox: {
    programs: ['firefox-esr', 'firefox'],
    setting: 'FIREFOX',
    advice: 'No Firefox was found. Install it, or put the path of its program into the setting FIREFOX.',
  },
};

/** In which browser the journeys are made. */
export const browserName = process.env['BROWSER'] === 'firefox' ? 'firefox' : 'chromium';

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** The program that journeys and measurements drive. */
export function findBrowser(env: Record<string, string | undefined> = process.env): string {
  const { programs, setting, advice } = BROWSERS[browserName];
  const folders = (env['PATH'] ?? '').split(delimiter).filter((folder) => folder !== '');
  const candidates = programs.flatMap((name) => folders.map((folder) => join(folder, name)));
  const found = [...candidates, env[setting] ?? ''].find((file) => file !== '' && isProgram(file));
  if (found) return found;
  throw new Error(advice);
}
