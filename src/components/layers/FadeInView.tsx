import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { animate } from '../../platform/motion';

interface FadeInViewProps {
  /** Milliseconds; later changes start nothing. */
  duration: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function FadeInView({ duration, style, children }: FadeInViewProps) {
  const view = useRef<View>(null);
  const firstDuration = useRef(duration);
  useLayoutEffect(() => {
    animate(view.current, [{ opacity: 0 }, { opacity: 1 }], firstDuration.current);
  }, []);
  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
