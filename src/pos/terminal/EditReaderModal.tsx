import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/buttons/Button';
import { ButtonWithIcon } from '../../components/buttons/ButtonWithIcon';
import { Icon } from '../../components/Icon';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { Modal } from '../../components/layers/Modal';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import type { Reader } from '../../platform/cardReaders';
import { ReaderPicture } from './ReaderPicture';
import { LONGEST_READER_NAME, TooLongName } from './TooLongName';
import { useTPE } from './useTPE';

interface EditReaderModalProps {
  reader: Reader;
  dismiss: () => void;
}

/** Renames a reader of the salon, or takes it out of the salon. */
export function EditReaderModal({ reader, dismiss }: EditReaderModalProps) {
  const { deleteReader } = useTPE();
  const [isRenaming, setIsRenaming] = useState(false);
  return (
    <Modal titlePath="tpe/pages/connect/modal/edit/title" dismiss={dismiss} childrenStyle={styles.content}>
      <View style={styles.top}>
        <ReaderPicture isWifi height={72} />
        {isRenaming ? (
          <EditReaderName reader={reader} close={() => setIsRenaming(false)} />
        ) : (
          <View style={styles.side}>
            <Text numberOfLines={2} style={styles.name}>
              {reader.label}
            </Text>
            <View style={styles.actions}>
              <ButtonWithIcon
                icon={<Icon name="pencil" size={18} color={colors.grey900} />}
                localizedText="tpe/pages/connect/modal/edit/rename"
                onPress={() => setIsRenaming(true)}
              />
              <ButtonWithIcon
                icon={<Icon name="md-trash" size={18} color={colors.red600} />}
                localizedText="actions/delete"
                onPress={deleteReader}
              />
            </View>
          </View>
        )}
      </View>
      <Information text="readerId" value={reader.id} />
      <Information text="serialNumber" value={reader.serialNumber} />
      <Information text="type" value={reader.deviceType} />
    </Modal>
  );
}

function EditReaderName({ reader, close }: { reader: Reader; close: () => void }) {
  const { editReaderSubmit } = useTPE();
  const [name, setName] = useState(reader.label ?? '');
  const submit = () => {
    close();
    editReaderSubmit(name.trim());
  };
  return (
    <View style={styles.side}>
      <TextInput autoFocus maxLength={LONGEST_READER_NAME} value={name} onChangeText={setName} />
      <TooLongName name={name} />
      <Button text="actions/validate" disabled={!name.trim()} onPress={submit} />
    </View>
  );
}

const Information = ({ text, value }: { text: string; value: string | undefined }) => (
  <View style={styles.row}>
    <LocalizedText path={`tpe/pages/connect/modal/edit/${text}`} style={styles.label} />
    <Text style={styles.value}>{value}</Text>
  </View>
);

const styles = StyleSheet.create({
  content: { padding: 24, gap: 12 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 24, marginBottom: 12 },
  side: { flex: 1, gap: 12 },
  name: { color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.bold },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  label: { color: colors.grey800, fontSize: 14 },
  value: { color: colors.grey900, fontSize: 14, fontWeight: UI.fontWeights.semiBold },
});
