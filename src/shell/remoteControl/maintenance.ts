/*
 * Copies the service's maintenance mode into the store as it changes; an empty value counts as
 * off.
 */
import { follow } from '../../data/follow';
import { MAINTENANCE_OFF, maintenanceModeHasChanged } from './state';

export const maintenanceModeSideEffects = () =>
  follow(
    'app_settings/maintenance_mode',
    (maintenanceMode) => maintenanceModeHasChanged({ maintenanceMode: maintenanceMode || MAINTENANCE_OFF }),
    { of: 'application' },
  );
