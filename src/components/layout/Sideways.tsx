import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useHiddenEnds } from './useHiddenEnds';

interface SidewaysProps {
  /** Below it, what stands here can't be read. Without one, it is as wide as it likes. */
  leastWidth?: number;
  children: ReactNode;
}

/** Takes the whole width, scrolls sideways where that is too little, and shows by a shadow that it goes on. */
export function Sideways({ leastWidth, children }: SidewaysProps) {
  const { right, scrolling } = useHiddenEnds();
  return (
    <View style={styles.frame}>
      <ScrollView
        {...scrolling}
        contentContainerStyle={leastWidth !== undefined && [styles.content, { minWidth: leastWidth }]}
      >
        {children}
      </ScrollView>
      {right && <View pointerEvents="none" style={[styles.shadow, fading]} />}
    </View>
  );
}

/** Known to browsers only, and so not to the types of styles. */
const fading: object = { backgroundImage: 'linear-gradient(to left, rgba(0, 0, 0, 0.16), transparent)' };

const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  content: { flexDirection: 'column', width: '100%' },
  shadow: { position: 'absolute', top: 0, right: 0, bottom: 0, width: 16 },
});
