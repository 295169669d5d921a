import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Form } from '../../../components/forms/Form';
import { Autocomplete } from '../../../components/inputs/Autocomplete';
import { InputsRow } from '../../../components/inputs/InputsRow';
import { LocalizedText } from '../../../components/LocalizedText';
import { colors } from '../../../components/theme';
import { getIsLargeScreen } from '../../../core/globalUI/state';
import type { ModalScreens } from '../../../core/modalScreens';
import { openModal } from '../../../core/modals';
import type { State } from '../../../core/store/state';
import { GIFT_VOUCHER_PAIEMENT_METHOD } from '../../../core/vocabulary';
import { inPairs } from '../../../helpers/texts';
import { businessEmittedGiftVouchers } from '../../../vouchers/giftVouchers';
import { paymentMethodWasAddedToReceipt } from '../../sale/actions';
import { currentReceiptLeftToPay, currentReceiptPaymentMethods, currentReceiptTotals } from '../../sale/selectors';
import { useScansWhilePaying } from '../useScansForSale';
import { voucherUse } from './voucherAmount';

/** Finds the voucher with which a customer pays, and takes of it what the sale needs. */
export function GiftVoucherUsedAsPayment({ paymentRouteProps }: ModalScreens['GiftVoucherUsedAsPayment']) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const vouchers = useSelector(businessEmittedGiftVouchers);
  const isLargeScreen = useSelector(getIsLargeScreen);
  const [giftVoucherId, setGiftVoucherId] = useState<string>();
  const [error, setError] = useState<string | null>(null);
  const chosen = vouchers.get(giftVoucherId ?? '');

  useScansWhilePaying();
  const choose = (id?: string) => {
    setGiftVoucherId(id);
    setError(null);
  };
  /** Whoever types the whole number needs no look at the list. */
  const chooseByNumber = (number: string | null) => {
    const id = businessEmittedGiftVouchers(store.getState()).findKey((voucher) => String(voucher.id) === number);
    if (id) choose(id);
  };
  const close = () => dispatch(openModal('POSPayment', { ...paymentRouteProps }));
  const submit = () => {
    if (!giftVoucherId) return;
    const state = store.getState();
    const totals = currentReceiptTotals(state);
    const leftToPay = currentReceiptLeftToPay(state);
    const usedVouchers = currentReceiptPaymentMethods(state).flatMap((payment) => payment.giftVoucherId ?? []);
    const use = voucherUse(giftVoucherId, chosen, { totals, leftToPay, usedVouchers }, Date.now());
    if ('error' in use) {
      setError(use.error);
      return;
    }
    const paymentMethod = { amount: use.amount, method: GIFT_VOUCHER_PAIEMENT_METHOD, giftVoucherId };
    dispatch(paymentMethodWasAddedToReceipt({ paymentMethod }));
    close();
  };
  return (
    <Form
      headerActions={[
        { icon: 'md-arrow-back', onPress: close },
        { icon: 'md-checkmark', isMain: true, onPress: submit },
      ]}
    >
      <InputsRow label="pos/giftVoucher/label">
        <View>
          <Autocomplete
            spacedId
            autoFocus
            localizedPlaceholder="pos/giftVoucher/placeholder"
            keyboardType="numeric"
            source={vouchers}
            match={MATCHED_FIELDS}
            matchPhones={false}
            value={chosen && inPairs(chosen.id)}
            width={isLargeScreen ? 404 : 354}
            onSelect={choose}
            onBlur={chooseByNumber}
          />
          {error && <LocalizedText role="alert" path={`pos/giftVoucher/error/${error}`} style={styles.error} />}
        </View>
      </InputsRow>
    </Form>
  );
}

const MATCHED_FIELDS = ['id'] as const;

const styles = StyleSheet.create({ error: { marginTop: 10, color: colors.red600 } });
