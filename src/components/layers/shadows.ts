import { StyleSheet } from 'react-native';

/** How far surfaces seem to stand above the one beneath. */
export const shadows = StyleSheet.create({
  button: { boxShadow: '0 1px 3px rgba(52, 66, 62, 0.24)' },
  panel: { boxShadow: '0 4px 16px rgba(52, 66, 62, 0.18), 0 1px 4px rgba(52, 66, 62, 0.12)' },
});
