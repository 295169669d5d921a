import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  DAYS,
  type Day,
  formatOpeningHours,
  getHoursEditorErrors,
  type HoursError,
  parseOpeningHours,
} from '../../calendar/openingHours';
import { LocalizedText } from '../../components/LocalizedText';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { deepEqual } from '../../helpers/deepEqual';
import { type EditedRange, OpeningHoursEditorRanges } from './OpeningHoursEditorRanges';

type EditedWeek = Readonly<Partial<Record<Day, readonly EditedRange[]>>>;

const read = (text: string) => (parseOpeningHours(text) ?? {}) as EditedWeek;

/** Ranges that are not complete yet get lost in the text, so only days that come otherwise from elsewhere are read anew. */
function readAnew(edited: { readonly text: string; readonly hours: EditedWeek }, text: string): EditedWeek {
  const [before, after] = [read(edited.text), read(text)];
  const kept = DAYS.filter((day) => edited.hours[day] && deepEqual(before[day], after[day]));
  return { ...after, ...Object.fromEntries(kept.map((day) => [day, edited.hours[day]])) };
}

interface OpeningHoursEditorProps {
  /** As the salon's record holds them: "Mo 09:00-12:00,14:00-19:00;Tu 09:00-19:00". */
  openingHours?: string | null;
  /** Receives the text after each change, and the first thing that is wrong with it. */
  onChange: (openingHours: string, error: HoursError | null) => void;
  /** A day that is switched off is written as closed. Without it nothing is said of the day. */
  namesClosedDays?: boolean;
}

/** The hours of a week: its days are switched on and off, each with its ranges. */
export function OpeningHoursEditor({ openingHours, onChange, namesClosedDays = false }: OpeningHoursEditorProps) {
  const text = openingHours ?? '';
  const [edited, setEdited] = useState(() => ({ text, hours: read(text) }));
  if (edited.text !== text) setEdited({ text, hours: readAnew(edited, text) });
  const { hours } = edited;

  const change = (week: EditedWeek) => {
    const next = { text: formatOpeningHours(week), hours: week };
    setEdited(next);
    onChange(next.text, getHoursEditorErrors(week, { checkOrder: true }));
  };
  const toggle = (day: Day) => {
    if (!hours[day]?.length) return change({ ...hours, [day]: [[0, 0]] });
    const { [day]: _closed, ...others } = hours;
    return change(namesClosedDays ? { ...others, [day]: [] } : others);
  };
  const setRanges = (day: Day) => (ranges: readonly EditedRange[]) =>
    change({ ...hours, [day]: ranges.map(([from, ...rest]) => [from || 0, ...rest]) });

  return (
    <View style={styles.editor}>
      <View style={styles.days}>
        {DAYS.map((day) => {
          const isOpen = Boolean(hours[day]?.length);
          return (
            <Touchable
              key={day}
              role="checkbox"
              aria-checked={isOpen}
              onPress={() => toggle(day)}
              style={[styles.day, isOpen && styles.openDay]}
            >
              <LocalizedText path={`openingHours/days/short/${day}`} style={[styles.name, isOpen && styles.openName]} />
            </Touchable>
          );
        })}
      </View>
      {DAYS.map((day) => {
        const ranges = hours[day];
        return (
          ranges &&
          ranges.length > 0 && (
            <View key={day} role="group" style={styles.ranges}>
              <LocalizedText path={`openingHours/days/long/${day}`} style={styles.longName} />
              <View style={styles.rangeList}>
                <OpeningHoursEditorRanges hours={ranges} onChange={setRanges(day)} onDelete={setRanges(day)} />
              </View>
            </View>
          )
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { flexShrink: 1, gap: 16 },
  days: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginBottom: 8 },
  day: {
    width: 52,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    backgroundColor: colors.white,
  },
  openDay: { borderColor: colors.green500, backgroundColor: colors.green500 },
  name: { fontSize: 14, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  openName: { color: colors.white },
  ranges: { flexDirection: 'row' },
  longName: { width: 110, paddingTop: 19, fontSize: 14, lineHeight: 20, color: colors.grey900 },
  rangeList: { flex: 1 },
});
