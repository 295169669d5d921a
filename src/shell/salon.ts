/** Everything that only an open salon needs; fetched while the professional signs in. */
export { openBusiness } from '../auth/openBusiness';
export { finishBusiness } from './leavingSteps';
export { salonSlices } from './salonSlices';
export { salonTask } from './salonTask';
