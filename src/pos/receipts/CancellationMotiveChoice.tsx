/*
 * Draws the reasons for a cancellation as radio buttons, with a text field beside the free one
 * while it is chosen. It keeps no state: presses and typing go to the two setters, and what is
 * shown comes back through the props.
 */
import { StyleSheet, View } from 'react-native';
import { Checkbox } from '../../components/Checkbox';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { UI } from '../../components/theme';
import {
  RECEIPT_CANCELLATION_CANCELLATION_MOTIVE,
  RECEIPT_CANCELLATION_ERROR_MOTIVE,
  RECEIPT_CANCELLATION_OTHER_MOTIVE,
  RECEIPT_CANCELLATION_PAYMENT_METHOD_ERROR_MOTIVE,
  RECEIPT_CANCELLATION_RETURN_MOTIVE,
} from '../../core/vocabulary';

/**
 * The order is that on the screen. Each id also ends the path of its label, so a new motive needs
 * a text under the same id.
 */
const MOTIVES = [
  RECEIPT_CANCELLATION_PAYMENT_METHOD_ERROR_MOTIVE,
  RECEIPT_CANCELLATION_RETURN_MOTIVE,
  RECEIPT_CANCELLATION_ERROR_MOTIVE,
  RECEIPT_CANCELLATION_CANCELLATION_MOTIVE,
  RECEIPT_CANCELLATION_OTHER_MOTIVE,
];

interface CancellationMotiveChoiceProps {
  /**
   * Null until something is chosen: no button is checked then, and the field is hidden.
   */
  motiveId: string | null;
  /**
   * Choosing another motive hides the field but leaves this text as it was, so it only counts
   * together with the id of the free motive.
   */
  motiveText: string;
  setMotiveId: (id: string) => void;
  setMotiveText: (text: string) => void;
}

/** Why a sale is cancelled: one of the usual reasons, or words of one's own. */
export const CancellationMotiveChoice = (props: CancellationMotiveChoiceProps) => {
  const { motiveId, motiveText, setMotiveId, setMotiveText } = props;
  return (
    <View role="radiogroup">
      <LocalizedText path="pos/receiptCancellationForm/motives/prompt" style={styles.prompt} />
      {MOTIVES.map((id) => (
        <View key={id} style={styles.row}>
          <Checkbox
            radio
            checked={id === motiveId}
            localizedLabel={`pos/receiptCancellationForm/motives/${id}`}
            onPress={() => setMotiveId(id)}
          />
          {id === RECEIPT_CANCELLATION_OTHER_MOTIVE && id === motiveId && (
            <TextInput
              autoFocus
              width={500}
              aria-label={id}
              value={motiveText}
              onChangeText={setMotiveText}
              inputWrapperStyle={styles.field}
            />
          )}
        </View>
      ))}
    </View>
  );
};

/**
 * The shrinking lets the field, 500 wide, give way to its label in a narrow row.
 */
const styles = StyleSheet.create({
  prompt: { marginBottom: 12, fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.bold },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 56 },
  field: { flexShrink: 1 },
});
