import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { LocalizedText } from '../../components/LocalizedText';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { currentDropdownChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import {
  DEPOSIT_PERIOD_OPERATION,
  EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION,
  OPENING_PERIOD_OPERATION,
  type PeriodOperationType,
  VALIDATION_PERIOD_OPERATION,
  WITHDRAWAL_PERIOD_OPERATION,
} from '../../core/vocabulary';
import { formatPrice } from '../../helpers/prices';
import { OperationsDetail } from './OperationsDetail';
import { OtherOpenPeriod } from './OtherOpenPeriod';
import { POSPeriodOperationForm } from './POSPeriodOperationForm';
import { currentPOSPeriodId, posPeriodIsOpenSelector } from './selectors';
import { deferredPaymentsAmountPaidInCashDuringPOSPeriod, posPeriodDescriptionSelector } from './tableSelectors';
import type { CashDescription } from './tables';

const CASH_OPERATIONS = [
  DEPOSIT_PERIOD_OPERATION,
  WITHDRAWAL_PERIOD_OPERATION,
  EXCEPTIONAL_WITHDRAWAL_PERIOD_OPERATION,
] as const;

const posPeriodIsOpen = posPeriodIsOpenSelector();

/** How the cash in the drawer of a period is made up, and what can be done with it. */
export function POSOperations({ periodId }: { periodId?: string }) {
  const dispatch = useDispatch();
  const [showsDetail, setShowsDetail] = useState(false);
  const describe = useMemo(posPeriodDescriptionSelector, []);
  const selectInstalments = useMemo(deferredPaymentsAmountPaidInCashDuringPOSPeriod, []);
  const description = useSelector((state: State) => describe(state, { periodId }));
  const instalments = useSelector((state: State) => selectInstalments(state, { periodId }));
  const isOpen = useSelector((state: State) => posPeriodIsOpen(state, { periodId }));
  const isCurrent = useSelector(currentPOSPeriodId) === periodId;

  const openForm = (type: PeriodOperationType) => {
    const isSimple = type === VALIDATION_PERIOD_OPERATION || type === OPENING_PERIOD_OPERATION;
    const initialAmount = type === OPENING_PERIOD_OPERATION ? description?.balance || undefined : undefined;
    dispatch(
      currentDropdownChanged({
        component: POSPeriodOperationForm,
        props: { type, skipComment: isSimple, skipPositionning: true, periodId, initialAmount },
      }),
    );
  };
  const nextStep = isOpen ? VALIDATION_PERIOD_OPERATION : isCurrent ? OPENING_PERIOD_OPERATION : undefined;

  return (
    <WithRelooking>
      <View style={styles.screen}>
        <ScrollView style={styles.content}>
          {description && showsDetail && <OperationsDetail periodId={periodId} onBack={() => setShowsDetail(false)} />}
          {description && !showsDetail && (
            <View style={styles.balance}>
              {nextStep && <OtherOpenPeriod periodId={periodId} style={styles.other} />}
              <BalanceTable description={description} instalments={instalments} isOpen={isOpen} />
              {nextStep && (
                <Button
                  text={`pos/period/operations/${nextStep}`}
                  onPress={() => openForm(nextStep)}
                  style={styles.step}
                />
              )}
            </View>
          )}
        </ScrollView>
        <View style={styles.footer}>
          <Link text="actions/more" onPress={() => setShowsDetail(true)} />
          {isOpen && (
            <View style={styles.buttons}>
              {CASH_OPERATIONS.map((type) => (
                <Button key={type} secondary text={`pos/period/operations/${type}`} onPress={() => openForm(type)} />
              ))}
            </View>
          )}
        </View>
      </View>
    </WithRelooking>
  );
}

interface BalanceTableProps {
  description: CashDescription;
  instalments: number;
  isOpen: boolean;
}

function BalanceTable({ description, instalments, isOpen }: BalanceTableProps) {
  const { initialAmount, cashEntries, cashExits, operationsBalances, balance } = description;
  const parts: readonly (readonly [name: string, amount: number])[] = [
    ['cashEntries', cashEntries],
    ['deferredPayment', instalments],
    ['cashExits', cashExits],
    ...Object.entries(operationsBalances).map(([type, amount]) => [`operationsBalances/${type}`, amount] as const),
  ];
  const rows = [['initialAmount', initialAmount] as const, ...parts.filter(([, amount]) => amount !== 0)];
  return (
    <View role="table" style={styles.table}>
      {rows.map(([name, amount]) => (
        <View key={name} role="row" style={styles.row}>
          <LocalizedText role="cell" path={`pos/period/balance/${name}`} style={styles.text} />
          <Text role="cell" style={styles.text}>
            {formatPrice(amount, false, true)}
          </Text>
        </View>
      ))}
      <View role="row" style={[styles.row, styles.total]}>
        <LocalizedText
          role="cell"
          path={`pos/period/balance/${isOpen ? 'balance' : 'finalBalance'}`}
          style={[styles.text, styles.totalText]}
        />
        <Text role="cell" style={[styles.text, styles.totalText]}>
          {formatPrice(balance, false, true)}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  content: { flex: 1 },
  balance: { alignItems: 'center', gap: 32, padding: 32 },
  other: { width: '100%', maxWidth: 640 },
  table: { width: '100%', maxWidth: 640 },
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 16,
    paddingVertical: 14,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  total: { borderBottomWidth: 0 },
  text: { color: colors.grey900, fontSize: 15, lineHeight: 20 },
  totalText: { fontSize: 18, lineHeight: 24, fontWeight: UI.fontWeights.bold },
  step: { minWidth: 260 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: UI.footerHeight,
    paddingHorizontal: 16,
    borderTopWidth: UI.borderWidth,
    borderTopColor: UI.borderColor,
  },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    flexShrink: 1,
    justifyContent: 'flex-end',
    gap: 12,
    paddingVertical: 12,
  },
});
