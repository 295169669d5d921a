import type { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import type { FormRule } from '../../calendar/requests';
import { Link } from '../../components/buttons/Link';
import { Checkbox } from '../../components/Checkbox';
import { InputsRow } from '../../components/inputs/InputsRow';
import { LocalizedText } from '../../components/LocalizedText';
import { DatePicker } from '../../components/pickers/DatePicker';
import { TimePicker } from '../../components/pickers/TimePicker';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';
import { rruleConfig } from '../../components/theme/rruleConfig';
import { formatDate } from '../../helpers/dates';
import { formatDuration } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { endOf, minutesBetween } from './duration';

interface VeventDateRowProps {
  start: DateTime;
  setStart: (start: DateTime) => void;
  duration: number;
  /** Can be 0 or less, when the chosen end lies before the start. */
  setDuration: (minutes: number) => void;
  allDay: boolean;
  setAllDay: (allDay: boolean) => void;
  rrule?: FormRule | null;
  setRrule: (rule: FormRule) => void;
  canEdit: boolean;
  /** Otherwise the end follows from the duration. */
  allowEndTimeEdition?: boolean;
  allowRepeat?: boolean;
  bookedFromWeb?: boolean;
  isPaid?: boolean;
  label?: string;
}

/** When something takes place: its day, its start and its end. */
export function VeventDateRow({
  start,
  setStart,
  duration,
  setDuration,
  allDay,
  setAllDay,
  rrule,
  setRrule,
  canEdit,
  allowEndTimeEdition = false,
  allowRepeat = false,
  bookedFromWeb = false,
  isPaid = false,
  label = 'vevent/label/date',
}: VeventDateRowProps) {
  const translate = useTranslate();
  const end = endOf(start, duration);
  const setEnd = (part: { hour: number } | { minute: number }) => setDuration(minutesBetween(start, end.set(part)));
  return (
    <InputsRow label={label} rowStyle={styles.row}>
      <DatePicker
        date={start}
        format="L"
        disabled={!canEdit}
        onSelect={({ year, month, day }) => setStart(start.set({ year, month, day }))}
      />
      {!allDay && (
        <View style={styles.times}>
          <LocalizedText path="vevent/label/fromTime" />
          <TimePicker
            hours={start.hour}
            minutes={start.minute}
            onHoursSelect={(hour) => setStart(start.set({ hour }))}
            onMinutesSelect={(minute) => setStart(start.set({ minute }))}
            disabled={!canEdit}
          />
          <LocalizedText path="vevent/label/toTime" />
          {allowEndTimeEdition ? (
            <TimePicker
              hours={end.hour}
              minutes={end.minute}
              onHoursSelect={(hour) => setEnd({ hour })}
              onMinutesSelect={(minute) => setEnd({ minute })}
              disabled={!canEdit}
            />
          ) : (
            <Text>{formatDate(end, 'LT')}</Text>
          )}
          {duration > 0 && <Text style={styles.duration}>({formatDuration(duration, false, true, translate)})</Text>}
        </View>
      )}
      {(canEdit || allDay) && (
        <Checkbox
          checked={allDay}
          localizedLabel="vevent/label/allDay"
          disabled={!canEdit}
          onPress={() => setAllDay(!allDay)}
        />
      )}
      {(allowRepeat || (!rrule && canEdit && !bookedFromWeb)) && (
        <Link text="vevent/label/repeat" onPress={() => setRrule(newRule(start))} />
      )}
      {isPaid && <LocalizedText path="pos/vevent/paid" style={styles.paid} />}
    </InputsRow>
  );
}

const newRule = (start: DateTime): FormRule => {
  const { byDay } = rruleConfig.defaultRrule(start);
  return { freq: 'WEEKLY', interval: 1, until: null, count: null, byDay };
};

const styles = StyleSheet.create({
  row: { flexWrap: 'wrap', rowGap: 8 },
  times: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  duration: { color: colors.grey600 },
  paid: {
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 10,
    overflow: 'hidden',
    color: colors.white,
    backgroundColor: colors.green500,
  },
});
