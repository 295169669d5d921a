import type { DateTime } from 'luxon';
import { useMemo, useState } from 'react';
import { formatDate } from '../../helpers/dates';
import { times } from '../../helpers/lists';
import { useTranslate } from '../../i18n/translation';
import { DatePicker } from './DatePicker';

interface RangeDatePickerProps {
  /** Both count only when the picker is first shown. */
  startDate: DateTime;
  endDate?: DateTime | null;
  /** Called when the range has both its ends. */
  onSelect: (start: DateTime, end: DateTime) => void;
}

interface Range {
  readonly start: DateTime;
  readonly end?: DateTime | null;
}

/** The days from the first to the last, both included. */
const daysBetween = (start: DateTime, end: DateTime): DateTime[] => {
  const first = start.startOf('day');
  return times(Math.round(end.startOf('day').diff(first, 'days').days) + 1, (index) => first.plus({ days: index }));
};

/** One field for a range of days, picked with two taps on one calendar. */
export function RangeDatePicker({ startDate, endDate, onSelect }: RangeDatePickerProps) {
  // The range is written in the language of the interface.
  useTranslate();
  const [range, setRange] = useState<Range>({ start: startDate, end: endDate });
  /** The day that waits for the other end. Without one, the range stays as it was. */
  const [first, setFirst] = useState<DateTime | null>(null);
  const { start, end }: Range = first ? { start: first } : range;
  const highlighted = useMemo(() => (end ? daysBetween(start, end) : [start]), [start, end]);

  const pick = (day: DateTime) => {
    if (end) {
      setFirst(day);
      return;
    }
    const picked = day < start ? { start: day, end: start } : { start, end: day };
    setFirst(null);
    setRange(picked);
    onSelect(picked.start, picked.end);
  };

  return (
    <DatePicker
      byCustomDate
      // A range of one day marks one day, too.
      isSecondPick={!end}
      disableHighlightToday
      date={start}
      displayedValue={end && `${formatDate(start, 'dayShortMonth')} - ${formatDate(end, 'dayShortMonthYear')}`}
      highlightDates={highlighted}
      onSelect={pick}
      onBlur={() => setFirst(null)}
    />
  );
}
