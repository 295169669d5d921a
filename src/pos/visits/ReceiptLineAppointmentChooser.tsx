import { OrderedMap } from 'immutable';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { veventsSelector } from '../../calendar/state';
import { HeaderAction } from '../../components/forms/HeaderAction';
import { LocalizedText } from '../../components/LocalizedText';
import { heldTouches } from '../../components/layers/Layer';
import { Select } from '../../components/selects/Select';
import { colors, UI } from '../../components/theme';
import { businessAllCalendars } from '../../core/business/calendars';
import { useTranslate } from '../../i18n/translation';
import { userChoseReceiptLineAppointment } from '../sale/actions';
import { PayableAppointmentRow } from './PayableAppointmentRow';
import { payableAppointmentsSelector, payableRows } from './payable';

const ALL = 'ALL';
const EVERYBODY = { name: 'Tous collaborateurs', color: colors.grey400 };

/** Today's visits that were not cashed yet, over the whole screen, for everybody or for one person. */
export function ReceiptLineAppointmentChooser({ dismiss }: { dismiss: () => void }) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const appointments = useSelector(payableAppointmentsSelector);
  const vevents = useSelector(veventsSelector);
  const calendars = useSelector(businessAllCalendars);
  const [calendarId, setCalendarId] = useState<string | null>(null);
  useEffect(() => {
    if (!appointments) dismiss();
  }, [appointments, dismiss]);
  if (!appointments) return null;

  const involved = new Set([...appointments.values()].flatMap((links) => Object.values(links).flat()));
  const people = calendars.filter((_, id) => involved.has(id));
  return (
    <View {...heldTouches} role="dialog" style={styles.screen}>
      <View style={styles.header}>
        <LocalizedText role="heading" path="pos/sale/line/chooseAppointment" style={styles.title} />
        <Select
          usePromptLayer
          items={calendarId ? OrderedMap([[ALL, EVERYBODY]]).concat(people) : people}
          selectedItem={calendarId}
          onSelect={(id) => setCalendarId(id === ALL ? null : id)}
          localizedPlaceholder="pos/sale/line/placeholder/calendarFilter"
          customStyle={styles.filter}
        />
        <HeaderAction action={{ icon: 'md-arrow-back', onPress: dismiss }} />
      </View>
      <ScrollView contentContainerStyle={styles.rows}>
        {payableRows(appointments, vevents, calendarId, translate).map(({ sequence, source, appointment }) => (
          <PayableAppointmentRow
            key={sequence}
            appointment={appointment}
            choose={() => {
              dispatch(userChoseReceiptLineAppointment({ sequence, source }));
              dismiss();
            }}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.grey000 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingVertical: 8,
    paddingLeft: 28,
    paddingRight: 8,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  title: { flex: 1, color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.bold },
  filter: { width: 240 },
  rows: { paddingBottom: 28 },
});
