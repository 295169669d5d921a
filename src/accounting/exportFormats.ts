import { PERIOD_TYPE_WEEK, PERIOD_TYPE_YEAR, type PeriodType } from '../helpers/periods';
import type { ExportFormat } from './state';

interface Exported {
  readonly countryCode?: string;
  readonly periodType: PeriodType;
  /** The stock, in place of the accounts of the period. */
  readonly exportStock?: boolean;
  readonly canDeleteReceipts: boolean;
}

/** The formats in which something can be exported, in the order in which they are offered. */
export function offeredFormats({ countryCode, periodType, exportStock, canDeleteReceipts }: Exported): ExportFormat[] {
  const isGerman = countryCode === 'DE';
  if (exportStock || !isGerman) {
    const isArchived = !exportStock && isArchivedAs(periodType) && !canDeleteReceipts;
    return isArchived ? ['xls', 'csv', 'archive'] : ['xls', 'csv'];
  }
  if (!isArchivedAs(periodType)) return [];
  return canDeleteReceipts ? ['datev'] : ['datev', 'archive'];
}

/** Tax offices ask for days and months. */
const isArchivedAs = (periodType: PeriodType): boolean =>
  periodType !== PERIOD_TYPE_WEEK && periodType !== PERIOD_TYPE_YEAR;
