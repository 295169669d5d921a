import { useMemo, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { businessOrderedPeopleCalendars } from '../../core/business/calendars';
import { currentBusinessId } from '../../core/globalUI/state';
import { PushToastAction } from '../../core/toasts/state';
import { pushTimeClockId, updateMapFromTimeclock } from '../../data/database';
import { replyIn } from '../../data/ServerAnswer';
import { times } from '../../helpers/lists';
import { currentPeriod, useShownPeriod } from '../../reports/useStatisticsPeriod';
import { ClockInReportingTable } from './ClockInReportingTable';
import { convertHoursToTimeclocks } from './dayEditing';
import { ReportingPeriodManager } from './ReportingPeriodManager';
import { clockInPeriod, timeClockReportingUserChangePeriod } from './state';
import { useStaffReport } from './useStaffReport';
import { type ClockDetails, type ClockedRange, type ClockInReport, type ReportedDay, workedDay } from './workedDay';

interface Correction extends ReportedDay {
  /** The answer over which it lies: the next one may not know of it yet, or tells more. */
  readonly of: ClockInReport;
  readonly details: ClockDetails;
}

function withCorrections(report: ClockInReport, corrections: readonly Correction[]): ClockInReport {
  const corrected = { ...report };
  for (const { of, day, calendarId, details } of corrections) {
    const estimation = corrected[day]?.[calendarId]?.estimation;
    if (of === report) corrected[day] = { ...corrected[day], [calendarId]: workedDay(details, { estimation }) };
  }
  return corrected;
}

/** When staff came and went in a period, how long they worked, and how long they were to. */
export function ClockInReporting() {
  const dispatch = useDispatch();
  const chosen = useSelector(clockInPeriod);
  const [first] = useState(() => currentPeriod('byDay'));
  const period = chosen ?? first;
  const shown = useShownPeriod(period, (change) => dispatch(timeClockReportingUserChangePeriod(change(period))));
  const { answer, reload } = useStaffReport<ClockInReport>('timeclocksGetWorkedTimeReporting', period);
  const people = useSelector(businessOrderedPeopleCalendars);
  const businessId = useSelector(currentBusinessId);
  const [corrections, setCorrections] = useState<readonly Correction[]>([]);

  const loaded = replyIn(answer);
  const corrected = useMemo(() => loaded && withCorrections(loaded, corrections), [loaded, corrections]);

  const correct = async (of: ReportedDay, ranges: readonly ClockedRange[], former: ClockDetails) => {
    if (!loaded) return;
    const path = `timeclocks_businesses/${businessId}`;
    let correction: Correction | undefined;
    try {
      const known = Object.keys(former);
      const added = await Promise.all(times(Math.max(0, ranges.length - known.length), () => pushTimeClockId(path)));
      const changes = {
        ranges,
        details: former,
        ids: [...known, ...added],
        calendarId: of.calendarId,
        now: Date.now(),
      };
      const { values, details } = convertHoursToTimeclocks(changes);
      if (Object.keys(values).length === 0) return;
      const made = { ...of, of: loaded, details };
      correction = made;
      setCorrections((others) => [...others, made]);
      await updateMapFromTimeclock(path, values);
    } catch (error) {
      console.warn('The corrected hours could not be saved.', error);
      setCorrections((all) => all.filter((other) => other !== correction));
      dispatch(PushToastAction({ type: 'error', title: 'admin/time_clock/notSaved' }));
    }
  };

  return (
    <ReportingPeriodManager
      types={['byDay', 'byWeek', 'byMonth', 'byYear']}
      shown={shown}
      answer={corrected ? { value: corrected } : answer}
      retry={reload}
      exportedBy="timeclocksExportReporting"
      exported={(data) => ({ dataToExport: { data }, calendars: people?.toObject() })}
      calendars={people}
    >
      {(report, selectedIds) => (
        <ClockInReportingTable {...{ report, selectedIds }} periodType={period.periodType} onCorrect={correct} />
      )}
    </ReportingPeriodManager>
  );
}
