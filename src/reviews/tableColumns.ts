import { StyleSheet } from 'react-native';

/** The widths that header and rows share: what finds no room stands below, in both alike. */
export const columns = StyleSheet.create({
  date: { width: 64 },
  rating: { width: 150 },
  client: { flex: 2, minWidth: 88 },
  comment: { flex: 3, minWidth: 132 },
  moderation: { width: 170 },
});
