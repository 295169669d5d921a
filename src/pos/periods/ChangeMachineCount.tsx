import { useRef, useState } from 'react';
import { type TextInput as Field, ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { TextInput } from '../../components/inputs/TextInput';
import { LocalizedText } from '../../components/LocalizedText';
import { ModalHeader } from '../../components/layers/ModalHeader';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { currentBusiness } from '../../core/business/selectors';
import { formatPrice } from '../../helpers/prices';
import { useTranslate } from '../../i18n/translation';
import { printChangeMachineReceipt } from '../printer/bridge';
import { CHANGE_MACHINE_KEYS, type ChangeMachineCounts, changeMachineReceipt, valueOfCash } from '../ticketLines';
import { CashPiece } from './CashPiece';

const SMALLEST_NOTE = 500;
const COINS = CHANGE_MACHINE_KEYS.filter((key) => valueOfCash(key) < SMALLEST_NOTE);
const NOTES = CHANGE_MACHINE_KEYS.filter((key) => valueOfCash(key) >= SMALLEST_NOTE);

/** What was counted, in cents. */
export const countedCash = (counts: ChangeMachineCounts): number =>
  CHANGE_MACHINE_KEYS.reduce((sum, key) => sum + valueOfCash(key) * (counts[key] ?? 0), 0);

interface ChangeMachineCountProps {
  onDismiss?: () => void;
  /** Receives the sum in cents. */
  onValidate: (total: number, counts: ChangeMachineCounts) => void;
}

/** The drawer is counted piece by piece. */
export function ChangeMachineCount({ onDismiss, onValidate }: ChangeMachineCountProps) {
  const translate = useTranslate();
  const business = useSelector(currentBusiness);
  const [counts, setCounts] = useState<ChangeMachineCounts>({});
  const fields = useRef<(Field | null)[]>([]);
  const total = countedCash(counts);

  const print = () => {
    const all = Object.fromEntries(CHANGE_MACHINE_KEYS.map((key) => [key, counts[key] ?? 0]));
    const { title, receipt } = changeMachineReceipt(business ?? {}, all, translate);
    printChangeMachineReceipt(title, receipt);
  };

  const renderRow = (key: (typeof CHANGE_MACHINE_KEYS)[number]) => {
    const index = CHANGE_MACHINE_KEYS.indexOf(key);
    const count = counts[key] ?? 0;
    return (
      <View key={key} style={styles.row}>
        <CashPiece piece={key} />
        <TextInput
          ref={(field) => {
            fields.current[index] = field;
          }}
          width={90}
          centered
          autoFocus={index === 0}
          keyboardType="numeric"
          placeholder="0"
          aria-label={formatPrice(valueOfCash(key))}
          value={count > 0 ? String(count) : ''}
          onChangeText={(text) => setCounts({ ...counts, [key]: Math.abs(Number.parseInt(text, 10) || 0) })}
          onSubmitEditing={() => fields.current[index + 1]?.focus()}
          inputWrapperStyle={styles.field}
          style={styles.fieldText}
        />
        <Text style={styles.value}>{formatPrice(valueOfCash(key) * count)}</Text>
      </View>
    );
  };

  return (
    <WithRelooking>
      <OverlayCard layer={UI.layers.prompt} onDismiss={onDismiss} style={styles.card}>
        <ModalHeader titlePath="pos/period/operations/changeMachine" dismiss={onDismiss} />
        <ScrollView contentContainerStyle={styles.columns}>
          <View style={styles.column}>{COINS.map(renderRow)}</View>
          <View style={styles.column}>
            {NOTES.map(renderRow)}
            <View style={[styles.row, styles.total]}>
              <LocalizedText path="changeMachine/total" style={styles.totalText} />
              <Text style={styles.totalText}>{formatPrice(total, false, true)}</Text>
            </View>
          </View>
        </ScrollView>
        <View style={styles.footer}>
          <Link text="actions/print" onPress={print} />
          <View style={styles.buttons}>
            <Button secondary text="actions/cancel" onPress={onDismiss} />
            <Button
              text="actions/save"
              onPress={() => {
                onDismiss?.();
                onValidate(total, counts);
              }}
            />
          </View>
        </View>
      </OverlayCard>
    </WithRelooking>
  );
}

const styles = StyleSheet.create({
  card: { width: 680, maxHeight: '96%' },
  columns: { flexDirection: 'row', gap: 32, paddingVertical: 16, paddingHorizontal: 24 },
  column: { flex: 1, gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, height: 44 },
  field: { height: 44 },
  fieldText: { height: 42 },
  value: { flex: 1, textAlign: 'right', color: colors.grey900, fontSize: 14 },
  total: { justifyContent: 'space-between', borderTopWidth: UI.borderWidth, borderTopColor: colors.grey300 },
  totalText: { color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.bold },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 12,
    paddingHorizontal: 12,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.grey200,
  },
  buttons: { flexDirection: 'row', gap: 12 },
});
