import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { WithRelooking } from '../relooking';
import { UI } from '../theme/ui';
import { ModalFooter } from './ModalFooter';
import { ModalHeader } from './ModalHeader';
import { OverlayCard } from './OverlayCard';

interface ModalProps {
  titlePath?: string;
  titleArgs?: Record<string, unknown>;
  dismiss?: () => void;
  /** Draws the footer, whose button calls it. */
  submit?: () => void;
  submitButtonText?: string;
  /** Anything that counts as true disables the submit button. */
  error?: unknown;
  /** The footer has a cancel button too. */
  cancel?: boolean;
  cancelButtonText?: string;
  testIDPrefix?: string;
  isFullWidth?: boolean;
  style?: StyleProp<ViewStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
  childrenStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function Modal({
  titlePath,
  titleArgs,
  dismiss,
  submit,
  error,
  cancel = false,
  children,
  ...props
}: ModalProps) {
  const translate = useTranslate();
  return (
    <WithRelooking>
      <OverlayCard
        layer={UI.layers.modalForm}
        onDismiss={dismiss}
        aria-label={titlePath && translate(titlePath, titleArgs)}
        overlayStyle={[styles.overlay, props.wrapperStyle]}
        style={[styles.card, props.style]}
      >
        <ModalHeader titlePath={titlePath} titleArgs={titleArgs} dismiss={dismiss} />
        <ScrollView style={styles.content} contentContainerStyle={props.childrenStyle}>
          {children}
        </ScrollView>
        {submit ? (
          <ModalFooter
            submit={submit}
            submitButtonText={props.submitButtonText}
            disabled={Boolean(error)}
            dismiss={dismiss}
            cancelButton={cancel}
            cancelButtonText={props.cancelButtonText}
            testIDPrefix={props.testIDPrefix}
            isFullWidth={props.isFullWidth}
          />
        ) : null}
      </OverlayCard>
    </WithRelooking>
  );
}

/**
 * Of the layer, which a keyboard on the screen leaves as high as it is. The sum is known to browsers only, and so not to
 * the types of styles.
 */
const CARD: object = { maxHeight: 'calc(100% - 140px)' };

const styles = StyleSheet.create({
  overlay: { justifyContent: 'flex-start', paddingVertical: 30 },
  card: { ...CARD },
  content: { flexGrow: 0 },
});
