/*
 * Draws a thin grey line across its parent; `css` is applied after `style` and wins where both set
 * something.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors } from '../theme/colors';

export const Hr = ({ style, css }: { style?: StyleProp<ViewStyle>; css?: StyleProp<ViewStyle> }) => (
  <View style={[styles.line, style, css]} />
);

const styles = StyleSheet.create({ line: { height: 1, alignSelf: 'stretch', backgroundColor: colors.grey200 } });
