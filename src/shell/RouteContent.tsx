import { Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { WithAccessCode } from '../auth/WithAccessCode';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import type { CurrentRoute } from './routes/currentRoute';

interface RouteContentProps {
  currentRoute?: CurrentRoute;
  onRouteChanged: (setIndex: number, childIndex: number) => void;
}

/** The screen of an entry, inside its header of periods when it has one. */
export function RouteContent({ currentRoute, onRouteChanged }: RouteContentProps) {
  const { component: Screen, manager: Manager, props } = currentRoute ?? {};
  if (!currentRoute || !Screen) return null;
  return (
    <View role="main" style={styles.content}>
      <WithAccessCode route={currentRoute.skipCheckAccess ? undefined : currentRoute.value}>
        <Suspense fallback={<ActivityIndicator />}>
          {Manager ? (
            <Manager currentRoute={currentRoute}>
              <Screen {...props} onRouteChanged={onRouteChanged} />
            </Manager>
          ) : (
            <Screen {...props} currentRoute={currentRoute} onRouteChanged={onRouteChanged} />
          )}
        </Suspense>
      </WithAccessCode>
    </View>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
