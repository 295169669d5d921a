import { compareVersions } from '../../helpers/versions';
import { deviceInfo } from '../deviceInformation';
import type { AppUpdate } from '../globalUI/records';

/** Whether a notice has something to invite to: a newer release, or a bundle that waits for a restart. */
export function updateIsShown(update: AppUpdate, runningVersion = deviceInfo.version): boolean {
  if (update.dismissed) return false;
  if (update.isCodePush) return Boolean(update.codePushReady);
  return Boolean(update.currentVersion && runningVersion && compareVersions(update.currentVersion, runningVersion) > 0);
}
