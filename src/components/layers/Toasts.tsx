/*
 * Draws a card for each toast in the store, keyed by id, so that a card keeps its timers and its
 * fade when another one leaves.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ToastsSelectors } from '../../core/toasts/state';
import { UI } from '../theme/ui';
import { Toast } from './Toast';

/** The notices on screen, the oldest on top. */
export function Toasts() {
  const toasts = useSelector(ToastsSelectors.toasts);
  return (
    <View aria-live="polite" style={styles.column}>
      {toasts.map((toast) => (
        <Toast key={toast.id} {...toast} />
      ))}
    </View>
  );
}

/**
 * With `box-none` the column itself takes no presses, so what lies beneath its gaps can still be
 * used.
 */
const styles = StyleSheet.create({
  column: {
    position: 'absolute',
    top: 10,
    right: 10,
    width: 436,
    maxWidth: '100%',
    gap: 12,
    zIndex: UI.layers.noInternet,
    pointerEvents: 'box-none',
  },
});
