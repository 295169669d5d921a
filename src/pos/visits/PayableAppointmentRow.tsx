import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllServices } from '../../catalogue/services/state';
import { Icon } from '../../components/Icon';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { businessAllCalendars } from '../../core/business/calendars';
import type { AppointmentSummary } from './payable';

interface PayableAppointmentRowProps {
  appointment: AppointmentSummary;
  choose: () => void;
}

/** One visit: when, who, what, with whom. */
export function PayableAppointmentRow({ appointment, choose }: PayableAppointmentRowProps) {
  const services = useSelector(businessAllServices);
  const calendars = useSelector(businessAllCalendars);
  const { start, customer, newCustomer, steps, comment } = appointment;
  const names = appointment.calendars.flatMap((id) => calendars.get(id)?.name ?? []).join(', ');
  return (
    <Touchable onPress={choose} style={styles.row}>
      <Text style={[styles.time, styles.strong]}>{start.slice(-5)}</Text>
      <View style={styles.visit}>
        {(newCustomer || customer !== '') && (
          <View style={styles.customer}>
            {newCustomer && <Icon name="user" size={14} color={colors.grey900} />}
            <Text style={styles.strong}>{customer}</Text>
          </View>
        )}
        {steps.map(({ service = '' }, index) => {
          const name = services.get(service)?.name;
          return name && <Text key={index}>{name}</Text>;
        })}
        {names !== '' && <Text style={styles.names}>{names}</Text>}
        {comment !== '' && <Text>{comment}</Text>}
      </View>
      <LocalizedText path="actions/choose" style={styles.choose} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 14,
    paddingHorizontal: 28,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  time: { width: 80, alignSelf: 'flex-start' },
  strong: { fontWeight: UI.fontWeights.bold },
  visit: { flex: 1, gap: 3 },
  customer: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  names: { color: colors.grey600 },
  choose: { color: colors.blue400, fontWeight: UI.fontWeights.semiBold },
});
