import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Modal } from '../../components/layers/Modal';
import { colors } from '../../components/theme/colors';
import { LONGEST_READER_NAME, TooLongName } from './TooLongName';
import { useTPE } from './useTPE';

/** Pairs a reader by the code that it shows. */
export function PairingReaderModal({ dismiss }: { dismiss: () => void }) {
  const { pairReaderSubmit } = useTPE();
  const [code, setCode] = useState('');
  const [name, setName] = useState('');
  return (
    <Modal
      titlePath="tpe/pages/connect/actions/pair"
      dismiss={dismiss}
      submit={() => pairReaderSubmit(name.trim(), code.trim())}
      submitButtonText="actions/save"
      error={!code.trim() || !name.trim()}
      childrenStyle={styles.fields}
    >
      <TextInput
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        localizedLabel="tpe/pages/connect/modal/pair/code"
        value={code}
        onChangeText={setCode}
      />
      <LocalizedText path="tpe/pages/connect/modal/pair/codeInfo" style={styles.hint} />
      <TextInput
        localizedLabel="tpe/pages/connect/modal/pair/name"
        maxLength={LONGEST_READER_NAME}
        value={name}
        onChangeText={setName}
      />
      <TooLongName name={name} />
    </Modal>
  );
}

const styles = StyleSheet.create({
  fields: { padding: 24, gap: 8 },
  hint: { marginBottom: 12, color: colors.grey800, fontSize: 13 },
});
