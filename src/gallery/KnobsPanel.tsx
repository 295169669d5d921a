/*
 * Offers an input for each knob that the story read: a checkbox for a boolean, a text field for
 * the other kinds. The current values come from the owner, and each valid change goes back through
 * onEdit. A field also holds its own text, because what is being typed may not be a value yet.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Checkbox } from '../components/Checkbox';
import { TextInput } from '../components/inputs/TextInput';
import { Text } from '../components/Text';
import { colors, UI } from '../components/theme';
import { useTranslate } from '../i18n/translation';
import { editableText, type Knob } from './knobs';

interface KnobsPanelProps {
  knobs: readonly Knob[];
  onEdit: (knob: Knob, value: unknown) => void;
}

/** The inputs of the shown story. */
export function KnobsPanel({ knobs, onEdit }: KnobsPanelProps) {
  const translate = useTranslate();
  return (
    <ScrollView style={styles.panel} contentContainerStyle={styles.content}>
      <Text role="heading" style={styles.title}>
        {translate('gallery/inputs')}
      </Text>
      {knobs.map((knob) =>
        knob.kind === 'boolean' ? (
          <Checkbox
            key={knob.label}
            label={knob.label}
            checked={knob.value}
            onPress={() => onEdit(knob, !knob.value)}
            style={styles.flag}
          />
        ) : (
          <KnobField key={knob.label} knob={knob} onEdit={onEdit} />
        ),
      )}
    </ScrollView>
  );
}

/**
 * Reads typed text as the kind of the knob. For a number "1,5" becomes 1.5, an empty field 0 and
 * "abc" NaN; for an object, malformed JSON throws. The caller handles both failures.
 */
const valueIn = ({ kind }: Knob, text: string): unknown => {
  if (kind === 'text') return text;
  return kind === 'number' ? Number(text.replace(',', '.')) : JSON.parse(text);
};

function KnobField({ knob, onEdit }: { knob: Knob } & Pick<KnobsPanelProps, 'onEdit'>) {
  // Computed on every render, but useState takes it only on the first, so a later value of the
  // knob does not overwrite the typing: "1," stays in the field while the story gets 1.
  const initial = knob.kind === 'object' ? editableText(knob.value) : String(knob.value ?? '');
  const [text, setText] = useState(initial ?? '');
  const [isWrong, setIsWrong] = useState(false);
  // A value that editableText cannot write gets no field. The return stands after the hooks to
  // keep their order.
  if (initial === undefined) return null;
  const edit = (edited: string) => {
    setText(edited);
    try {
      const value = valueIn(knob, edited);
      // Number.isNaN is true for the number NaN alone, so texts and objects pass. Wrong input is
      // marked and not handed on, and the story keeps its last valid value.
      setIsWrong(Number.isNaN(value));
      if (!Number.isNaN(value)) onEdit(knob, value);
    } catch {
      setIsWrong(true);
    }
  };
  return (
    <View>
      <TextInput
        isRelooked
        label={knob.label}
        value={text}
        onChangeText={edit}
        multiline={knob.kind === 'object'}
        numberOfLines={knob.kind === 'object' ? 4 : 1}
        customStyle={isWrong ? { customWrapperBorder: styles.wrong } : undefined}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 3 },
  content: { padding: 12, gap: 12 },
  title: { color: colors.grey900, fontWeight: UI.fontWeights.semiBold },
  flag: { paddingHorizontal: 0 },
  wrong: { borderColor: colors.red500 },
});
