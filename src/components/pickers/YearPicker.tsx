import { DateTime } from 'luxon';
import { useState } from 'react';
import { range } from '../../helpers/lists';
import { YearList } from './YearList';

export interface ChosenYear {
  /** The first day of the year. */
  readonly periodId: DateTime;
  readonly rel: 'byYear';
}

export interface YearPickerProps {
  date?: DateTime | null;
  userSelectYear?: (choice: ChosenYear) => void;
  /** Years. */
  minDate?: number;
  maxDate?: number;
}

export const FIRST_YEAR = 2016;

/** The years from the last to the first; none when they are the wrong way round. */
export const yearsDown = (last: number, first: number): number[] => (last < first ? [] : range(last, first));

export function YearPicker({
  date,
  userSelectYear,
  minDate = FIRST_YEAR,
  maxDate = DateTime.now().year,
}: YearPickerProps) {
  const [dateYear, setDateYear] = useState(date?.year);
  const [year, setYear] = useState(date?.year ?? maxDate);
  if (date && date.year !== dateYear) {
    setDateYear(date.year);
    setYear(date.year);
  }
  return (
    <YearList
      title={String(year)}
      years={yearsDown(maxDate, minDate)}
      selected={year}
      onSelect={(chosen) => {
        userSelectYear?.({ periodId: DateTime.local(chosen, 1, 1), rel: 'byYear' });
        setYear(chosen);
      }}
    />
  );
}
