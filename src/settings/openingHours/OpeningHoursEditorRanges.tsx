/*
 * Draws the time ranges of one day and turns each pick, addition or removal into a new list for
 * the parent. It holds no state: the ranges come in as hours, and a change shows only once the
 * parent passes the new list back. Picking and adding go to onChange, removing goes to onDelete. A
 * range may be unfinished on the way, and as long as one is, no further range can be added.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DeleteButton } from '../../components/buttons/DeleteButton';
import { Link } from '../../components/buttons/Link';
import { TimePicker } from '../../components/pickers/TimePicker';
import { TimePickerInput } from '../../components/pickers/TimePickerInput';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme';
import { pad } from '../../helpers/time';

/** Minutes after midnight, from and to. While it is edited, the end or both can be missing. */
export type EditedRange = readonly number[];

interface OpeningHoursEditorRangesProps {
  /** The ranges of one day. */
  hours: readonly EditedRange[];
  /** Receives all ranges after a time was picked or a range was added. */
  onChange: (hours: readonly EditedRange[]) => void;
  /** Receives those that are left. */
  onDelete: (hours: readonly EditedRange[]) => void;
  /**
   * Takes the link away even when all ranges are complete.
   */
  hideAddRangeLink?: boolean;
  /** Any minute can be chosen, not only those that end in 0 or 5. */
  useInput?: boolean;
  /**
   * Without it a single range has no delete button, so the day keeps at least that one.
   */
  allowRemoveLastRange?: boolean;
  /**
   * Applies to the link both in the line of the last range and when it stands alone.
   */
  offsetAddRangeLink?: StyleProp<ViewStyle>;
}

/**
 * These are positions in an EditedRange as well as names for its two ends.
 */
const START = 0;
const END = 1;

/**
 * Looks only at the length: [] and [540] are incomplete. Whether the end comes after the start
 * isn't checked here.
 */
const isComplete = (range: EditedRange): boolean => range.length === 2;

/**
 * A new start keeps the end, if there is one. An end picked first needs something before it, so
 * the start becomes 0: [] with the end 840 gives [0, 840], while [] with the start 540 gives
 * [540], which is still incomplete.
 */
const withTime = (range: EditedRange, end: typeof START | typeof END, time: number): EditedRange =>
  end === START ? [time, ...range.slice(END)] : [range[START] ?? 0, time];

/** The time ranges of one day, one a line. */
export function OpeningHoursEditorRanges({
  hours,
  onChange,
  onDelete,
  hideAddRangeLink = false,
  useInput = false,
  allowRemoveLastRange = false,
  offsetAddRangeLink,
}: OpeningHoursEditorRangesProps) {
  // An empty day passes the check too, so it offers the link. The range that is added has no times
  // yet, which hides the link until both are picked.
  const addLink = !hideAddRangeLink && hours.every(isComplete) && (
    <Link text="openingHours/addRange" onPress={() => onChange([...hours, []])} style={offsetAddRangeLink} />
  );
  const remove = (index: number) => {
    // Compares positions, not values, so that of two equal ranges only the chosen one goes.
    const others = hours.filter((_, other) => other !== index);
    onDelete(others.length > 0 || allowRemoveLastRange ? others : [[]]);
  };
  // The link otherwise stands in the line of the last range, and here there is no such line.
  if (hours.length === 0) return addLink || null;

  return hours.map((range, index) => {
    const renderTime = (end: typeof START | typeof END) => {
      // A missing time is shown as midnight, though the range stays incomplete until one is
      // picked.
      const time = range[end] ?? 0;
      if (useInput) {
        const [hour, minute] = [Math.floor(time / 60), time % 60].map(pad);
        return (
          <TimePickerInput
            rangeHour={time && hour}
            rangeMinutes={time && minute}
            editorHours={hours}
            index={index}
            j={end}
            onChange={onChange}
          />
        );
      }
      // Copies the list with one range replaced, since the array belongs to the parent.
      const set = (next: number) => onChange(hours.with(index, withTime(range, end, next)));
      // Hour and minute are picked apart, and each keeps the other: at 545, hour 10 gives 600 + 5
      // = 605, and minute 30 gives 545 - 5 + 30 = 570.
      return (
        <TimePicker
          hours={Math.floor(time / 60)}
          minutes={time % 60}
          onHoursSelect={(hour) => set(hour * 60 + (time % 60))}
          onMinutesSelect={(minute) => set(time - (time % 60) + minute)}
        />
      );
    };
    return (
      <View key={index} style={styles.range}>
        {renderTime(START)}
        <Text style={styles.hyphen}>-</Text>
        {renderTime(END)}
        {(hours.length > 1 || allowRemoveLastRange) && <DeleteButton onPress={() => remove(index)} />}
        {index === hours.length - 1 && addLink}
      </View>
    );
  });
}

const styles = StyleSheet.create({
  range: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, marginBottom: 12 },
  hyphen: { fontSize: 14, color: colors.grey800 },
});
