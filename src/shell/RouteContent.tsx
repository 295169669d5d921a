import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { WithAccessCode } from '../auth/WithAccessCode';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import { LayerBoundary } from '../components/layers/LayerBoundary';
import { WithRelooking } from '../components/relooking';
import type { AnyComponent } from '../core/globalUI/records';
import type { CurrentRoute } from './routes/currentRoute';
import { routeManagers, routeScreens } from './routes/routeScreens';

interface RouteContentProps {
  currentRoute?: CurrentRoute;
  onRouteChanged: (setIndex: number, childIndex: number) => void;
}

const managers: Readonly<Record<string, AnyComponent>> = routeManagers;
const managerOf = (name?: string) => (name ? managers[name] : undefined);

/** The screen of an entry, inside its header of periods when it has one. */
export function RouteContent({ currentRoute, onRouteChanged }: RouteContentProps) {
  if (!currentRoute?.screen) return null;
  const { screen, manager, props, withRelooking = false } = currentRoute;
  const Screen: AnyComponent = routeScreens[screen];
  const Manager = managerOf(manager);
  return (
    <View role="main" style={styles.content}>
      <WithAccessCode route={currentRoute.skipCheckAccess ? undefined : currentRoute.value}>
        <WithRelooking enabled={withRelooking}>
          <LayerBoundary key={screen}>
            <Suspense fallback={<ActivityIndicator />}>
              {Manager ? (
                <Manager currentRoute={currentRoute}>
                  <Screen {...props} onRouteChanged={onRouteChanged} />
                </Manager>
              ) : (
                <Screen {...props} currentRoute={currentRoute} onRouteChanged={onRouteChanged} />
              )}
            </Suspense>
          </LayerBoundary>
        </WithRelooking>
      </WithAccessCode>
    </View>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
