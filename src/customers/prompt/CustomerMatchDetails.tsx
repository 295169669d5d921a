import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ColorSquare } from '../../components/ColorSquare';
import { Text } from '../../components/Text';
import { hasPOS } from '../../core/business/countryGates';
import { currentDaySelector } from '../../core/clock';
import { businessCures } from '../../vouchers/cures';
import { businessLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import { usableCures, validCards } from '../cards/holdings';
import type { Customer } from '../records';

/** The marks behind a found customer: an address, valid cards, packages with visits left. */
export function CustomerMatchDetails({ match }: { match: Customer }) {
  const programs = useSelector(businessLoyaltyPrograms);
  const models = useSelector(businessCures);
  const today = useSelector(currentDaySelector);
  const hasRegister = useSelector(hasPOS);
  const marks = hasRegister
    ? [
        ...validCards(match.loyalty ?? {}, programs, today).map(({ programId, program }) => [programId, program.color]),
        ...usableCures(match.cures, Date.now()).flatMap(({ cureId, cure }) => {
          const model = models.get(cure.modelId ?? '');
          return model ? [[cureId, model.color]] : [];
        }),
      ]
    : [];
  if (!match.email && marks.length === 0) return null;
  return (
    <View style={styles.marks}>
      {match.email ? <Text>@</Text> : null}
      {marks.map(([id, color]) => (
        <ColorSquare key={id} small color={color} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  marks: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
