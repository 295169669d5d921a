import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Path, Svg } from '../platform/drawing';

export interface GlyphProps {
  path: string;
  color: string;
  size: number;
  viewBox?: string;
  style?: StyleProp<ViewStyle>;
}

/** A picture of one colour. It says nothing to a screen reader: the control around it carries the name. */
export function Glyph({ path, color, size, viewBox = '0 0 24 24', style }: GlyphProps) {
  return (
    <View aria-hidden style={[styles.glyph, style]}>
      <Svg width={size} height={size} viewBox={viewBox} style={styles.drawing}>
        <Path d={path} fill={color} fillRule="evenodd" />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ glyph: { flexShrink: 0 }, drawing: { flexShrink: 0 } });
