import { follow } from '../../data/follow';
import { keepEqual } from '../../helpers/keepEqual';
import { currentPOSPeriodHasChanged } from './actions';
import type { PosPeriod } from './records';

/** Follows the latest period of the register, open or closed, which arrives whole after every sale of every tablet. */
export function posPeriodMonitor({ businessId }: { businessId: string }): Generator {
  let last: { readonly periodId: string; readonly period: PosPeriod } | undefined;
  return follow<Readonly<Record<string, PosPeriod>> | null>(
    `pos_periods/${businessId}`,
    (latest) => {
      const [[periodId, arrived] = []] = Object.entries(latest ?? {});
      if (!periodId || !arrived) return currentPOSPeriodHasChanged({ period: null });
      const wasJustOpened = periodId !== last?.periodId;
      const period = keepEqual(last?.period, arrived);
      last = { periodId, period };
      return currentPOSPeriodHasChanged({ periodId, period, wasJustOpened });
    },
    { query: { orderBy: 'createdAt', limitToLast: 1 } },
  );
}
