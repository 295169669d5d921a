import { StyleSheet, View } from 'react-native';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { type ChangeMachineKey, valueOfCash } from '../ticketLines';

const COPPER = { rim: colors.orange700, face: colors.orange200, diameter: 30 };
const BRASS = { rim: colors.yellow500, face: colors.yellow200, diameter: 34 };

const COINS: Readonly<Record<number, { rim: string; face: string; diameter: number }>> = {
  1: { ...COPPER, diameter: 26 },
  2: { ...COPPER, diameter: 28 },
  5: COPPER,
  10: { ...BRASS, diameter: 30 },
  20: BRASS,
  50: { ...BRASS, diameter: 36 },
  100: { rim: colors.yellow500, face: colors.grey200, diameter: 36 },
  200: { rim: colors.grey400, face: colors.yellow200, diameter: 38 },
};

const NOTES: Readonly<Record<number, string>> = {
  500: colors.grey300,
  1000: colors.red200,
  2000: colors.blue100,
  5000: colors.orange200,
  10000: colors.green300,
  20000: colors.yellow400,
  50000: colors.pink,
};

const CENTS_IN_A_EURO = 100;

/** A coin or a note, with its value on it. */
export function CashPiece({ piece }: { piece: ChangeMachineKey }) {
  const cents = valueOfCash(piece);
  const value = cents < CENTS_IN_A_EURO ? `${cents}c` : `${cents / CENTS_IN_A_EURO}€`;
  const coin = COINS[cents];
  const shape = coin
    ? {
        width: coin.diameter,
        height: coin.diameter,
        borderRadius: coin.diameter / 2,
        borderWidth: 4,
        borderColor: coin.rim,
        backgroundColor: coin.face,
      }
    : { width: 58, height: 30, borderRadius: 3, backgroundColor: NOTES[cents] };
  return (
    <View style={styles.place}>
      <View style={[styles.piece, shape]}>
        <Text style={[styles.value, coin && styles.coinValue]}>{value}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { width: 64, alignItems: 'center' },
  piece: { alignItems: 'center', justifyContent: 'center' },
  value: { color: colors.grey900, fontSize: 13, lineHeight: 16, fontWeight: UI.fontWeights.bold },
  coinValue: { fontSize: 9, lineHeight: 12 },
});
