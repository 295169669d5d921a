/*
 * Renders the part of the visit form that describes an absence. The values belong to the caller:
 * they come in as props and go back through the setters, and only the list of reasons is read from
 * the store. allDay and absDuration are two views of the same choice, so a change of either has to
 * reach the other: the select sets both, and an effect follows allDay when it changes elsewhere.
 */
import type { OrderedMap } from 'immutable';
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { FormStep } from '../../calendar/requests';
import { Link } from '../../components/buttons/Link';
import { InputsRow } from '../../components/inputs/InputsRow';
import { LocalizedText } from '../../components/LocalizedText';
import { Select } from '../../components/selects/Select';
import { UI } from '../../components/theme';
import type { Calendar } from '../../core/business/records';
import { getAbsenceTree } from '../../staff/absences/state';
import { type AbsenceDuration, durations } from './durations';

interface AbsenceSectionProps {
  peopleCalendars: OrderedMap<string, Calendar>;
  resourcesCalendars: OrderedMap<string, Calendar>;
  allDay?: boolean;
  setAllDay: (allDay: boolean) => void;
  steps: readonly FormStep[];
  setStep: (step: FormStep, index: number) => void;
  /** The key of the reason. */
  reason?: string | null;
  setReason: (reason: string) => void;
  absDuration: AbsenceDuration;
  setAbsDuration: (duration: AbsenceDuration) => void;
  /** Makes a visit of it again. */
  onDelete: () => void;
}

/** Who is away, why, and whether it counts for half a day or a whole one. */
export function AbsenceSection({
  peopleCalendars,
  resourcesCalendars,
  allDay = false,
  setAllDay,
  steps,
  setStep,
  reason,
  setReason,
  absDuration,
  setAbsDuration,
  onDelete,
}: AbsenceSectionProps) {
  const tree = useSelector(getAbsenceTree);
  // The list is built anew only when the tree changes. An entry takes the colour of its border, or
  // that of its tag when it has no border colour.
  const reasons = useMemo(
    () =>
      tree.map(({ children, ...category }) => ({
        ...category,
        children: children.map((entry) => ({ ...entry, color: entry.border_color ?? entry.tag_bg_color })),
      })),
    [tree],
  );
  // An absence that was opened keeps what it counts for until somebody changes it.
  const isKept = useRef(Boolean(reason));
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the day begins or ceases to count whole
  useEffect(() => {
    // The effect also runs on mount. An absence that already has a reason uses up the flag there
    // and keeps its duration, while a new one gets ALL_DAY or HALF_DAY at once.
    if (isKept.current) isKept.current = false;
    else setAbsDuration(allDay ? 'ALL_DAY' : 'HALF_DAY');
  }, [allDay]);

  // Steps may list resources beside people, so the first id that belongs to a person is taken. It
  // is undefined without steps or without a person in the first one.
  const person = steps[0]?.calendars.find((id) => peopleCalendars.has(id));
  // Puts the chosen person into every step in place of whoever was there, and keeps the resources.
  // With a room among the resources, [anna, room] becomes [room, ben] when Ben is chosen. setStep
  // is called once for each step in a row, so it must not lose the calls before.
  const choosePerson = (chosen: string) => {
    for (const [index, step] of steps.entries()) {
      setStep({ ...step, calendars: [...step.calendars.filter((id) => resourcesCalendars.has(id)), chosen] }, index);
    }
  };

  // The list of reasons is open until one is chosen. The duration appears only after that, and not
  // for reasons whose key contains NO_WORK.
  return (
    <InputsRow label="vevent/label/absence" rowStyle={styles.row}>
      <Select
        items={reasons}
        selectedItem={reason}
        onSelect={setReason}
        label="text"
        isTranslated
        open={!reason}
        localizedPlaceholder="vevent/placeholder/personCalendar"
      />
      {reason && !reason.includes('NO_WORK') && (
        <Select
          items={durations}
          selectedItem={absDuration}
          onSelect={(duration) => {
            setAbsDuration(duration);
            // Going from a whole day to HALF_DAY makes allDay false, and the effect then sets
            // HALF_DAY once more, which changes nothing.
            setAllDay(duration === 'ALL_DAY');
          }}
          label="label"
          localizeWith="veventForm/duration"
        />
      )}
      <View style={styles.person}>
        <LocalizedText path="vevent/label/forPerson" style={styles.text} />
        <Select items={peopleCalendars} selectedItem={person} onSelect={choosePerson} />
      </View>
      <Link text="actions/delete" onPress={onDelete} />
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  row: { flexWrap: 'wrap', rowGap: 12 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { color: UI.textColor },
});
