/*
 * Sets up the translations, then starts the listed side effects side by side and stays alive as
 * long as one of them runs.
 */
import { all, call, fork } from 'typed-redux-saga';
import { authSideEffects } from '../auth/sideEffects';
import { overtakenRequestsSideEffects } from '../calendar/overtaken';
import { currentTimeSideEffects } from '../core/clock';
import { guarded } from '../core/guarded';
import { appStateSideEffects } from '../data/currentDatabase';
import { unsentWritesSideEffects } from '../data/unsentWrites';
import { initI18n, localeSideEffects } from '../i18n/start';
import { maintenanceModeSideEffects } from './remoteControl/maintenance';
import { remoteControlSideEffects } from './remoteControl/sideEffects';
import { appVersionSideEffects, codePushSideEffects } from './updates/sideEffects';

/** What runs from the start on, one line each, in the order in which it starts; domains join `salonTask`. */
const START_TASKS: readonly (() => Generator)[] = [
  appVersionSideEffects,
  codePushSideEffects,
  authSideEffects,
  appStateSideEffects,
  currentTimeSideEffects,
  unsentWritesSideEffects,
  overtakenRequestsSideEffects,
  maintenanceModeSideEffects,
  remoteControlSideEffects,
  localeSideEffects,
];

export function* rootTask(): Generator {
  // `call` waits until this is done, so no task starts before the translations are set up; should
  // it throw, none starts.
  yield* call(initI18n);
  // `fork` does not wait for a task to end, so one that listens forever does not hold up those
  // after it. The forks stay attached: cancelling `rootTask` cancels them too.
  yield* all(START_TASKS.map((task) => fork(guarded, task)));
}
