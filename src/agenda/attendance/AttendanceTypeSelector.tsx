import { StyleSheet, View } from 'react-native';
import type { HourRange } from '../../calendar/openingHours';
import { Link } from '../../components/buttons/Link';
import { Checkbox } from '../../components/Checkbox';
import { formatTime } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { OpeningHoursEditorRanges } from '../../settings/openingHours/OpeningHoursEditorRanges';
import { ATTENDANCE_TYPE } from '../../staff/attendances';
import { type EditedAttendance, withType } from './attendanceHours';

interface AttendanceTypeSelectorProps {
  attendance: EditedAttendance;
  onChange: (attendance: EditedAttendance) => void;
  /** Of the salon on that day. */
  openingHours: readonly HourRange[];
}

const hoursTextOf = (ranges: readonly HourRange[]): string =>
  ranges.map((range) => range.map(formatTime).join(' - ')).join(' • ');

/** The hours of the salon, hours of one's own, or a day off. */
export function AttendanceTypeSelector({ attendance, onChange, openingHours }: AttendanceTypeSelectorProps) {
  const translate = useTranslate();
  const { type, hours } = attendance;
  const setHours = (changed: EditedAttendance['hours']) => onChange({ type, hours: changed });
  return (
    <View role="radiogroup" style={styles.types}>
      {Object.values(ATTENDANCE_TYPE).map((choice) => {
        return (
          <View key={choice}>
            <Checkbox
              radio
              checked={choice === type}
              localizedLabel={`attendance/attendanceType/${choice}`}
              localizedLabelArgs={{ hoursText: hoursTextOf(openingHours) || translate('attendance/closed') }}
              onPress={() => onChange(withType(attendance, choice, openingHours))}
              style={styles.type}
            />
            {choice === 'CUSTOM' && choice === type && (
              <View style={styles.hours}>
                <OpeningHoursEditorRanges hours={hours} onChange={setHours} onDelete={setHours} hideAddRangeLink />
                <Link
                  text="admin/clock_in_reporting/content/addRange"
                  onPress={() => setHours([...hours, [0, 0]])}
                  style={styles.addRange}
                />
              </View>
            )}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  types: { paddingTop: 10, gap: 8 },
  type: { paddingHorizontal: 0 },
  hours: { paddingVertical: 8, paddingLeft: 22 },
  addRange: { alignSelf: 'flex-start', paddingHorizontal: 0 },
});
