import { type ReactNode, useEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { followArrowKeys } from '../../platform/arrowKeys';
import { holdFocus } from '../../platform/focus';
import { UI } from '../theme';

interface OpenListProps {
  /** Closes a list that is drawn in place. One in the dropdown layer leaves that to the layer. */
  dismiss?: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The contents of a list that has opened: they take the focus, which arrow keys move. */
export function OpenList({ dismiss, style, children }: OpenListProps) {
  const view = useRef<View>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the list opens
  useEffect(() => {
    const element: unknown = view.current;
    if (!(element instanceof HTMLElement)) return;
    const release = dismiss && holdFocus({ element, height: UI.layers.dropdown, onEscape: dismiss });
    const leave = followArrowKeys(element);
    return () => {
      leave();
      release?.();
    };
  }, []);
  return (
    <View ref={view} tabIndex={-1} style={style}>
      {children}
    </View>
  );
}
