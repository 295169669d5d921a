import { StyleSheet } from 'react-native';
import { InputsRow } from '../../components/inputs/InputsRow';
import { PriceInput } from '../../components/inputs/PriceInput';
import { LocalizedText } from '../../components/LocalizedText';
import { colors, UI } from '../../components/theme';

interface SalePriceProps {
  label: string;
  /** In cents; null as long as there is none. */
  price: number | null;
  setPrice: (price: number | null) => void;
  disabled?: boolean;
}

/** The row of what customers pay. Nothing costs 0 €. */
export const SalePrice = ({ label, price, setPrice, disabled }: SalePriceProps) => (
  <InputsRow label={label}>
    <PriceInput
      skipInitialZero
      nullify
      noNegativeValue
      disabled={disabled}
      value={price}
      setValue={(typed) => setPrice(typed || null)}
    />
    <LocalizedText path="punctuation/euroSign" style={styles.euro} />
  </InputsRow>
);

const styles = StyleSheet.create({ euro: { fontWeight: UI.fontWeights.bold, color: colors.grey900 } });
