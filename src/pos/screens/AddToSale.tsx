import { StyleSheet } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { businessHasAnyProducts, businessHasOnlyTechnicalProducts } from '../../catalogue/products/state';
import type { ScanCallback } from '../../catalogue/scanning/barcodes';
import { CameraScanButton } from '../../catalogue/scanning/CameraScanButton';
import { Button } from '../../components/buttons/Button';
import { InputsRow } from '../../components/inputs/InputsRow';
import { AmountPad } from '../../components/pickers/AmountPad';
import { hideCure, hideGiftVoucher, useCameraReader } from '../../core/business/countryGates';
import { salonVatRate } from '../../core/business/selectors';
import { currentDropdownChanged } from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { businessUsesCures } from '../../vouchers/cures';
import { businessUsesGiftVouchers } from '../../vouchers/giftVouchers';
import {
  userAddedAmountToReceipt,
  userAddedAppointmentToReceipt,
  userAddedCureToReceipt,
  userAddedDiscountToReceipt,
  userAddedGiftVoucherToReceipt,
  userAddedProductToReceipt,
  userAddedServiceToReceipt,
} from '../sale/actions';
import {
  currentReceiptLines,
  currentReceiptUsableRewards,
  currentReceiptUsedRewards,
  currentReceiptVisits,
} from '../sale/selectors';
import { payableAppointmentsSelector } from '../visits/payable';
import { isReadyForLine } from './saleChecks';

interface AddToSaleProps {
  onScan: ScanCallback;
  applyRewards: () => void;
}

/** The buttons that add to the sale at hand. They wait while the last line has nothing to sell yet. */
export function AddToSale({ onScan, applyRewards }: AddToSaleProps) {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const isReady = useSelector((state: State) => isReadyForLine(currentReceiptLines(state)));
  const sellsProducts = useSelector(
    (state: State) => businessHasAnyProducts(state) && !businessHasOnlyTechnicalProducts(state),
  );
  const sellsGiftVouchers = useSelector((state: State) => !hideGiftVoucher(state) && businessUsesGiftVouchers(state));
  const sellsCures = useSelector((state: State) => !hideCure(state) && businessUsesCures(state));
  const hasRewards = useSelector(
    (state: State) => currentReceiptUsableRewards(state).length > currentReceiptUsedRewards(state).size,
  );
  const hasVisits = useSelector((state: State) => payableAppointmentsSelector(state) !== null);
  const cashesVisit = useSelector((state: State) => Boolean(currentReceiptVisits(state)));
  const canScan = useSelector(useCameraReader);
  if (!isReady) return <InputsRow />;

  const addAmount = (amount: number) =>
    dispatch(userAddedAmountToReceipt({ amount, title: 'Divers', vatRate: salonVatRate(store.getState()) }));
  const typeAmount = () =>
    dispatch(currentDropdownChanged({ component: AmountPad, props: { skipPositionning: true, onConfirm: addAmount } }));
  return (
    <InputsRow label="pos/sale/line/add" rowStyle={styles.buttons} inputsStyle={styles.button}>
      <AddButton text="addService" onPress={() => dispatch(userAddedServiceToReceipt({}))} />
      {sellsProducts && <AddButton text="addProduct" onPress={() => dispatch(userAddedProductToReceipt({}))} />}
      <AddButton text="addAmount" onPress={typeAmount} />
      <AddButton text="addDiscount" onPress={() => dispatch(userAddedDiscountToReceipt({}))} />
      {sellsGiftVouchers && (
        <AddButton text="addGiftVoucher" onPress={() => dispatch(userAddedGiftVoucherToReceipt({}))} />
      )}
      {sellsCures && <AddButton text="addCure" onPress={() => dispatch(userAddedCureToReceipt({}))} />}
      {hasRewards && <AddButton isPrimary text="addReward" onPress={applyRewards} />}
      {hasVisits && (
        <AddButton
          isPrimary
          text={cashesVisit ? 'addOtherAppointment' : 'addAppointment'}
          onPress={() => dispatch(userAddedAppointmentToReceipt({}))}
        />
      )}
      {canScan && <CameraScanButton payload={{ onGoBack: onScan }} />}
    </InputsRow>
  );
}

interface AddButtonProps {
  text: string;
  onPress: () => void;
  isPrimary?: boolean;
}

const AddButton = ({ text, onPress, isPrimary = false }: AddButtonProps) => (
  <Button
    noUpcase
    secondary={!isPrimary}
    text={`pos/sale/${text}`}
    onPress={onPress}
    style={!isPrimary && styles.plain}
  />
);

const styles = StyleSheet.create({
  buttons: { flexWrap: 'wrap', rowGap: 12 },
  button: { marginRight: 12 },
  plain: { backgroundColor: 'white', borderWidth: 1, borderColor: 'rgb(234, 234, 234)' },
});
