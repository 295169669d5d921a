import { StyleSheet, View } from 'react-native';
import { Text } from '../components/Text';
import { Touchable } from '../components/Touchable';
import { colors, UI } from '../components/theme';
import { AMOUNT_DISCOUNT_TYPE, PERCENT_DISCOUNT_TYPE, type DiscountType as Type } from '../core/vocabulary';

interface DiscountTypeProps {
  type?: Type | null;
  setType: (type: Type) => void;
}

const TYPES = [
  [PERCENT_DISCOUNT_TYPE, '%'],
  [AMOUNT_DISCOUNT_TYPE, '€'],
] as const;

/** A discount counts in percent or in euros. */
export const DiscountType = ({ type, setType }: DiscountTypeProps) => (
  <View role="radiogroup" style={styles.row}>
    {TYPES.map(([each, sign]) => {
      const isChosen = type === each;
      return (
        <Touchable
          key={each}
          role="radio"
          aria-checked={isChosen}
          onPress={() => setType(each)}
          style={[styles.cell, isChosen && styles.chosen]}
        >
          <Text style={[styles.sign, isChosen && styles.chosenSign]}>{sign}</Text>
        </Touchable>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderRadius: 5, overflow: 'hidden' },
  cell: { width: 62, height: 62, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.white },
  chosen: { backgroundColor: colors.green500 },
  sign: { color: UI.grey },
  chosenSign: { color: colors.white, fontWeight: UI.fontWeights.bold },
});
