import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { translateVeventComment } from '../../calendar/onlineBookingTexts';
import { idsOf } from '../../calendar/records';
import { Link } from '../../components/buttons/Link';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { businessAllCalendars } from '../../core/business/calendars';
import { GreyNote } from '../../data/ServerAnswer';
import { formatDate, parseDate } from '../../helpers/dates';
import { useTranslate } from '../../i18n/translation';
import { printTechnicalFormAction } from '../../pos/printer/state';
import { type CustomerAppointment, hasNotes, inLines, isWrittenOnline } from './appointments';
import { useCustomerVisits } from './useCustomerVisits';

interface CustomerTechnicalFormProps {
  customerId?: string;
  customerName: string;
}

/** What the salon noted at each visit, colour recipes and the like. */
export function CustomerTechnicalForm({ customerId, customerName }: CustomerTechnicalFormProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const calendars = useSelector(businessAllCalendars);
  const visits = useCustomerVisits(customerId);
  const noted = visits.appointments.filter(hasNotes);

  const dateOf = ({ start }: CustomerAppointment) => formatDate(parseDate(start, 'isoMinute'), 'shortWeekdayDateYear');
  const titleOf = ({ first: { title } }: CustomerAppointment) =>
    title && !isWrittenOnline(title) ? title.trim() : undefined;
  const calendarsOf = ({ steps }: CustomerAppointment) =>
    [...new Set(steps.flatMap((step) => idsOf(step.calendars)))]
      .flatMap((id) => calendars.get(id)?.name ?? [])
      .join(', ');

  const linesOf = (appointment: CustomerAppointment): readonly string[] => [
    dateOf(appointment),
    ...[titleOf(appointment), appointment.first.comment, calendarsOf(appointment)].flatMap((text) =>
      text ? [inLines(text.replace('\\', '-').trim())] : [],
    ),
  ];
  const print = (printed: readonly CustomerAppointment[]) =>
    dispatch(
      printTechnicalFormAction({
        customerName,
        technicalForms: printed.map(linesOf),
        technicalTitle: translate('customer/label/technicalForm'),
      }),
    );

  const more = visits.isLoading ? (
    <ActivityIndicator discrete inline color={colors.green500} />
  ) : (
    visits.isSomeMissing && <Link text="actions/loadMoreAppointements" onPress={visits.requestMissing} />
  );
  if (noted.length === 0) {
    return (
      <>
        <GreyNote text="customer/label/technicalFormExplanationText" />
        {more}
      </>
    );
  }
  return (
    <>
      <View style={styles.header}>
        <LocalizedText path="customer/label/technicalFormExplanationText" style={styles.explanation} />
        <Link text="customer/label/printAll" onPress={() => print(noted)} />
      </View>
      {noted.map((appointment) => (
        <View key={appointment.id} style={styles.card}>
          <Text style={styles.date}>{dateOf(appointment)}</Text>
          <View style={styles.notes}>
            {titleOf(appointment) && <Text style={styles.bold}>{titleOf(appointment)}</Text>}
            {appointment.first.comment && (
              <Text>
                {translateVeventComment(
                  appointment.first.comment,
                  translate,
                  translate('veventDetails/business/comment'),
                )}
              </Text>
            )}
            <Text style={styles.calendars}>{calendarsOf(appointment)}</Text>
          </View>
          <Link text="customer/label/print" onPress={() => print([appointment])} />
        </View>
      ))}
      {more}
    </>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', marginBottom: 12 },
  explanation: { flex: 1, color: colors.grey800 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    marginBottom: 12,
    padding: 16,
    borderRadius: 5,
    backgroundColor: colors.white,
  },
  date: { width: 120, fontWeight: UI.fontWeights.bold },
  notes: { flex: 1, gap: 4 },
  bold: { fontWeight: UI.fontWeights.bold },
  calendars: { color: colors.grey800 },
});
