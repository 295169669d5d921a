/*
 * Shows a form as a dialog layer and keeps its body clear of the keyboard. The keyboard watcher
 * stores how much is hidden, and that number shifts the scroll view up. When the form goes, the
 * keyboard is closed and goImmersive is called.
 */
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Keyboard, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { BVImmersive } from '../../platform/BVImmersive';
import { watchHiddenByKeyboard } from '../../platform/keyboard';
import { innerOutline } from '../inputs/fieldStyles';
import { Layer } from '../layers/Layer';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

export interface FormHandle {
  scrollToTop(): void;
}

interface FormFrameProps {
  /** Names the form to a screen reader. */
  title?: string;
  titleArgs?: Record<string, unknown>;
  header?: ReactNode;
  footer?: ReactNode;
  /**
   * The body is then a plain view: bodyStyle is not applied and the keyboard does not move it.
   */
  noScroll?: boolean;
  bodyStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
  ref?: Ref<FormHandle>;
}

/** The full screen of a form: a scrolling body that makes way for the keyboard, under a header and over a footer. */
export function FormFrame({ title, titleArgs, header, footer, noScroll, bodyStyle, children, ref }: FormFrameProps) {
  const translate = useTranslate();
  const body = useRef<ScrollView>(null);
  const [hidden, setHidden] = useState(0);
  // With noScroll there is no scroll view behind the ref, so scrollToTop does nothing.
  useImperativeHandle(ref, () => ({ scrollToTop: () => body.current?.scrollTo({ y: 0, animated: true }) }), []);
  // What the watcher returns becomes the effect's cleanup, run when noScroll changes or the form
  // goes.
  useEffect(() => (noScroll ? undefined : watchHiddenByKeyboard(setHidden)), [noScroll]);
  useEffect(
    () => () => {
      // With an empty dependency list, this cleanup runs when the form is unmounted, not between
      // renders.
      Keyboard.dismiss();
      BVImmersive.goImmersive();
    },
    [],
  );
  return (
    <Layer
      layer={UI.layers.modalForm}
      role="dialog"
      aria-label={title && translate(title, titleArgs)}
      style={styles.form}
    >
      {header}
      {noScroll ? (
        <View style={styles.body}>{children}</View>
      ) : (
        <ScrollView
          ref={body}
          keyboardShouldPersistTaps="handled"
          style={[styles.body, { top: -hidden }, innerOutline]}
          contentContainerStyle={bodyStyle}
        >
          {children}
        </ScrollView>
      )}
      {footer}
    </Layer>
  );
}

const styles = StyleSheet.create({
  form: { backgroundColor: colors.grey000 },
  body: { flex: 1 },
});
