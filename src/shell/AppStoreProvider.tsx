/*
 * Puts the store around the whole application, with SettingsGate between it and AppRoot, and
 * connects device events to it while mounted.
 */
import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { AppRoot } from './AppRoot';
import { followDevice } from './deviceEvents';
import { SettingsGate } from './SettingsGate';
import { store } from './store';

declare global {
  /** The store, for code that runs outside screens and tasks. */
  var brivaneReduxStore: typeof store;
}

globalThis.brivaneReduxStore = store;

export function AppStoreProvider() {
  // What followDevice returns serves as the cleanup on unmount.
  useEffect(() => followDevice(store.dispatch), []);
  return (
    <Provider store={store}>
      <SettingsGate>
        <AppRoot />
      </SettingsGate>
    </Provider>
  );
}
