import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ColorSquare } from '../../components/ColorSquare';
import { InputsRow } from '../../components/inputs/InputsRow';
import { Text } from '../../components/Text';
import { hasPOS } from '../../core/business/countryGates';
import { businessAllCures } from '../../vouchers/cures';
import type { Customer } from '../records';
import { usableCures } from './holdings';

export interface CustomerCuresProps {
  cures?: Customer['cures'];
  /** The visits that the sale at hand uses. */
  appliedCures?: readonly { readonly id: string; readonly usedCureQuantity: number }[];
}

/** The packages of visits that a customer holds, with the visits left. */
export function CustomerCures({ cures, appliedCures = [] }: CustomerCuresProps) {
  const models = useSelector(businessAllCures);
  const hasRegister = useSelector(hasPOS);
  const held = usableCures(cures, Date.now());
  if (!hasRegister || models.size === 0 || held.length === 0) return null;
  return (
    <InputsRow label="customer/label/cures">
      <View style={styles.cures}>
        {held.map(({ cureId, cure }) => {
          const model = models.get(cure.modelId ?? '');
          const used = appliedCures.find(({ id }) => id === cureId)?.usedCureQuantity ?? 0;
          return (
            <View key={cureId} style={styles.cure}>
              <ColorSquare small color={model?.color} />
              <Text>{model?.name}</Text>
              <Text>{`(${(cure.quantity ?? 0) - used})`}</Text>
            </View>
          );
        })}
      </View>
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  cures: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 8 },
  cure: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
