import { StyleSheet, View } from 'react-native';
import { Checkbox } from '../../components/Checkbox';
import { InputsRow } from '../../components/inputs/InputsRow';
import type { ProductType } from './records';

const TYPES: readonly ProductType[] = ['technical', 'resale', 'mixed'];

interface ProductTypeChoiceProps {
  type: ProductType;
  setType: (type: ProductType) => void;
}

/** Whether products are used in the salon, sold, or both. */
export const ProductTypeChoice = ({ type, setType }: ProductTypeChoiceProps) => (
  <InputsRow label="products/set/labels/setType/type">
    <View role="radiogroup" style={styles.row}>
      {TYPES.map((choice) => (
        <Checkbox
          key={choice}
          radio
          checked={type === choice}
          localizedLabel={`products/set/labels/setType/${choice}`}
          onPress={() => setType(choice)}
          style={styles.choice}
        />
      ))}
    </View>
  </InputsRow>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
  choice: { paddingLeft: 0 },
});
