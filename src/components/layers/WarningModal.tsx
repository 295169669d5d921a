/*
 * Puts a `WarningMessage` into an overlay as an alert dialog. The title properties serve twice, as
 * the visible heading and as the dialog's accessible name. Submitting runs the caller's action and
 * then dismisses the card, while cancelling only dismisses it. The content scrolls, so a long
 * warning can still be read to its end on a low screen.
 */
import type { ComponentType, ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { InformationIcon } from '../indicators/InformationIcon';
import { LocalizedText } from '../LocalizedText';
import { WithRelooking } from '../relooking';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { OverlayCard } from './OverlayCard';
import { WarningMessage } from './WarningMessage';

export interface WarningModalProps {
  onSubmit: () => void;
  /** Comes from the layer that shows the card. */
  dismiss?: () => void;
  /**
   * Off unless asked for. It decides about the cancel button and about the overlay's `onDismiss`
   * together.
   */
  displayDismissBtn?: boolean;
  icon?: ComponentType;
  title?: string;
  localizedTitle?: string;
  localizedArgs?: Record<string, unknown>;
  /**
   * A translation path, not plain text; it stands above `children`.
   */
  bodyText?: string;
  bodyTextArgs?: Record<string, unknown>;
  submitButtonText?: string;
  cancelButtonText?: string;
  children?: ReactNode;
}

export function WarningModal({
  onSubmit,
  dismiss,
  displayDismissBtn = false,
  bodyText,
  children,
  ...props
}: WarningModalProps) {
  const { icon = InformationIcon, bodyTextArgs, ...card } = props;
  const translate = useTranslate();
  // When undefined, `WarningMessage` draws no cancel button and the overlay gets no handler, which
  // leaves submitting as the way out that this card offers.
  const cancel = displayDismissBtn ? () => dismiss?.() : undefined;
  return (
    <WithRelooking>
      <OverlayCard
        role="alertdialog"
        aria-label={card.localizedTitle ? translate(card.localizedTitle, card.localizedArgs) : card.title}
        layer={UI.layers.modalForm}
        onDismiss={cancel}
        overlayStyle={styles.overlay}
      >
        <ScrollView>
          <WarningMessage
            {...card}
            icon={icon}
            onSubmit={() => {
              // The action runs before the card goes. If it throws, `dismiss` isn't reached and
              // the card stays; work that it merely starts isn't waited for.
              onSubmit();
              dismiss?.();
            }}
            onDismiss={cancel}
            cancelButtonStyle={styles.cancel}
            cancelButtonStyleText={styles.cancelText}
          >
            {bodyText ? <LocalizedText path={bodyText} args={bodyTextArgs} style={styles.body} /> : null}
            {children}
          </WarningMessage>
        </ScrollView>
      </OverlayCard>
    </WithRelooking>
  );
}

/**
 * The overlay places the card at the top instead of the middle, with 30 kept free above and below.
 */
const styles = StyleSheet.create({
  overlay: { justifyContent: 'flex-start', paddingVertical: 30 },
  body: { marginBottom: 12, color: colors.grey800, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  cancel: { borderWidth: UI.borderWidth, borderColor: colors.grey900, boxShadow: 'none' },
  cancelText: { color: colors.grey900 },
});
