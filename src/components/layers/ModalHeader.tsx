import { StyleSheet, View } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Icon } from '../Icon';
import { innerOutline } from '../inputs/fieldStyles';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface ModalHeaderProps {
  titlePath?: string;
  titleArgs?: Record<string, unknown>;
  dismiss?: () => void;
}

export function ModalHeader({ titlePath, titleArgs, dismiss }: ModalHeaderProps) {
  const closeLabel = useTranslate()('common/close');
  return (
    <View style={styles.band}>
      <LocalizedText path={titlePath} args={titleArgs} role="heading" style={styles.title} />
      <Touchable
        testID="close-modal-btn"
        aria-label={closeLabel}
        onPress={() => dismiss?.()}
        style={[styles.close, innerOutline]}
      >
        <Icon name="md-close" size={22} color={UI.grey} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 60,
    paddingLeft: 24,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.borderGrey,
  },
  title: { flex: 1, color: UI.grey, fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.bold },
  close: { width: 60, height: 60, alignItems: 'center', justifyContent: 'center', alignSelf: 'flex-start' },
});
