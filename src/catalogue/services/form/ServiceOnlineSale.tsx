import { StyleSheet, View } from 'react-native';
import { InputsRow } from '../../../components/inputs/InputsRow';
import { InputWithUnit } from '../../../components/inputs/InputWithUnit';
import { ToggleSwitch } from '../../../components/inputs/ToggleSwitch';
import { LocalizedText } from '../../../components/LocalizedText';
import { colors } from '../../../components/theme/colors';
import { useTranslate } from '../../../i18n/translation';
import type { PartProps } from './draft';

/** Whether the service is sold as a gift card and paid online, and what the salon keeps when nobody comes. */
export function ServiceOnlineSale({ draft, change, salon }: PartProps) {
  const translate = useTranslate();
  const { giftVoucher, onlinePayment } = draft;
  return (
    <InputsRow label="services/service/labels/soldOnline">
      <View style={styles.column}>
        <ToggleSwitch
          label={translate(`services/service/labels/giftVoucherOption${giftVoucher ? 'IsActivated' : ''}`)}
          labelPosition="right"
          isChecked={giftVoucher}
          onToggle={(isOn) => change({ giftVoucher: isOn })}
        />
        {salon.hasOnlinePaymentModule && (
          <ToggleSwitch
            label={translate(`paiement/online_paymentLabel${onlinePayment ? 'Activated' : ''}`)}
            labelPosition="right"
            isChecked={onlinePayment}
            onToggle={(isOn) => change({ onlinePayment: isOn })}
          />
        )}
        {onlinePayment && <Rates draft={draft} change={change} salon={salon} />}
      </View>
    </InputsRow>
  );
}

function Rates({ draft, change, salon: { takesDeposits } }: PartProps) {
  const rate = (label: string, value: number | null, setValue: (rate: number | null) => void) => (
    <View style={styles.rate}>
      <LocalizedText path={label} style={styles.label} />
      <InputWithUnit
        unit="%"
        noNegativeValue
        value={value}
        setValue={setValue}
        maxValue={takesDeposits ? undefined : 100}
      />
    </View>
  );
  if (takesDeposits) {
    return (
      <View>
        {rate('services/service/labels/depositRate', draft.depositRate, (depositRate) => change({ depositRate }))}
        <LocalizedText path="services/service/errors/depositRateError" style={styles.note} />
      </View>
    );
  }
  return (
    <View style={styles.rates}>
      {rate('services/service/labels/cancelAmount', draft.cancelRate, (cancelRate) => change({ cancelRate }))}
      {rate('services/service/labels/noshowRatePenalty', draft.noshowRate, (noshowRate) => change({ noshowRate }))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'flex-start', gap: 8 },
  rates: { flexDirection: 'row', flexWrap: 'wrap', gap: 24 },
  rate: { gap: 8 },
  label: { color: colors.grey900 },
  note: { marginTop: 8, color: colors.grey800, fontSize: 13, lineHeight: 18 },
});
