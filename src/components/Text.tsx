import { Text as PlatformText, StyleSheet, type TextProps } from 'react-native';
import { fonts } from './theme/fonts';

export type { TextProps };

/** A style for long words, above all German ones. Known to browsers only, and so not to the types of styles. */
export const HYPHENATED: object = { hyphens: 'auto' };

/** The application's text: its font first, so that a caller's style may set another face. */
export function Text({ style, ...props }: TextProps) {
  return <PlatformText {...props} style={[styles.text, style]} />;
}

const styles = StyleSheet.create({ text: { fontFamily: fonts.OpenSans } });
