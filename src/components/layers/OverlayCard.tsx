import { createContext, type ReactNode, useContext } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors } from '../theme/colors';
import { heldTouches, Layer, type LayerProps } from './Layer';
import { shadows } from './shadows';

interface OverlayCardProps extends Omit<LayerProps, 'isFloating'> {
  /** Of the card. */
  style?: StyleProp<ViewStyle>;
  overlayStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** What a dropdown does about touches beside a card that fills it. */
export const PressBesideCard = createContext<(() => void) | undefined>(undefined);

/** The dimmed screen with a white card in its middle. */
export function OverlayCard({ style, overlayStyle, children, ...layer }: OverlayCardProps) {
  const pressBeside = useContext(PressBesideCard);
  return (
    <Layer role="dialog" onPressOutside={pressBeside} {...layer} style={[styles.overlay, overlayStyle]}>
      <View {...heldTouches} style={[styles.card, shadows.panel, style]}>
        {children}
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center', backgroundColor: colors.overlay },
  card: { maxWidth: '100%', flexShrink: 1, backgroundColor: colors.white, borderRadius: 8, overflow: 'hidden' },
});
