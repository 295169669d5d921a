import { action } from '../core/store/action';
import type { RegularPeriodType } from '../helpers/periods';
import type { TableFormat } from './RecipientsForm';

/** Asks the server to send the figures of a period as a table. */
export interface StatisticsExport {
  readonly businessName?: string;
  readonly emails: readonly string[];
  readonly format: TableFormat;
  readonly periodId: string;
  readonly periodType: RegularPeriodType;
  /** The country whose language the table speaks. */
  readonly locale: string;
  /** Days, where the period alone doesn't tell them. */
  readonly periodStart: string | null;
  readonly periodEnd: string | null;
}

/** What a screen gets that sends its figures in a way of its own. */
export interface SubmittedExport extends StatisticsExport {
  readonly requestedAt: number;
  readonly businessId: string;
  readonly timezone: string;
}

export const userRequestedStatisticsExport = action<StatisticsExport>('USER_REQUESTED_STATISTICS_EXPORT');
/** The next export offers these addresses again. */
export const updateEmailsExportList = action<{ emails: readonly string[] }>('UPDATE_EMAILS_EXPORT_LIST');
