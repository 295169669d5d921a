import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Button } from '../../components/buttons/Button';
import { Link } from '../../components/buttons/Link';
import { Checkbox } from '../../components/Checkbox';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { currentBusinessId, isUpright } from '../../core/globalUI/state';
import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';
import { formatPhoneNumber } from '../../helpers/phoneNumbers';
import type { Duplicates } from './findDuplicates';
import { FIELDS, type Kept, mergeRequest, proposedFields } from './merging';

const shownValue = (field: keyof Kept, value: string): string =>
  (field === 'phone' && formatPhoneNumber({ number: value, format: 'NATIONAL' })) || value;

interface MergeDuplicatesProps {
  pair: Duplicates;
  onResolved: () => void;
}

/** Two customers who are probably one, and what is kept of each. */
export function MergeDuplicates({ pair, onResolved }: MergeDuplicatesProps) {
  const businessId = useSelector(currentBusinessId) ?? '';
  const address = useSelector(isUpright) && styles.address;
  const [kept, setKept] = useState(() => proposedFields(pair));
  const [isPending, setIsPending] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);

  const merge = async () => {
    setIsPending(true);
    setHasFailed(false);
    try {
      const userToken = await getAuthToken();
      await callLambda('mergeCustomers', { userToken, businessId, ...mergeRequest(pair, kept) });
      onResolved();
    } catch (error) {
      console.warn('Two customers could not be merged.', error);
      setHasFailed(true);
      setIsPending(false);
    }
  };

  return (
    <ContainerBoxShadow style={styles.box}>
      {pair.map((customer) => (
        <View key={customer.id} style={styles.row}>
          <Text style={styles.account}>{customer.web ? '@' : ''}</Text>
          <View style={styles.fields}>
            {FIELDS.map((field) => {
              const value = customer[field];
              return (
                <View key={field} style={[styles.cell, field === 'email' && address]}>
                  {Boolean(value) && (
                    <Checkbox
                      radio
                      label={shownValue(field, value ?? '')}
                      checked={kept[field] === value}
                      disabled={isPending}
                      onPress={() => setKept({ ...kept, [field]: value })}
                      wrapperStyle={styles.choice}
                    />
                  )}
                </View>
              );
            })}
          </View>
        </View>
      ))}
      <View style={[styles.row, styles.result]}>
        <LocalizedText path="mergeCustomers/result" style={[styles.account, styles.bold]} />
        <View style={styles.fields}>
          {FIELDS.map((field) => (
            <Text
              key={field}
              numberOfLines={address ? 2 : 1}
              style={[styles.cell, field === 'email' && address, styles.kept, styles.bold]}
            >
              {shownValue(field, kept[field])}
            </Text>
          ))}
        </View>
      </View>
      {hasFailed && <ErrorMessage error text="mergeCustomers/error/webFusion/text" />}
      <View style={styles.actions}>
        <Link text="mergeCustomers/cancel" disabled={isPending} onPress={onResolved} />
        <Button text="mergeCustomers/submit" pending={isPending} onPress={isPending ? undefined : merge} />
      </View>
    </ContainerBoxShadow>
  );
}

const styles = StyleSheet.create({
  box: { marginBottom: 16, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingHorizontal: 16 },
  account: { width: 90, color: colors.grey800 },
  fields: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  cell: { flex: 1, minWidth: 118 },
  // On an upright tablet it takes most room, or a line of its own.
  address: { minWidth: 300 },
  choice: { paddingHorizontal: 0 },
  kept: { paddingLeft: 22 },
  result: { backgroundColor: colors.grey100 },
  bold: { fontWeight: UI.fontWeights.bold, color: colors.grey900 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', alignItems: 'center', padding: 12 },
});
