import { expect, it, vi } from 'vitest';
import type { AppUpdate } from '../../core/globalUI/records';
import { isWanted } from './sideEffects';
import { updateIsShown } from './updateIsShown';

vi.mock('../../core/environment', () => ({ env: {} }));

it.each<[AppUpdate, boolean]>([
  [{ currentVersion: '11.0.1' }, false],
  [{ currentVersion: '11.0.10' }, true],
  [{ currentVersion: '11.0.10', dismissed: true }, false],
  [{ currentVersion: 'soon' }, false],
  [{}, false],
  [{ isCodePush: true, currentVersion: '12.0.0' }, false],
  [{ isCodePush: true, codePushReady: true }, true],
])('the notice %o is shown to who runs 11.0.2: %s', (update, isShown) => {
  expect(updateIsShown(update, '11.0.2')).toBe(isShown);
});

it.each<[string, string, string | undefined, boolean]>([
  ['v13', '11.0.1', 'v12', true],
  ['v12', '11.0.1', 'v12', false],
  ['v13', '11.0.2', 'v12', false],
  ['v1', '11.0.1', undefined, true],
])('the bundle %s for %s is wanted where %s runs: %s', (codePushLabel, target, running, expected) => {
  expect(isWanted({ codePushLabel, target }, '11.0.1', running)).toBe(expected);
});
