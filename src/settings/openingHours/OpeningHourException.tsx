import type { DateTime } from 'luxon';
import { useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import type { HoursError } from '../../calendar/openingHours';
import { weeklyHoursSelector } from '../../calendar/weeklyHours';
import { RecordForm } from '../../components/forms/RecordForm';
import { useRefusal } from '../../components/forms/useRefusal';
import { useStoredFields } from '../../components/forms/useStoredFields';
import { InputsRow } from '../../components/inputs/InputsRow';
import { DatePicker } from '../../components/pickers/DatePicker';
import { userCreatedOpeningHoursException, userEditedOpeningHoursException } from '../../core/business/actions';
import { businessOpeningHoursExceptions } from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { formatDate, parseDate } from '../../helpers/dates';
import { hoursOfException, weeklyHoursBetween } from './exceptionHours';
import { OpeningHoursEditor } from './OpeningHoursEditor';

const TEXTS = 'admin/openingHoursExceptions';

interface OpeningHourExceptionProps {
  /** Absent of a new one. */
  exceptionId?: string;
  dismiss: () => void;
}

/** Other hours from one day to another, or for a single day. */
export function OpeningHourException({ exceptionId, dismiss }: OpeningHourExceptionProps) {
  const dispatch = useDispatch();
  const hoursOn = useSelector(weeklyHoursSelector);
  const stored = useSelector((state: State) =>
    exceptionId ? businessOpeningHoursExceptions(state).get(exceptionId) : undefined,
  );
  const { values, change } = useStoredFields({
    from: stored?.from ?? '',
    to: stored?.to ?? '',
    hours: stored ? hoursOfException(stored, hoursOn) : '',
  });
  const { from, to, hours } = values;
  const [hoursError, setHoursError] = useState<HoursError | null>(null);
  const dateError = !from ? 'MISSING_FROM_ERROR' : to && to < from && 'TO_BEFORE_FROM_ERROR';
  const { error, refuses } = useRefusal(hoursError || dateError || undefined);

  const setDate = (end: 'from' | 'to') => (date: DateTime) => {
    const next = { from, to, [end]: formatDate(date, 'isoDay') };
    change({ ...next, hours: weeklyHoursBetween(hoursOn, next.from || next.to, next.to || next.from) });
    setHoursError(null);
  };
  const save = () => {
    if (refuses()) return;
    const exception = { from, ...(to && { to }), hours };
    dispatch(
      exceptionId
        ? userEditedOpeningHoursException({ exceptionId, exception })
        : userCreatedOpeningHoursException({ exception }),
    );
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={error && `${TEXTS}/errors/${error}`}>
      <InputsRow label={`${TEXTS}/labels/from`}>
        <DatePicker
          date={from ? parseDate(from, 'isoDay') : null}
          format="llll"
          localizedPlaceholder={`${TEXTS}/placeholders/from`}
          onSelect={setDate('from')}
        />
      </InputsRow>
      <InputsRow label={`${TEXTS}/labels/to`}>
        <DatePicker
          date={to ? parseDate(to, 'isoDay') : null}
          initialDate={from ? parseDate(from, 'isoDay') : null}
          format="llll"
          localizedPlaceholder={`${TEXTS}/placeholders/to/short`}
          onSelect={setDate('to')}
        />
      </InputsRow>
      <InputsRow label={`${TEXTS}/labels/hours`}>
        <OpeningHoursEditor
          key={`${from} ${to}`}
          namesClosedDays
          openingHours={hours}
          onChange={(edited, found) => {
            change({ hours: edited });
            setHoursError(found);
          }}
        />
      </InputsRow>
    </RecordForm>
  );
}
