import { all, call, fork } from 'typed-redux-saga';
import { authSideEffects } from '../auth/sideEffects';
import { currentTimeSideEffects } from '../core/clock';
import { guarded } from '../core/guarded';
import { customersObjectIdsSideEffects } from '../customers/objectIds';
import { customersSideEffects } from '../customers/sideEffects';
import { appStateSideEffects } from '../data/currentDatabase';

import { timeLogsSideEffects } from '../data/timeLogs';
import { unsentWritesSideEffects } from '../data/unsentWrites';
import { initI18n, localeSideEffects } from '../i18n/start';
import { businessSideEffects, posModuleSideEffects } from './businessTasks';
import { maintenanceModeSideEffects } from './remoteControl/maintenance';
import { remoteControlSideEffects } from './remoteControl/sideEffects';
import { toastsSideEffects } from './toasts';
import { appVersionSideEffects, codePushSideEffects } from './updates/sideEffects';

/** The long-running tasks of the domains, one line each, in the order in which they start. */
const DOMAIN_TASKS: readonly (() => Generator)[] = [
  appVersionSideEffects,
  codePushSideEffects,
  authSideEffects,
  businessSideEffects,
  appStateSideEffects,
  currentTimeSideEffects,
  unsentWritesSideEffects,
  maintenanceModeSideEffects,
  posModuleSideEffects,
  remoteControlSideEffects,
  timeLogsSideEffects,
  toastsSideEffects,
  customersObjectIdsSideEffects,
  customersSideEffects,
  localeSideEffects,
];

export function* rootTask(): Generator {
  yield* call(initI18n);
  yield* all(DOMAIN_TASKS.map((task) => fork(guarded, task)));
}
