import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright-core';

const BROWSERS = {
  chromium: {
    setting: 'CHROMIUM',
    // The first one has no window, and leaves more of the machine to the pages.
    programs: [
      ...['chromium-headless-shell', 'chromium', 'chromium-browser'],
      ...['google-chrome', 'google-chrome-stable', 'chrome'],
    ],
    /** Where systems put it without naming it on the path, and where playwright-core puts its own. */
    places: () => [
      '/opt/google/chrome/chrome',
      ...['Google Chrome', 'Chromium'].map((name) => `/Applications/${name}.app/Contents/MacOS/${name}`),
      ...['Program Files', 'Program Files (x86)'].map(
        (folder) => `C:\\${folder}\\Google\\Chrome\\Application\\chrome.exe`,
      ),
      chromium.executablePath(),
    ],
    advice:
      'No Chromium was found. Install it ("apt install chromium" on Debian, "brew install --cask chromium" on a Mac) or ' +
      'put the path of a Chromium or Chrome program into the setting CHROMIUM.',
  },
  firefox: {
    setting: 'FIREFOX',
    programs: ['firefox-esr', 'firefox'],
    places: () => [],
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

/** The program that journeys and measurements drive: what somebody has chosen, then what the machine has. */
export function findBrowser(env: Record<string, string | undefined> = process.env): string {
  const { setting, programs, places, advice } = BROWSERS[browserName];
  const folders = (env['PATH'] ?? '').split(delimiter).filter((folder) => folder !== '');
  const onPath = programs.flatMap((name) => folders.map((folder) => join(folder, name)));
  const found = [env[setting] ?? '', ...onPath, ...places()].find((file) => file !== '' && isProgram(file));
  if (found) return found;
  throw new Error(advice);
}
