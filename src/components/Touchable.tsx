import type { KeyboardEvent, ReactNode, Ref } from 'react';
import { Pressable, type PressableProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children' | 'hitSlop'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  /** How far around it, in points, a small control still takes touches: at least 44 points in all are asked for. */
  reach?: number;
  ref?: Ref<View>;
}

/** Browsers press only buttons with the space bar; check boxes, tabs and choices are pressed with it too. */
const pressBySpace = (event: KeyboardEvent<HTMLElement>) => {
  if (event.key !== ' ' || event.target !== event.currentTarget || event.currentTarget.tagName === 'BUTTON') return;
  event.preventDefault();
  event.currentTarget.click();
};

/** Whatever can be pressed: it fades while it is held down, and answers to touch, mouse and keyboard. */
export function Touchable({ style, children, reach = 0, disabled, ref, ...props }: TouchableProps) {
  const keys = disabled ? {} : { onKeyDown: pressBySpace };
  return (
    <Pressable
      role="button"
      {...props}
      {...keys}
      ref={ref}
      disabled={disabled}
      style={({ pressed }) => [disabled && styles.disabled, style, pressed && styles.pressed]}
    >
      {reach > 0 && <View style={[styles.reach, { top: -reach, right: -reach, bottom: -reach, left: -reach }]} />}
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // A control that takes no press keeps it from what lies beneath all the same.
  disabled: { pointerEvents: 'auto', cursor: 'auto' },
  pressed: { opacity: 0.6 },
  reach: { position: 'absolute' },
});
