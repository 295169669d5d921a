import { type MouseEvent, type ReactNode, useEffect, useLayoutEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { holdFocus, isTextField } from '../../platform/focus';
import { noOutline } from '../inputs/fieldStyles';

export interface LayerProps {
  /** One of the theme's `UI.layers`. */
  layer: number;
  /** Called by the Escape key. */
  onDismiss?: () => void;
  /** Called by a touch that nothing inside takes. */
  onPressOutside?: () => void;
  /** It floats beside a control, such as a search that opens its results. */
  isFloating?: boolean;
  role?: 'dialog' | 'alertdialog';
  'aria-label'?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** Covers its parent, keeps touches from what lies beneath, and holds the keyboard's focus while it is shown. */
export function Layer({ layer, onDismiss, onPressOutside, isFloating, style, children, ...names }: LayerProps) {
  const view = useRef<View>(null);
  const dismiss = useRef(onDismiss);
  useLayoutEffect(() => {
    dismiss.current = onDismiss;
  });
  useEffect(() => {
    const element: unknown = view.current;
    if (element instanceof HTMLElement) {
      return holdFocus({
        element,
        height: layer,
        isFloating,
        get onEscape() {
          return dismiss.current;
        },
      });
    }
  }, [layer, isFloating]);
  const pressed = useRef<EventTarget>(null);
  const touches = {
    onMouseDown: ({ target }: MouseEvent) => {
      pressed.current = target;
    },
    onClick: (event: MouseEvent) => {
      event.stopPropagation();
      // Text that is selected by dragging out of a panel ends in a click on what lies around it.
      const isDragged = pressed.current !== null && pressed.current !== event.target;
      pressed.current = null;
      if (!isDragged && !isTextField(event.target)) onPressOutside?.();
    },
  };
  return (
    <View
      {...names}
      {...touches}
      aria-modal={names.role && true}
      ref={view}
      tabIndex={-1}
      style={[styles.layer, { zIndex: layer }, noOutline, style]}
    >
      {children}
    </View>
  );
}

/** Keeps the touches that nothing inside takes from closing the layer around it. */
export const heldTouches = { onClick: (event: MouseEvent) => event.stopPropagation() };

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
});
