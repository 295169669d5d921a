import { DateTime } from 'luxon';
import { PERIOD_TYPE_CUSTOM_DATE, PERIOD_TYPE_DAY, type PeriodType, type RegularPeriodType } from '../helpers/periods';
import { periodIdOf } from './periodIds';

const RANKS: Readonly<Record<RegularPeriodType, number>> = { byDay: 1, byWeek: 2, byMonth: 3, byYear: 4 };

/** Whether the wanted type is no coarser than the other. Chosen days have no rank. */
export function periodChecker({
  initialPeriod,
  wantedPeriod,
}: {
  initialPeriod?: PeriodType;
  wantedPeriod?: PeriodType;
}): boolean {
  if (!initialPeriod || !wantedPeriod) return true;
  if (initialPeriod === PERIOD_TYPE_CUSTOM_DATE || wantedPeriod === PERIOD_TYPE_CUSTOM_DATE) return false;
  return RANKS[initialPeriod] >= RANKS[wantedPeriod];
}

interface ShownPeriod {
  readonly periodId?: string;
  readonly periodType?: PeriodType;
  /** Whether the access code in use opens periods gone by. */
  readonly hasTemporalAccess: boolean;
  /** The entry says which periods everybody may see. */
  readonly currentRoute?: { readonly minimalPeriod?: PeriodType };
  readonly businessAccessCodesChildren?: Readonly<Record<string, unknown>>;
}

/** Whether the figures of a period may be shown. */
export function isAllowedToNavigateInTime({
  periodId,
  periodType = PERIOD_TYPE_DAY,
  hasTemporalAccess,
  currentRoute = {},
  businessAccessCodesChildren,
}: ShownPeriod): boolean {
  // The master code alone restricts nobody.
  if (businessAccessCodesChildren && Object.keys(businessAccessCodesChildren).length === 1) return true;
  const { minimalPeriod = PERIOD_TYPE_DAY } = currentRoute;
  const isCurrent = periodType !== PERIOD_TYPE_CUSTOM_DATE && periodId === periodIdOf(DateTime.now(), periodType);
  return (isCurrent && periodChecker({ initialPeriod: minimalPeriod, wantedPeriod: periodType })) || hasTemporalAccess;
}
