import type { OrderedMap } from 'immutable';
import { DateTime } from 'luxon';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { Calendar } from '../../core/business/records';
import { openModal } from '../../core/modals';
import { PushToastAction } from '../../core/toasts/state';
import { getUserToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { type Answered, replyIn, ServerAnswer } from '../../data/ServerAnswer';
import { ACCOUNTING_PERIOD_UNITS, type RegularPeriodType } from '../../helpers/periods';
import type { SubmittedExport } from '../../reports/exportRequests';
import { startOfPeriod } from '../../reports/periodIds';
import { StatisticsPeriods } from '../../reports/StatisticsPeriods';
import type { ShownPeriod } from '../../reports/useStatisticsPeriod';
import { CalendarFilter } from './CalendarFilter';

interface ReportingPeriodManagerProps<Report> {
  types: readonly RegularPeriodType[];
  shown: ShownPeriod;
  answer: Answered<Report>;
  retry: () => void;
  /** The server function that sends the report, and what it needs besides. */
  exportedBy: string;
  exported: (report: Report) => object;
  /** Who can be shown. */
  calendars?: OrderedMap<string, Calendar>;
  children: (report: Report, selectedIds: readonly string[]) => ReactNode;
}

/** A date, told as its midnight in UTC. */
const midnight = (day: string | null): number | null => (day === null ? null : Date.parse(day));

/** A report on the staff, below the choice of its period and of the people whom it shows. It is sent as it was loaded, with everybody. */
export function ReportingPeriodManager<Report>(props: ReportingPeriodManagerProps<Report>) {
  const { types, shown, answer, retry, exportedBy, exported, calendars, children } = props;
  const dispatch = useDispatch();
  const { periodId, periodType } = shown.period;
  const report = replyIn(answer);

  const send = async (request: SubmittedExport, content: object) => {
    const { emails, format, timezone, locale, businessId, periodType: byPeriod, periodStart, periodEnd } = request;
    const about = { businessId, emails, format, timezone, locale, byPeriod };
    const period = { periodStart: midnight(periodStart), periodEnd: midnight(periodEnd) };
    try {
      await callLambda(exportedBy, { ...about, ...period, ...content, userToken: await getUserToken() });
    } catch (error) {
      console.warn('The report could not be exported.', error);
      dispatch(PushToastAction({ type: 'error', body: 'pos/accountingPeriod/exportFailed' }));
    }
  };
  const openExport = (found: Report) => {
    const periodStart = startOfPeriod(periodId, periodType);
    const periodEnd = periodStart.endOf(ACCOUNTING_PERIOD_UNITS[periodType]);
    const submitExport = (request: SubmittedExport) => void send(request, exported(found));
    const form = { periodId, periodType, periodStart, periodEnd, submitExport };
    dispatch(openModal('AccountingPeriodAppointmentsStatsExport', form));
  };

  return (
    <StatisticsPeriods
      types={types}
      shown={shown}
      minDate={DateTime.local(2023, 1, 1)}
      maxDate={DateTime.now().plus({ years: 3 }).endOf('year')}
      onExport={report === null ? undefined : () => openExport(report)}
      exportsAlways
    >
      <View style={styles.page}>
        <CalendarFilter calendars={calendars}>
          {(selectedIds) => (
            <ServerAnswer answer={answer} errorText="admin/time_clock/notLoaded" retry={retry}>
              {(found) => children(found, selectedIds)}
            </ServerAnswer>
          )}
        </CalendarFilter>
      </View>
    </StatisticsPeriods>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, padding: 20 } });
