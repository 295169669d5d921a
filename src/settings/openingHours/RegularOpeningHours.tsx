import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import type { HoursError } from '../../calendar/openingHours';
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

const BOOKING_CHOICES = [
  { isOpen: true, label: 'openingHours/covid/opened' },
  { isOpen: false, label: 'openingHours/covid/closed' },
];

/** The weekly hours, and whether customers can book online. */
export function RegularOpeningHours() {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const takesBookings = useSelector(businessHasOnlineAppointments);
  const hasTimeClock = useSelector(businessHasTimeClockModuleEnabledSelector);
  const { values, isChanged, change } = useStoredFields({
    openingHours: useSelector(businessOpeningHours) ?? '',
    appointmentsAreOpen: useSelector(businessAppointmentsAreOpen) ?? null,
  });
  const [problem, setProblem] = useState<HoursError | null>(null);
  const { error, refuses } = useRefusal(problem);
  const [hasSaved, setHasSaved] = useState(false);

  const save = () => {
    if (refuses()) return;
    const state = store.getState();
    dispatch(
      userUpdatedOpeningHours({
        ...values,
        isLockedDown: currentBusinessIsMarch2021LockdownActive(state) ?? false,
        openingHoursUpdatedAt: currentTimeSelector(state).toMillis(),
      }),
    );
    setHasSaved(true);
  };

  return (
    <>
      <ErrorMessage error={error} text={`openingHours/errors/${error}`} />
      {hasSaved && hasTimeClock && <Message localizedText="openingHours/warningAttendencesWillBeAffected" />}
      <ContainerBoxShadow style={styles.box}>
        <SavingBar
          text={takesBookings ? 'openingHours/regularTextWithAppointments' : 'openingHours/regularText'}
          isChanged={isChanged}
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
                checked={values.appointmentsAreOpen === isOpen}
                onPress={() => change({ appointmentsAreOpen: isOpen })}
              />
            ))}
          </View>
        )}
      </ContainerBoxShadow>
      <ContainerBoxShadow style={styles.box}>
        <LocalizedText path="openingHours/regularInfo" style={styles.label} />
        <OpeningHoursEditor
          openingHours={values.openingHours}
          onChange={(openingHours, found) => {
            change({ openingHours });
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
