import { deviceInfo } from '../../core/deviceInformation';
import type { AppUpdate } from '../../core/globalUI/records';
import { compareVersions } from '../../helpers/versions';

/** Whether a notice has something to invite to: a newer release, or a bundle that waits for a restart. */
export function updateIsShown(update: AppUpdate, runningVersion = deviceInfo.version): boolean {
  if (update.dismissed) return false;
  if (update.isCodePush) return Boolean(update.codePushReady);
  // The notice is drawn above everything: one without a version must not take the application down.
  const { currentVersion = '' } = update;
  return /\d/.test(currentVersion) && compareVersions(currentVersion, runningVersion) > 0;
}
