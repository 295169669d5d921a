import { Suspense, useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { WithAccessCode } from '../auth/WithAccessCode';
import { Button } from '../components/buttons/Button';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import { LayerBoundary } from '../components/layers/LayerBoundary';
import { globalStyles, UI } from '../components/theme';
import type { AnyComponent } from '../core/globalUI/records';
import { closeModal } from '../core/modals';
import type { State } from '../core/store/state';
import { modalRoutes } from './modalRoutes';

const screens: Readonly<Record<string, AnyComponent | undefined>> = modalRoutes;

/** Shows the screen that was asked for by name above the main screen. */
export function ModalRouter() {
  const { dispatch, getState } = useStore<State>();
  const route = useSelector(({ globalUI }: State) => globalUI.currentRoute);
  // Whoever has waited for an answer may be gone by then: another screen that was opened meanwhile stays.
  const dismiss = useCallback(() => {
    if (getState().globalUI.currentRoute === route) dispatch(closeModal());
  }, [dispatch, getState, route]);
  const Screen = route && screens[route.name];
  if (!Screen) return null;
  return (
    <View style={[globalStyles.modal, styles.layer]}>
      <LayerBoundary key={route.name} dismiss={dismiss}>
        <WithAccessCode route={route.accessPath} dismiss={dismiss}>
          <Suspense fallback={<Coming dismiss={dismiss} />}>
            <Screen key={route.name} {...route} {...route.props} dismiss={dismiss} />
          </Suspense>
        </WithAccessCode>
      </LayerBoundary>
    </View>
  );
}

const LONG = 1000;

/** Without a connection a screen that was never open can take its time: nobody has to wait for it. */
function Coming({ dismiss }: { dismiss: () => void }) {
  const [takesLong, setTakesLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setTakesLong(true), LONG);
    return () => clearTimeout(timer);
  }, []);
  return (
    <>
      <ActivityIndicator />
      {takesLong && <Button text="actions/cancel" onPress={dismiss} style={styles.cancel} />}
    </>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: UI.layers.modalForm },
  cancel: { position: 'absolute', top: '62%', alignSelf: 'center' },
});
