import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';

interface SidewaysProps {
  /** Below it, what stands here can't be read. */
  leastWidth: number;
  children: ReactNode;
}

/** Takes the whole width, and scrolls sideways where that is too little. */
export const Sideways = ({ leastWidth, children }: SidewaysProps) => (
  <ScrollView horizontal contentContainerStyle={{ flexDirection: 'column', width: '100%', minWidth: leastWidth }}>
    {children}
  </ScrollView>
);
