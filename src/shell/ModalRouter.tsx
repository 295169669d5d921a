import { Suspense, useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { WithAccessCode } from '../auth/WithAccessCode';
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
          <Suspense fallback={<ActivityIndicator />}>
            <Screen key={route.name} {...route} {...route.props} dismiss={dismiss} />
          </Suspense>
        </WithAccessCode>
      </LayerBoundary>
    </View>
  );
}

const styles = StyleSheet.create({ layer: { zIndex: UI.layers.modalForm } });
