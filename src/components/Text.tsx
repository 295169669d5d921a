import { Text as PlatformText, StyleSheet, type TextProps } from 'react-native';
import { fonts } from './theme/fonts';

export type { TextProps };

/** The application's text: its font first, so that a caller's style may set another face. */
export function Text({ style, ...props }: TextProps) {
  return <PlatformText {...props} style={[styles.text, style]} />;
}

const styles = StyleSheet.create({ text: { fontFamily: fonts.OpenSans } });
