import { useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { businessOrderedAvailablePeopleCalendars } from '../../core/business/calendars';
import { currentPeriod, useShownPeriod } from '../../reports/useStatisticsPeriod';
import { getAbsenceReasons } from '../absences/state';
import { AbsencesReportingTable } from './AbsencesReportingTable';
import type { AbsenceReport } from './absenceReport';
import { ReportingPeriodManager } from './ReportingPeriodManager';
import { absencePeriod, absenceReportingUserChangePeriod } from './state';
import { useStaffReport } from './useStaffReport';

/** Who of the staff was away in a month or a year, and why. */
export function AbsencesReporting() {
  const dispatch = useDispatch();
  const chosen = useSelector(absencePeriod);
  const [first] = useState(() => currentPeriod('byMonth'));
  const period = chosen ?? first;
  const shown = useShownPeriod(period, (change) => dispatch(absenceReportingUserChangePeriod(change(period))));
  const { answer, reload } = useStaffReport<AbsenceReport>('timeclocksGetAbsenceReporting', period);
  const people = useSelector(businessOrderedAvailablePeopleCalendars);
  const reasons = useSelector(getAbsenceReasons);
  return (
    <ReportingPeriodManager
      types={['byMonth', 'byYear']}
      shown={shown}
      answer={answer}
      retry={reload}
      exportedBy="timeclocksExportAbsences"
      exported={(data) => ({
        dataToExport: { data },
        calendars: people?.map(({ name }) => ({ name })).toObject(),
        reasons: reasons.map(({ text }) => ({ text })).toObject(),
      })}
      calendars={people}
    >
      {(report, selectedIds) => <AbsencesReportingTable {...{ report, selectedIds }} periodType={period.periodType} />}
    </ReportingPeriodManager>
  );
}
