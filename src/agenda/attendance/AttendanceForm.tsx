import { useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { getColumnHours } from '../../calendar/openingHours';
import { RRULE_UPDATE_FUTURE, RRULE_UPDATE_INSTANCE } from '../../calendar/requests';
import { businessAttendances, businessRecurringAttendances } from '../../calendar/state';
import { weeklyHoursSelector } from '../../calendar/weeklyHours';
import { Form } from '../../components/forms/Form';
import { useErrorInView } from '../../components/forms/useErrorInView';
import { InputsRow } from '../../components/inputs/InputsRow';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { DatePicker } from '../../components/pickers/DatePicker';
import { Select } from '../../components/selects/Select';
import { businessAllOrderedPeopleCalendars } from '../../core/business/calendars';
import { businessOpeningHoursExceptions } from '../../core/business/selectors';
import { currentPromptHasChanged } from '../../core/globalUI/state';
import type { AgendaItem } from '../../core/modalScreens';
import { PushToastAction } from '../../core/toasts/state';
import { formatDate, parseDate } from '../../helpers/dates';
import { AttendanceTypeSelector } from './AttendanceTypeSelector';
import { hoursErrorOf, openedAttendance } from './attendanceHours';
import { type AttendanceScope, attendanceRequest, hasScope } from './attendanceRequest';

interface AttendanceFormProps {
  initialVevent: AgendaItem;
  dismiss: () => void;
}

/** When one person works on one day, and if wanted on that day of all later weeks. */
export function AttendanceForm({ initialVevent, dismiss }: AttendanceFormProps) {
  const dispatch = useDispatch();
  // What arrives while the form is open does not change what it began with.
  const [item] = useState(initialVevent);
  const day = item.occurence?.slice(0, 10) ?? item.day ?? '';
  const date = parseDate(day, 'isoDay');
  const people = useSelector(businessAllOrderedPeopleCalendars);
  const openingHours = useOpeningHours(day);
  const { stored, isGone } = useStored(item);
  const [opened] = useState(() => openedAttendance({ stored, isDayOff: item.attendanceIsDayOff, openingHours }));
  const [attendance, setAttendance] = useState(opened);
  const [error, setError] = useState(hoursErrorOf(opened));

  // biome-ignore lint/correctness/useExhaustiveDependencies: only what is gone when the form opens
  useEffect(() => {
    if (!isGone) return;
    dispatch(PushToastAction({ type: 'error', title: 'attendance/error/gone' }));
    dismiss();
  }, []);

  const save = (scope: AttendanceScope) => {
    const request = attendanceRequest({ item, day, opened, attendance, scope });
    if (request) dispatch(request);
    dismiss();
  };

  const askScope = () =>
    dispatch(
      currentPromptHasChanged({
        localizedText: 'attendance/rruleUpdatePrompt/text',
        actions: [
          {
            localizedText: 'attendance/rruleUpdatePrompt/updateInstance',
            subText: formatDate(date, 'llll'),
            onPress: () => save(RRULE_UPDATE_INSTANCE),
          },
          {
            localizedText: 'attendance/rruleUpdatePrompt/updateFuture',
            localizedTextArgs: { day: formatDate(date, 'weekday') },
            subLocalizedText: 'attendance/rruleUpdatePrompt/updateFutureFromDate',
            subLocalizedTextArgs: { date: formatDate(date, 'llll') },
            onPress: () => save(RRULE_UPDATE_FUTURE),
          },
        ],
      }),
    );

  const submit = () => {
    const found = hoursErrorOf(attendance);
    setError(found);
    if (found) return;
    if (hasScope({ item, attendance })) askScope();
    else save(RRULE_UPDATE_INSTANCE);
  };
  const { frame, trySaving } = useErrorInView(error, submit);

  return (
    <Form
      ref={frame}
      headerActions={[
        { icon: 'md-arrow-back', onPress: dismiss },
        { icon: 'md-checkmark', isMain: true, onPress: trySaving },
      ]}
      innerWrapperStyle={styles.body}
    >
      <ErrorMessage error={error} text={`admin/openingHoursExceptions/errors/${error}`} style={styles.error} />
      <InputsRow label="attendance/label/calendar">
        <Select disabled items={people} selectedItem={item.calendarId} />
      </InputsRow>
      <InputsRow label="attendance/label/attendanceDate">
        <DatePicker disabled date={date} format="llll" />
      </InputsRow>
      <InputsRow label="attendance/label/attendanceTypeSelector">
        <AttendanceTypeSelector
          attendance={attendance}
          openingHours={openingHours}
          onChange={(changed) => {
            setAttendance(changed);
            setError(null);
          }}
        />
      </InputsRow>
    </Form>
  );
}

/** The attendances of the day that are edited together. */
function useStored({ sequence = [], occurence }: AgendaItem) {
  const single = useSelector(businessAttendances);
  const recurring = useSelector(businessRecurringAttendances);
  const stored = sequence.flatMap((id) => (occurence ? recurring.get(id) : single.get(id)) ?? []);
  return { stored, isGone: stored.length < sequence.length || stored.some(({ deletedAt }) => deletedAt) };
}

function useOpeningHours(day: string) {
  const weeklyOn = useSelector(weeklyHoursSelector);
  const exceptions = useSelector(businessOpeningHoursExceptions);
  return useMemo(
    () => getColumnHours(parseDate(day, 'isoDay'), weeklyOn(day), exceptions.values()) ?? [],
    [day, weeklyOn, exceptions],
  );
}

const styles = StyleSheet.create({ body: { paddingTop: 112 }, error: { marginBottom: 25 } });
