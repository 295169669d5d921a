/** Everything that only an open salon needs; fetched while the professional signs in. */

export { finishBusiness } from './leavingSteps';
export { openBusiness } from './openBusiness';
export { salonSlices } from './salonSlices';
export { salonTask } from './salonTask';
