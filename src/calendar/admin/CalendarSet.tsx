import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Form } from '../../components/forms/Form';
import { InputsRow } from '../../components/inputs/InputsRow';
import { TextInput } from '../../components/inputs/TextInput';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { ColorPicker } from '../../components/pickers/ColorPicker';
import type { State } from '../../core/store/state';
import { getCalendarSet, userUpdatedCalendarSetInfo } from '../calendars';

interface CalendarSetProps {
  calendarSetId: string;
  dismiss: () => void;
}

/** The name of a group of calendars, and the colour that its calendars share. */
export function CalendarSet({ calendarSetId, dismiss }: CalendarSetProps) {
  const dispatch = useDispatch();
  const stored = useSelector((state: State) => getCalendarSet(state, { calendarSetId }));
  const [name, setName] = useState(stored?.name ?? '');
  const [color, setColor] = useState(stored?.color);
  const [isNameMissing, setIsNameMissing] = useState(false);

  const save = () => {
    if (!name) return setIsNameMissing(true);
    dispatch(userUpdatedCalendarSetInfo({ calendarSetId, calendarSet: { name, color: color ?? null } }));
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
        <TextInput width={500} value={name} onChangeText={setName} />
      </InputsRow>
      <InputsRow label="calendars/set/labels/color">
        <ColorPicker color={color} setColor={setColor} />
      </InputsRow>
    </Form>
  );
}

const styles = StyleSheet.create({ error: { marginBottom: 25 } });
