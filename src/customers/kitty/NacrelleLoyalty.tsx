import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { InputsRow } from '../../components/inputs/InputsRow';
import { LocalizedText } from '../../components/LocalizedText';
import { currentBusinessId, currentDropdownChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { difference, type Kitty, settled } from './balance';
import { decimal, NacrelleLoyaltyEdit } from './NacrelleLoyaltyEdit';
import { userLeftNacrelleLoyalty, userRequestedNacrelleLoyalty, userUpdatedNacrelleLoyalty } from './state';

interface NacrelleLoyaltyProps {
  customerId: string;
  customerName?: string;
  readOnly?: boolean;
}

/** The kitty of a customer, with the ways to fill and to spend it. */
export function NacrelleLoyalty({ customerId, customerName, readOnly = false }: NacrelleLoyaltyProps) {
  const dispatch = useDispatch();
  const businessId = useSelector(currentBusinessId) ?? '';
  const stored = useSelector(({ nacrelleLoyalty }: State) => nacrelleLoyalty[customerId]);
  const [lastChange, setLastChange] = useState<Kitty>();

  useEffect(() => {
    dispatch(userRequestedNacrelleLoyalty({ businessId, customerId }));
    setLastChange(undefined);
    return () => void dispatch(userLeftNacrelleLoyalty());
  }, [dispatch, businessId, customerId]);

  if (!stored) {
    return (
      <InputsRow label="nacrelleLoyalty/label">
        {stored === null && <LocalizedText path="nacrelleLoyalty/notLoaded" />}
      </InputsRow>
    );
  }
  const kitty = settled(stored);
  const change = (changed: Kitty) => {
    const added = difference(changed, stored);
    dispatch(userUpdatedNacrelleLoyalty({ businessId, customerId, ...added }));
  };
  const edit = (add: boolean) => {
    const save = (changed: Kitty) => {
      change(changed);
      setLastChange(difference(changed, kitty));
    };
    const props = { skipPositionning: true, customerName, kitty, add, save };
    dispatch(currentDropdownChanged({ component: NacrelleLoyaltyEdit, props }));
  };
  const undo = () => {
    if (!lastChange) return;
    change(difference(kitty, lastChange));
    setLastChange(undefined);
  };
  const isEmpty = kitty.points === 0 && kitty.gains === 0;
  return (
    <InputsRow label="nacrelleLoyalty/label">
      <View style={styles.row}>
        <LocalizedText
          path={isEmpty ? 'nacrelleLoyalty/emptyCagnotte' : 'nacrelleLoyalty/cagnotteState'}
          args={{ gains: decimal(kitty.gains), points: decimal(kitty.points) }}
        />
        {!readOnly && (
          <>
            <Link text="actions/add" onPress={() => edit(true)} />
            {kitty.gains > 0 && <Link text="actions/remove" onPress={() => edit(false)} />}
            {lastChange && <Link text="actions/cancelLast" onPress={undo} />}
          </>
        )}
      </View>
    </InputsRow>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
});
