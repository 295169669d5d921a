import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { InputsRow } from '../../components/inputs/InputsRow';

interface SaleRowProps {
  label?: string;
  /** Quantity and price: at the right end, or below where there is no room. */
  amounts?: ReactNode;
  children?: ReactNode;
}

/** A row of the sale at hand. */
export const SaleRow = ({ label, amounts, children }: SaleRowProps) => (
  <InputsRow label={label} inputsStyle={styles.filling}>
    <View style={styles.row}>
      {children}
      {amounts && <View style={styles.amounts}>{amounts}</View>}
    </View>
  </InputsRow>
);

const styles = StyleSheet.create({
  filling: { flex: 1, marginRight: 0 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 16, rowGap: 8 },
  amounts: { flexDirection: 'row', alignItems: 'center', gap: 12, marginLeft: 'auto' },
});
