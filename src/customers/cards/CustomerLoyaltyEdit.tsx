import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Checkbox } from '../../components/Checkbox';
import { ColorSquare } from '../../components/ColorSquare';
import { IntegerInput } from '../../components/inputs/IntegerInput';
import { PriceInput } from '../../components/inputs/PriceInput';
import { LocalizedText } from '../../components/LocalizedText';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { Modal } from '../../components/layers/Modal';
import { Tag } from '../../components/tables/Tag';
import { colors, UI } from '../../components/theme';
import { currentDaySelector } from '../../core/clock';
import { customerLoyaltyIsValid } from '../../vouchers/loyalty';
import { businessLoyaltyPrograms } from '../../vouchers/loyaltyPrograms';
import type { Cards, CustomerLoyalty } from '../records';

interface CustomerLoyaltyEditProps extends DropdownContentProps {
  initialLoyalty: Cards;
  customerName?: string;
  setLoyalty: (loyalty: Cards) => void;
}

const NEW_CARD: CustomerLoyalty = { points: 0, amount: 0, visits: 0 };

/** In which programs a customer takes part, and with which balances. */
export function CustomerLoyaltyEdit({ initialLoyalty, customerName, setLoyalty, dismiss }: CustomerLoyaltyEditProps) {
  const programs = useSelector(businessLoyaltyPrograms);
  const today = useSelector(currentDaySelector);
  /** The cards that were touched: null for one that was taken away. */
  const [edited, setEdited] = useState<Readonly<Record<string, CustomerLoyalty | null>>>({});
  const heldCard = (programId: string): CustomerLoyalty | undefined => {
    const card = edited[programId] === undefined ? initialLoyalty[programId] : edited[programId];
    return card && !card.deletedAt ? card : undefined;
  };
  const edit = (programId: string, card: CustomerLoyalty | null) =>
    setEdited((former) => ({ ...former, [programId]: card }));
  const hasBalances = programs.some(({ type }) => type !== 'subscription');

  const save = () => {
    const held = [...programs.keys()].flatMap((programId) => {
      const card = heldCard(programId);
      return card ? [[programId, { ...card, deletedAt: 0 }] as const] : [];
    });
    setLoyalty(Object.fromEntries(held));
    dismiss();
  };
  return (
    <Modal
      titlePath={`loyaltyPrograms/customer/${customerName ? 'editTitle' : 'editTitleUnnamed'}`}
      titleArgs={{ name: customerName }}
      dismiss={dismiss}
      submit={save}
      submitButtonText="actions/save"
      cancel
      cancelButtonText="actions/cancel"
      childrenStyle={styles.content}
    >
      <View style={styles.row}>
        <LocalizedText path="loyaltyPrograms/customer/labels/program" style={[styles.label, styles.program]} />
        {hasBalances && (
          <>
            <LocalizedText path="loyaltyPrograms/customer/labels/points" style={[styles.label, styles.balance]} />
            <LocalizedText path="loyaltyPrograms/customer/labels/amount" style={[styles.label, styles.balance]} />
          </>
        )}
      </View>
      {[...programs].map(([programId, program]) => {
        const initial = initialLoyalty[programId];
        const isExpired = Boolean(initial) && !customerLoyaltyIsValid(program, { ...initial, deletedAt: null }, today);
        const card = heldCard(programId);
        const former = initial ?? NEW_CARD;
        return (
          <View key={programId} style={styles.row}>
            <View style={[styles.program, styles.name]}>
              <Checkbox
                checked={Boolean(card)}
                label={program.name ?? ''}
                disabled={isExpired}
                onPress={() => edit(programId, card ? null : { ...former, deletedAt: null })}
              />
              <ColorSquare color={program.color} />
              {isExpired && <Tag type="grey" localizedText="loyaltyPrograms/customer/expired" />}
            </View>
            {program.type !== 'subscription' && (
              <>
                <View style={styles.balance}>
                  <IntegerInput
                    aria-label={program.name ?? undefined}
                    value={card?.points ?? 0}
                    setValue={(points) => edit(programId, { ...NEW_CARD, ...card, points: points || 0 })}
                    disabled={isExpired}
                  />
                </View>
                <View style={styles.balance}>
                  <PriceInput
                    aria-label={program.name ?? undefined}
                    value={card?.amount ?? 0}
                    setValue={(amount) => edit(programId, { ...NEW_CARD, ...card, amount: amount || 0 })}
                    disabled={isExpired}
                  />
                </View>
              </>
            )}
          </View>
        );
      })}
    </Modal>
  );
}

const styles = StyleSheet.create({
  content: { padding: 24, gap: 12, minWidth: 560 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  label: { color: colors.grey800, fontSize: 13, fontWeight: UI.fontWeights.semiBold },
  program: { flex: 1 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  balance: { width: 120 },
});
