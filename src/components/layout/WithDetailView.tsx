import { cloneElement, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { ModalScreens } from '../../core/modalScreens';
import { openModal } from '../../core/modals';

interface ShowsDetail {
  /** Opens the receipt screen with these properties. */
  showDetail?: (props: ModalScreens['POSReceipt']) => void;
}

/** Gives the list inside a way to open the detail of a receipt. */
export function WithDetailView({ children }: { children: ReactElement<ShowsDetail> }) {
  const dispatch = useDispatch();
  const showDetail = (props: ModalScreens['POSReceipt']) => {
    dispatch(openModal('POSReceipt', props));
  };
  return (
    <View style={styles.row}>
      <View style={styles.list}>{cloneElement(children, { showDetail })}</View>
    </View>
  );
}

const styles = StyleSheet.create({ row: { flex: 1, flexDirection: 'row' }, list: { flex: 1 } });
