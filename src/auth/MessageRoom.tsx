import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Holds what a form of the sign-in card has to say. It keeps its room while that is nothing, so that no field jumps. */
export const MessageRoom = ({ children }: { children: ReactNode }) => <View style={styles.room}>{children}</View>;

const styles = StyleSheet.create({ room: { minHeight: 62, marginBottom: 20, justifyContent: 'flex-end' } });
