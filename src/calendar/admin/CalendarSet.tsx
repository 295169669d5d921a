/*
 * Draws the form for the name and colour of an existing set of calendars. The store is read once
 * when the form opens; saving compares the draft with those opening values, dispatches the outcome
 * and closes the form. An empty name keeps it open and shows an error.
 */
import { useState } from 'react';
import { useDispatch, useStore } from 'react-redux';
import { RecordForm } from '../../components/forms/RecordForm';
import { InputsRow } from '../../components/inputs/InputsRow';
import { TextInput } from '../../components/inputs/TextInput';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import { getCalendarSet, userUpdatedCalendarSetInfo } from '../../core/business/calendars';
import type { State } from '../../core/store/state';
import { changedFields } from '../../helpers/changedFields';

interface CalendarSetProps {
  calendarSetId: string;
  dismiss: () => void;
}

function draftOf(state: State, calendarSetId: string) {
  // The defaults cover a set that isn't found as well as one without these fields, so the inputs
  // have a value to show.
  const { name = '', color = null } = getCalendarSet(state, { calendarSetId }) ?? {};
  return { name, color };
}

/** The name of a group of calendars, and the colour that its calendars share. */
export function CalendarSet({ calendarSetId, dismiss }: CalendarSetProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const [initial] = useState(() => draftOf(store.getState(), calendarSetId));
  // Setting the draft replaces it as a whole, so each input has to hand back the other field too,
  // or that one would be lost.
  const [{ name, color }, setDraft] = useState(initial);
  const [isNameMissing, setIsNameMissing] = useState(false);

  const save = () => {
    if (!name) return setIsNameMissing(true);
    const calendarSet = changedFields(initial, { name, color });
    dispatch(userUpdatedCalendarSetInfo({ calendarSetId, calendarSet }));
    dismiss();
  };

  return (
    <RecordForm save={save} dismiss={dismiss} error={isNameMissing && !name && 'calendars/set/errors/missingName'}>
      <InputsRow label="calendars/set/labels/name">
        <TextInput width={500} value={name} onChangeText={(typed) => setDraft({ name: typed, color })} />
      </InputsRow>
      <InputsRow label="calendars/set/labels/color">
        <ColorPicker color={color} setColor={(chosen) => setDraft({ name, color: chosen })} />
      </InputsRow>
    </RecordForm>
  );
}
