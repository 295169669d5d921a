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
import { currentReceiptEarnablePoints, currentReceiptUsedRewardSelector } from '../../pos/sale/selectors';
import { customerLoyaltyIsValid } from '../../vouchers/loyalty';
import type { HeldCard } from './holdings';

interface CustomerLoyaltyItemProps extends HeldCard {
  readOnly: boolean;
  /** The card belongs to the customer of the sale at hand: what the sale adds is shown with it. */
  isSale: boolean;
}

/** One loyalty card. */
export function CustomerLoyaltyItem({ programId, program, card, readOnly, isSale }: CustomerLoyaltyItemProps) {
  const today = useSelector(currentDaySelector);
  const earnablePoints = useSelector((state: State) => currentReceiptEarnablePoints(state).get(programId));
  const usedReward = useMemo(currentReceiptUsedRewardSelector, []);
  const reward = useSelector((state: State) => usedReward(state, { loyaltyId: programId }));
  const isExpired = !customerLoyaltyIsValid(program, card, today);
  const { points = 0, amount = 0 } = card;
  const yieldedPoints = isSale && !isExpired && !reward.rewardWasApplied && earnablePoints;
  const yieldedAmount = isSale && reward.yieldedAmount;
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
