import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { businessAllCalendars } from '../calendar/calendars';
import { businessAllServices } from '../catalogue/services/state';
import { colors } from '../components/theme';
import type { State } from '../core/store/state';
import { formatDate } from '../helpers/dates';
import { formatTime } from '../helpers/time';
import { type Column, getColumns, mergedVeventsOfCell } from './selectors';

export function AgendaScreen() {
  const columns = useSelector(getColumns);
  return (
    <ScrollView contentContainerStyle={styles.columns}>
      {columns.map((column) => (
        <DayOfCalendar key={column.key} column={column} />
      ))}
    </ScrollView>
  );
}

/** The visits of a calendar on a day. */
function DayOfCalendar({ column: { calendarId, day, ref } }: { column: Column }) {
  const calendar = useSelector((state: State) => businessAllCalendars(state).get(calendarId));
  const visits = useSelector((state: State) => mergedVeventsOfCell(state, { calendarId, day: ref }));
  const services = useSelector(businessAllServices);
  return (
    <View style={styles.column}>
      <Text style={styles.name}>{`${calendar?.name} · ${formatDate(day, 'L')}`}</Text>
      {visits.map(({ id, startTime, duration, customer, service = '', serviceOrigin, title }) => (
        <Text key={id}>
          {[
            `${formatTime(startTime)}–${formatTime(startTime + duration)}`,
            customer?.d === false && customer.name,
            services.get(serviceOrigin ?? service)?.name ?? title,
          ]
            .filter(Boolean)
            .join(' · ')}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', flexWrap: 'wrap', gap: 24, padding: 24 },
  column: { gap: 4 },
  name: { fontWeight: '700', color: colors.grey900 },
});
