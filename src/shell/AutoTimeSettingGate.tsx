import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CenteredNotice } from '../components/CenteredNotice';
import type { State } from '../core/store/state';

/** Hides the application while the clock of the device is set by hand: receipts carry its time. */
export function AutoTimeSettingGate({ children }: { children: ReactNode }) {
  const isAuto = useSelector(({ globalUI }: State) => globalUI.timeSettingIsAuto);
  return (
    <View style={styles.wrapper}>
      {isAuto ? children : <CenteredNotice title="ui/autoTimeError" subtitle="ui/autoTimeErrorSubtitle" />}
    </View>
  );
}

const styles = StyleSheet.create({ wrapper: { flex: 1 } });
