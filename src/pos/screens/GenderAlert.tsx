import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { LocalizedText } from '../../components/LocalizedText';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { userHasSetGenderForPassingCustomer } from '../sale/actions';

const GENDERS = ['female', 'male', 'child'] as const;

/** Asks whom a sale without a customer's name was for. It closes when the sale goes on or waits again. */
export function GenderAlert({ dismiss }: { dismiss: () => void }) {
  const dispatch = useDispatch();
  return (
    <OverlayCard layer={UI.layers.prompt} onDismiss={dismiss} style={styles.card}>
      <LocalizedText path="customer/label/gender/customerGenderForPassingByCustomer" style={styles.title} />
      <View style={styles.answers}>
        {GENDERS.map((gender) => (
          <Button
            key={gender}
            text={`customer/label/gender/${gender}`}
            onPress={() => dispatch(userHasSetGenderForPassingCustomer({ gender }))}
          />
        ))}
      </View>
      <Button secondary text="actions/cancel" onPress={dismiss} />
    </OverlayCard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 24, gap: 20 },
  title: { fontSize: 16, textAlign: 'center', color: colors.black },
  answers: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
});
