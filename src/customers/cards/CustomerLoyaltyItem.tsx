import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ColorSquare } from '../../components/ColorSquare';
import { LocalizedText } from '../../components/LocalizedText';
import { Text } from '../../components/Text';
import { Tag } from '../../components/tables/Tag';
import { currentDaySelector } from '../../core/clock';
import type { State } from '../../core/store/state';
import { formatPrice } from '../../helpers/prices';
import { customerLoyaltyIsValid } from '../../vouchers/loyalty';
import type { HeldCard } from './holdings';

/** What the sale at hand adds to a card of its customer. */
export interface CardGain {
  readonly points?: number | null;
  readonly amount?: number;
}

/** Makes the selector for one card. */
export type GainOf = (programId: string) => (state: State) => CardGain;

const NO_GAIN: CardGain = {};
const noGain: GainOf = () => () => NO_GAIN;

interface CustomerLoyaltyItemProps extends HeldCard {
  readOnly: boolean;
  gainOf?: GainOf;
}

/** One loyalty card. */
export function CustomerLoyaltyItem({ programId, program, card, readOnly, gainOf = noGain }: CustomerLoyaltyItemProps) {
  const today = useSelector(currentDaySelector);
  const gain = useSelector(useMemo(() => gainOf(programId), [gainOf, programId]));
  const isExpired = !customerLoyaltyIsValid(program, card, today);
  const { points = 0, amount = 0 } = card;
  const yieldedPoints = !isExpired && gain.points;
  const yieldedAmount = gain.amount;
  return (
    <View style={styles.card}>
      <ColorSquare small color={program.color} />
      <Text style={!readOnly && styles.underlined}>{program.name}</Text>
      {program.type !== 'subscription' && (
        <LocalizedText
          path={`loyaltyPrograms/customer/${yieldedPoints ? 'pointsWithYielded' : 'points'}`}
          args={{ points, yieldedPoints }}
        />
      )}
      {program.type !== 'subscription' && amount !== 0 && (
        <LocalizedText
          path={`loyaltyPrograms/customer/${yieldedAmount ? 'amountWithYield' : 'amount'}`}
          args={{ amount: formatPrice(amount), yieldedAmount: formatPrice(yieldedAmount || 0) }}
        />
      )}
      {isExpired && <Tag type="grey" localizedText="loyaltyPrograms/customer/expired" />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  underlined: { textDecorationLine: 'underline' },
});
