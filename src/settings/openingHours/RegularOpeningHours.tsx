/*
 * Edits the weekly opening hours and, for a business that takes online appointments, whether
 * booking is open. The stored hours are split into one field a day, so that a change which arrives
 * from elsewhere reaches the days not touched here. What the editor reports goes back into these
 * fields together with the problem it found, and the fields joined again are what the editor
 * shows. Saving is refused while there is a problem; otherwise it dispatches one action with the
 * hours, the booking choice if it changed, the lockdown state and the time.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { DAYS, type Day, formatOpeningHours, type HoursError, parseOpeningHours } from '../../calendar/openingHours';
import { Checkbox } from '../../components/Checkbox';
import { useRefusal } from '../../components/forms/useRefusal';
import { useStoredFields } from '../../components/forms/useStoredFields';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Message } from '../../components/messages/Message';
import { colors, UI } from '../../components/theme';
import { userUpdatedOpeningHours } from '../../core/business/actions';
import {
  businessAppointmentsAreOpen,
  businessHasOnlineAppointments,
  businessHasTimeClockModuleEnabledSelector,
  businessOpeningHours,
  currentBusinessIsMarch2021LockdownActive,
} from '../../core/business/selectors';
import { currentTimeSelector } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { SavingBar } from '../SavingBar';
import { OpeningHoursEditor } from './OpeningHoursEditor';

/**
 * Compared strictly with the value of the field, so neither is checked while that is null.
 */
const BOOKING_CHOICES = [
  { isOpen: true, label: 'openingHours/covid/opened' },
  { isOpen: false, label: 'openingHours/covid/closed' },
];

/** Each day of a week as it is typed, such as "Mo 09:00-12:00,14:00-19:00". A closed one has no text. */
function daysIn(openingHours: string): Partial<Record<Day, string>> {
  // Finds a day only at the beginning of a part. A text such as "Tu-Th 09:00-18:00" would count
  // for Tuesday alone, so hours have to be brought to one part a day before they come here.
  const open = openingHours.split(';');
  // Every day gets a key, a closed one with undefined, so that closing a day can be told apart
  // from not mentioning it.
  return Object.fromEntries(DAYS.map((day) => [day, open.find((text) => text.startsWith(day))]));
}

/** The weekly hours, and whether customers can book online. */
export function RegularOpeningHours() {
  const dispatch = useDispatch();
  // Gives save the state at the moment of the press, without a render for each change of the time.
  const store = useStore<State>();
  const takesBookings = useSelector(businessHasOnlineAppointments);
  const hasTimeClock = useSelector(businessHasTimeClockModuleEnabledSelector);
  const stored = useSelector(businessOpeningHours) ?? '';
  // Parsing and formatting turns "Tu-Th 09:00-18:00" into separate parts for Tu, We and Th. Hours
  // that can't be parsed count as a week of closed days.
  const week = useStoredFields(daysIn(formatOpeningHours(parseOpeningHours(stored) ?? {})));
  // Untouched hours stay exactly as stored, so saving only the booking choice sends the same text,
  // and the saga sees that the hours haven't changed. Otherwise the open days are joined and the
  // closed ones left out.
  const openingHours = week.isChanged ? Object.values(week.values).filter(Boolean).join(';') : stored;
  const booking = useStoredFields({ appointmentsAreOpen: useSelector(businessAppointmentsAreOpen) ?? null });
  // Belongs to the text last reported by the editor, and is replaced with every change, also by
  // null.
  const [problem, setProblem] = useState<HoursError | null>(null);
  const { error, refuses } = useRefusal(problem);
  // Stays set until the component goes, so the warning remains after the first save.
  const [hasSaved, setHasSaved] = useState(false);

  const save = () => {
    // Has to come first: the typed fields may hold an unfinished range.
    if (refuses()) return;
    const state = store.getState();
    dispatch(
      userUpdatedOpeningHours({
        openingHours,
        appointmentsAreOpen: booking.changed.appointmentsAreOpen,
        isLockedDown: currentBusinessIsMarch2021LockdownActive(state) ?? false,
        openingHoursUpdatedAt: currentTimeSelector(state).toMillis(),
      }),
    );
    // Follows the dispatch, not the write, so it says nothing about whether the hours were stored.
    setHasSaved(true);
  };

  return (
    <>
      <ErrorMessage error={error} text={`openingHours/errors/${error}`} />
      {hasSaved && hasTimeClock && <Message localizedText="openingHours/warningAttendencesWillBeAffected" />}
      <ContainerBoxShadow style={styles.box}>
        <SavingBar
          text={takesBookings ? 'openingHours/regularTextWithAppointments' : 'openingHours/regularText'}
          isChanged={week.isChanged || booking.isChanged}
          onSubmit={save}
        />
        {takesBookings && (
          <View role="radiogroup" style={styles.row}>
            <LocalizedText path="openingHours/onlineAppointmentsStatus" style={styles.label} />
            {BOOKING_CHOICES.map(({ isOpen, label }) => (
              <Checkbox
                key={label}
                radio
                localizedLabel={label}
                checked={booking.values.appointmentsAreOpen === isOpen}
                onPress={() => booking.change({ appointmentsAreOpen: isOpen })}
              />
            ))}
          </View>
        )}
      </ContainerBoxShadow>
      <ContainerBoxShadow style={styles.box}>
        <LocalizedText path="openingHours/regularInfo" style={styles.label} />
        <OpeningHoursEditor
          openingHours={openingHours}
          onChange={(typed, found) => {
            // Typed text is kept even with a problem, or an unfinished range would vanish while it
            // is being entered.
            week.change(daysIn(typed));
            setProblem(found);
          }}
        />
      </ContainerBoxShadow>
    </>
  );
}

const styles = StyleSheet.create({
  box: { padding: 20, gap: 16 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  label: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.bold, color: colors.grey900 },
});
