/*
 * Looks for a Chromium or Chrome program in the folders of PATH, then in the setting CHROMIUM, and
 * throws with advice when neither has one that may be run.
 */
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** The browser that journeys and measurements drive. */
export function findChromium(env: Record<string, string | undefined> = process.env): string {
  const folders = (env['PATH'] ?? '').split(delimiter).filter((folder) => folder !== '');
  // The name counts before the folder: "chromium" in the last folder wins over "google-chrome" in
  // the first.
  const candidates = names.flatMap((name) => folders.map((folder) => join(folder, name)));
  const found = [...candidates, env['CHROMIUM'] ?? ''].find((file) => file !== '' && isProgram(file));
  if (found) return found;
  throw new Error(
    'No Chromium was found. Install it ("apt install chromium" on Debian, "brew install --cask chromium" on a Mac) or ' +
      'put the path of a Chromium or Chrome program into the setting CHROMIUM.',
  );
}
