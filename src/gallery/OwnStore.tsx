/*
 * Wraps a story in a Redux store that holds just the globalUI and toasts slices, filled by the
 * given actions before the children first render.
 */
import { combineReducers, legacy_createStore } from '@reduxjs/toolkit';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Provider } from 'react-redux';
import { globalUI } from '../core/globalUI/state';
import type { Action } from '../core/store/action';
import { toasts } from '../core/toasts/state';

/** Shows layers inside a story, with a store of their own, so that they never touch the application's. */
export function OwnStore({ actions = [], children }: { actions?: readonly Action[]; children: ReactNode }) {
  // The initialiser runs for the first render only, so later changes of `actions` have no effect
  // until the component is mounted anew.
  const [store] = useState(() => {
    const created = legacy_createStore(combineReducers({ globalUI, toasts }));
    // Dispatched in the given order, each as a plain copy.
    for (const action of actions) created.dispatch({ ...action });
    return created;
  });
  return (
    <Provider store={store}>
      <View style={styles.stage}>{children}</View>
    </Provider>
  );
}

const styles = StyleSheet.create({ stage: { flex: 1, alignSelf: 'stretch', minHeight: 480, overflow: 'hidden' } });
