import { monitor } from '../../core/store/monitor';
import { monitorPOSPeriod, stopMonitoringPOSPeriod } from '../../data/monitors';
import { keepEqual } from '../../helpers/keepEqual';
import { currentPOSPeriodHasChanged } from './actions';
import type { PosPeriod } from './records';

/** Follows the latest period of the register, which arrives whole after every sale of every tablet. */
export function* posPeriodMonitor({ businessId }: { businessId: string }): Generator {
  let last: { readonly periodId: string; readonly period: PosPeriod } | undefined;
  yield* monitor({
    event: 'FB_POS_PERIOD_HAS_CHANGED',
    start: () => monitorPOSPeriod(businessId),
    stop: stopMonitoringPOSPeriod,
    toAction: ({ posPeriod }) => {
      const [periodId] = Object.keys(posPeriod ?? {});
      if (!periodId) return currentPOSPeriodHasChanged({ period: null });
      const wasJustOpened = periodId !== last?.periodId;
      const period: PosPeriod = keepEqual(last?.period, posPeriod[periodId]);
      last = { periodId, period };
      return currentPOSPeriodHasChanged({ periodId, period, wasJustOpened });
    },
  });
}
