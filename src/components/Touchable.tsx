import type { KeyboardEvent, ReactNode, Ref } from 'react';
import { Pressable, type PressableProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface TouchableProps extends Omit<PressableProps, 'style' | 'children' | 'hitSlop'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  /** Takes the touches around it too, so that a finger finds 44 points in each direction. */
  isSmall?: boolean;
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
export function Touchable({ role = 'button', style, children, isSmall, disabled, ref, ...props }: TouchableProps) {
  return (
    <Pressable
      {...props}
      {...(disabled || PRESSED_BY_SPACE.includes(role) ? undefined : pressBySpace)}
      role={role}
      ref={ref}
      disabled={disabled}
      style={({ pressed }) => [disabled && styles.disabled, style, pressed && styles.pressed]}
    >
      {isSmall && <View style={styles.reach} />}
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // A control that takes no press keeps it from what lies beneath all the same.
  disabled: { pointerEvents: 'auto', cursor: 'auto' },
  pressed: { opacity: 0.6 },
  reach: {
    position: 'absolute',
    top: '50%',
    left: '50%',
    width: '100%',
    height: '100%',
    minWidth: 44,
    minHeight: 44,
    transform: [{ translateX: '-50%' }, { translateY: '-50%' }],
  },
});
