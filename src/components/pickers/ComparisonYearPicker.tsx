import { DateTime } from 'luxon';
import { computePreviousYearISODate, yearOfPeriod } from '../../helpers/comparedPeriod';
import type { CustomPeriod, PeriodType } from '../../helpers/periods';
import { YearList } from './YearList';
import { FIRST_YEAR, yearsDown } from './YearPicker';

export interface ComparedYear {
  readonly year: number;
  readonly date: { readonly start: DateTime; readonly end: DateTime; readonly periodType: PeriodType };
}

export interface ComparisonYearPickerProps {
  /** The id or the first instant of the period that is compared. */
  date?: string | DateTime | null;
  userChoseYearToCompare?: (choice: ComparedYear) => void;
  periodTypeForStats?: PeriodType;
  period?: CustomPeriod | null;
  currentYearComparison?: number | null;
  dismiss: () => void;
}

/** The years with which a period can be compared: those before its own. */
export function ComparisonYearPicker({
  date,
  userChoseYearToCompare,
  periodTypeForStats = 'byDay',
  period,
  currentYearComparison,
  dismiss,
}: ComparisonYearPickerProps) {
  const ownYear = yearOfPeriod(date, periodTypeForStats, period);
  return (
    <YearList
      title={String(currentYearComparison ?? '')}
      years={yearsDown(Math.min(ownYear, DateTime.now().year) - 1, FIRST_YEAR)}
      selected={currentYearComparison}
      onSelect={(year) => {
        const compared = computePreviousYearISODate(date, periodTypeForStats, period, ownYear - year);
        if (compared.start !== null) {
          userChoseYearToCompare?.({
            year,
            date: {
              start: DateTime.fromMillis(compared.start),
              end: DateTime.fromMillis(compared.end),
              periodType: periodTypeForStats,
            },
          });
        }
        dismiss();
      }}
    />
  );
}
