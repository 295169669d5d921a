import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { UI } from '../theme/ui';
import { ActivityIndicator } from './ActivityIndicator';

interface DelaySpinnerProps {
  /** Anything that stands for what is being loaded; empty when nothing is. */
  checksum: unknown;
  /** Milliseconds. */
  delay: number;
}

/** A spinner for what takes longer than `delay`: quick loads show none, and each new one waits anew. */
export function DelaySpinner({ checksum, delay }: DelaySpinnerProps) {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    if (!checksum) return;
    const timer = setTimeout(() => setIsLate(true), delay);
    return () => {
      clearTimeout(timer);
      setIsLate(false);
    };
  }, [checksum, delay]);
  if (!isLate || !checksum) return null;
  return (
    <View style={styles.band}>
      <ActivityIndicator color={UI.grey} />
    </View>
  );
}

const styles = StyleSheet.create({ band: { height: 100 } });
