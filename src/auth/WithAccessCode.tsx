import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { HeaderAction } from '../components/forms/HeaderAction';
import { ActivityIndicator } from '../components/indicators/ActivityIndicator';
import type { State } from '../core/store/state';
import { resetCurrentAccessCode } from './accessCodes/actions';
import { AccessCodeGate } from './accessCodes/pads';
import { accessCodesHaveArrived, isAllowedToUseRoute } from './accessCodes/selectors';

interface WithAccessCodeProps {
  /** The right that opens the screen; without one, no code ever guards it. */
  route?: string;
  /** Leaves a screen that lies above another one. */
  dismiss?: () => void;
  children: ReactNode;
}

/** Shows its children while the access code in use opens their route, else asks for one that does. */
export function WithAccessCode({ route, dismiss, children }: WithAccessCodeProps) {
  const isAllowed = useSelector((state: State) => isAllowedToUseRoute(state, route));
  const haveArrived = useSelector(accessCodesHaveArrived);
  if (isAllowed) return children;
  return haveArrived ? <ClosedRoute key={route} dismiss={dismiss} /> : <ActivityIndicator />;
}

function ClosedRoute({ dismiss }: Pick<WithAccessCodeProps, 'dismiss'>) {
  const dispatch = useDispatch();
  useEffect(() => {
    // Whoever comes to a closed door with a code that doesn't open it begins anew.
    dispatch(resetCurrentAccessCode());
  }, [dispatch]);
  return (
    <View style={styles.room}>
      {dismiss && <HeaderAction action={{ icon: 'md-arrow-back', onPress: dismiss }} wrapperStyle={styles.back} />}
      <AccessCodeGate />
    </View>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1 },
  back: { position: 'absolute', top: 20, right: 20, zIndex: 1 },
});
