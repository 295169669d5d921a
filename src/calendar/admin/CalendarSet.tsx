import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useStore } from 'react-redux';
import { Form } from '../../components/forms/Form';
import { InputsRow } from '../../components/inputs/InputsRow';
import { TextInput } from '../../components/inputs/TextInput';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import type { State } from '../../core/store/state';
import { changedFields } from '../../helpers/changedFields';
import { getCalendarSet, userUpdatedCalendarSetInfo } from '../calendars';

interface CalendarSetProps {
  calendarSetId: string;
  dismiss: () => void;
}

function draftOf(state: State, calendarSetId: string) {
  const { name = '', color = null } = getCalendarSet(state, { calendarSetId }) ?? {};
  return { name, color };
}

/** The name of a group of calendars, and the colour that its calendars share. */
export function CalendarSet({ calendarSetId, dismiss }: CalendarSetProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const [initial] = useState(() => draftOf(store.getState(), calendarSetId));
  const [{ name, color }, setDraft] = useState(initial);
  const [isNameMissing, setIsNameMissing] = useState(false);

  const save = () => {
    if (!name) return setIsNameMissing(true);
    const calendarSet = changedFields(initial, { name, color });
    dispatch(userUpdatedCalendarSetInfo({ calendarSetId, calendarSet }));
    dismiss();
  };

  return (
    <Form
      headerActions={[
        { icon: 'md-arrow-back', onPress: dismiss },
        { icon: 'md-checkmark', isMain: true, onPress: save },
      ]}
    >
      <ErrorMessage error={isNameMissing && !name} text="calendars/set/errors/missingName" style={styles.error} />
      <InputsRow label="calendars/set/labels/name">
        <TextInput width={500} value={name} onChangeText={(typed) => setDraft({ name: typed, color })} />
      </InputsRow>
      <InputsRow label="calendars/set/labels/color">
        <ColorPicker color={color} setColor={(chosen) => setDraft({ name, color: chosen })} />
      </InputsRow>
    </Form>
  );
}

const styles = StyleSheet.create({ error: { marginBottom: 25, marginRight: 140 } });
