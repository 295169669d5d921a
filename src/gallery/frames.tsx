/*
 * Layouts that a group can put around its stories, one centred and one scrolling with padding.
 */
import type { ReactElement } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

/**
 * `children` is optional since StoryPreview passes it to createElement as a separate argument,
 * with null props.
 */
export const CenteredFrame = ({ children }: { children?: ReactElement }) =>
  children ? <View style={styles.centered}>{children}</View> : null;

export const PaddedScrollFrame = ({ children }: { children?: ReactElement }) =>
  children ? <ScrollView contentContainerStyle={styles.padded}>{children}</ScrollView> : null;

const styles = StyleSheet.create({
  centered: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  padded: { padding: 24 },
});
