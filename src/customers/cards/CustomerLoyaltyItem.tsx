import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ColorSquare } from '../../components/ColorSquare';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { Tag } from '../../components/tables/Tag';
import { currentDaySelector } from '../../core/clock';
import { formatPrice } from '../../helpers/prices';
import { customerLoyaltyIsValid } from '../../pos/loyalty';
import type { HeldCard } from './holdings';

/** One loyalty card. */
export function CustomerLoyaltyItem({ program, card, readOnly }: HeldCard & { readOnly: boolean }) {
  const today = useSelector(currentDaySelector);
  const isExpired = !customerLoyaltyIsValid(program, card, today);
  const { points = 0, amount = 0 } = card;
  return (
    <View style={styles.card}>
      <ColorSquare small color={program.color} />
      <Text style={!readOnly && styles.underlined}>{program.name}</Text>
      {program.type !== 'subscription' && <LocalizedText path="loyaltyPrograms/customer/points" args={{ points }} />}
      {program.type !== 'subscription' && amount !== 0 && (
        <LocalizedText path="loyaltyPrograms/customer/amount" args={{ amount: formatPrice(amount) }} />
      )}
      {isExpired && <Tag type="grey" localizedText="loyaltyPrograms/customer/expired" />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  underlined: { textDecorationLine: 'underline' },
});
