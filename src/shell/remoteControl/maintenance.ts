import { monitor } from '../../core/store/monitor';
import { monitorMaintenanceMode, stopMonitoringMaintenanceMode } from '../../data/database';
import { MAINTENANCE_OFF, maintenanceModeHasChanged } from './state';

export function* maintenanceModeSideEffects() {
  yield* monitor({
    event: 'MAINTENANCE_MODE_HAS_CHANGED',
    start: monitorMaintenanceMode,
    stop: stopMonitoringMaintenanceMode,
    toAction: ({ maintenanceMode }) =>
      maintenanceModeHasChanged({ maintenanceMode: maintenanceMode || MAINTENANCE_OFF }),
  });
}
