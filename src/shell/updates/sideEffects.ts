import { call, put, takeEvery } from 'typed-redux-saga';
import { getAppVersion } from '../../core/deviceInformation';
import type { AppUpdate } from '../../core/globalUI/records';
import { codePushReady, currentAppVersionIs, newAppUpdate } from '../../core/globalUI/state';
import { setAppVersion } from '../../core/localSettings';
import { compareVersions } from '../../helpers/versions';
import { bundle } from '../../platform/bundle';

/** Tells which version runs: that of the application, and the label of its bundle when one was installed since. */
export function* appVersionSideEffects() {
  try {
    const running = yield* call(bundle.running);
    const appVersion = [getAppVersion(), running?.label].filter(Boolean).join('-');
    yield* call(setAppVersion, { appVersion });
    yield* put(currentAppVersionIs(appVersion));
  } catch (error) {
    console.warn(error);
  }
}

/** Whether a notice announces a bundle for this version of the application that does not run yet. */
export const isWanted = ({ codePushLabel = '', target = '' }: AppUpdate, version: string, runningLabel?: string) =>
  compareVersions(version, target) === 0 && (!runningLabel || compareVersions(codePushLabel, runningLabel) > 0);

function* installUpdate({ payload: { appUpdate } }: ReturnType<typeof newAppUpdate>) {
  try {
    const running = yield* call(bundle.running);
    if (!isWanted(appUpdate, getAppVersion(), running?.label)) return;
    const isInstalled = yield* call(bundle.install);
    if (isInstalled && appUpdate.showPopup) yield* put(codePushReady(appUpdate));
  } catch (error) {
    console.warn('codepush : ', error);
  }
}

export function* codePushSideEffects() {
  yield* takeEvery(newAppUpdate, installUpdate);
}
