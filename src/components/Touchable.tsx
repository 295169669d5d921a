import type { KeyboardEvent, ReactNode, Ref } from 'react';
import { Pressable, type PressableProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export interface TouchableProps extends Omit<PressableProps, 'style' | 'children' | 'hitSlop'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  /** How far around it, in points, a small control still takes touches: at least 44 points in all are asked for. */
  reach?: number;
  ref?: Ref<View>;
}

/** The roles whose space bar the platform already takes for a press. */
const PRESSED_BY_SPACE: readonly unknown[] = ['button', 'checkbox', 'radio', 'switch', 'tab'];

const pressBySpace = {
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    if (event.key !== ' ' || event.target !== event.currentTarget) return;
    event.preventDefault();
    event.currentTarget.click();
  },
};

/** Whatever can be pressed: it fades while it is held down, and answers to touch, mouse and keyboard. */
export function Touchable({ role = 'button', style, children, reach = 0, disabled, ref, ...props }: TouchableProps) {
  return (
    <Pressable
      {...props}
      {...(disabled || PRESSED_BY_SPACE.includes(role) ? undefined : pressBySpace)}
      role={role}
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
