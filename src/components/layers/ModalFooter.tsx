import { StyleSheet, View } from 'react-native';
import { Button } from '../buttons/Button';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface ModalFooterProps {
  submit?: () => void;
  submitButtonText?: string;
  disabled?: boolean;
  dismiss?: () => void;
  /** A cancel button is wanted; it is drawn when `dismiss` is given too. */
  cancelButton?: boolean;
  cancelButtonText?: string;
  testIDPrefix?: string;
  isFullWidth?: boolean;
}

export function ModalFooter({
  submit,
  disabled,
  dismiss,
  cancelButton,
  testIDPrefix,
  isFullWidth,
  ...texts
}: ModalFooterProps) {
  return (
    <View style={[styles.row, cancelButton ? styles.atRightEnd : styles.centered]}>
      {cancelButton && dismiss ? (
        <Button
          secondary
          text={texts.cancelButtonText}
          onPress={dismiss}
          style={[styles.button, styles.cancel]}
          textStyle={styles.cancelText}
        />
      ) : null}
      <View style={isFullWidth && styles.fullWidth}>
        <Button
          text={texts.submitButtonText}
          onPress={submit}
          disabled={disabled}
          testID={testIDPrefix && `${testIDPrefix}-submit-btn`}
          style={styles.button}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingVertical: 16,
    paddingHorizontal: 24,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.grey200,
  },
  atRightEnd: { justifyContent: 'flex-end' },
  centered: { justifyContent: 'center' },
  fullWidth: { flexGrow: 1 },
  button: { height: 44 },
  cancel: { borderWidth: UI.borderWidth, borderColor: colors.grey700, boxShadow: 'none' },
  cancelText: { color: colors.grey700 },
});
