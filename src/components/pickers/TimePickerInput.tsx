import { DateTime } from 'luxon';
import { StyleSheet } from 'react-native';
import { pad } from '../../helpers/time';
import { FIELD_HEIGHT } from '../inputs/fieldStyles';
import { Dropdown } from '../layers/Dropdown';
import { useIsRelooked } from '../relooking';
import { Text } from '../Text';
import { colors, UI } from '../theme';
import { TimeDialog } from './TimeDialog';

/** Start and end in minutes since midnight. */
type TimeRange = readonly number[];

interface TimePickerInputProps {
  /** The time shown, as texts of two digits; empty or 0 when it is not set. */
  rangeHour?: string | number | null;
  rangeMinutes?: string | number | null;
  editorHours: readonly TimeRange[];
  /** The range that is edited. */
  index: number;
  /** Its end that is edited: 0 the start, 1 the end. */
  j: number;
  onChange: (editorHours: readonly TimeRange[]) => void;
  'aria-label'?: string;
}

/** One end of one of several time ranges, picked in a dialog. */
export function TimePickerInput({
  rangeHour,
  rangeMinutes,
  editorHours,
  index,
  j,
  onChange,
  ...props
}: TimePickerInputProps) {
  const isSet = Boolean(rangeHour || rangeMinutes);
  const [hours, minutes] = isSet ? [Number(rangeHour), Number(rangeMinutes)] : [0, 0];
  const isRelooked = useIsRelooked();
  const now = DateTime.now();
  const label = `${pad(hours)}:${pad(minutes)}`;

  const confirm = (time: number) => {
    const range = editorHours[index] ?? [];
    const changed = range.length > 0 ? [...range] : [0];
    changed[j] = time;
    const ranges = [...editorHours];
    ranges[index] = changed;
    onChange(ranges);
  };

  return (
    <Dropdown
      component={TimeDialog}
      props={{
        initialTime: isSet ? 60 * hours + minutes : 60 * now.hour + now.minute,
        onConfirm: confirm,
        skipPositionning: true,
        dropdownBackGroundColor: colors.overlay,
      }}
      aria-label={props['aria-label'] ? `${props['aria-label']} ${label}` : undefined}
      style={[styles.field, isRelooked && styles.newField]}
    >
      <Text style={styles.text}>{label}</Text>
    </Dropdown>
  );
}

const styles = StyleSheet.create({
  field: {
    height: 48,
    minWidth: 72,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 6,
  },
  newField: { height: FIELD_HEIGHT.newLook },
  text: { fontSize: 14, color: UI.textColor },
});
