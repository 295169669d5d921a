import { StyleSheet } from 'react-native';

/** The widths that header and rows share. */
export const columns = StyleSheet.create({
  date: { width: 64 },
  rating: { width: 150 },
  client: { flex: 2 },
  comment: { flex: 3 },
  moderation: { width: 170 },
});
