import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Keyboard, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { BVImmersive } from '../../platform/BVImmersive';
import { watchHiddenByKeyboard } from '../../platform/keyboard';
import { Layer } from '../layers/Layer';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

export interface FormHandle {
  scrollToTop(): void;
}

export interface FormFrameProps {
  header?: ReactNode;
  footer?: ReactNode;
  noScroll?: boolean;
  bodyStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
  ref?: Ref<FormHandle>;
}

/** The full screen of a form: a scrolling body that makes way for the keyboard, under a header and over a footer. */
export function FormFrame({ header, footer, noScroll, bodyStyle, children, ref }: FormFrameProps) {
  const body = useRef<ScrollView>(null);
  const [hidden, setHidden] = useState(0);
  useImperativeHandle(ref, () => ({ scrollToTop: () => body.current?.scrollTo({ y: 0, animated: true }) }), []);
  useEffect(() => (noScroll ? undefined : watchHiddenByKeyboard(setHidden)), [noScroll]);
  useEffect(
    () => () => {
      Keyboard.dismiss();
      BVImmersive.goImmersive();
    },
    [],
  );
  return (
    <Layer layer={UI.layers.modalForm} role="dialog" style={styles.form}>
      {noScroll ? (
        <View style={styles.body}>{children}</View>
      ) : (
        <ScrollView
          ref={body}
          keyboardShouldPersistTaps="handled"
          style={[styles.body, { top: -hidden }]}
          contentContainerStyle={bodyStyle}
        >
          {children}
        </ScrollView>
      )}
      {header}
      {footer}
    </Layer>
  );
}

const styles = StyleSheet.create({
  form: { backgroundColor: colors.grey000 },
  body: { flex: 1 },
});
