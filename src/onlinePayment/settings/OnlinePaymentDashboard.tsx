import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import {
  businessOrderedServicesTree,
  onlinePaymentIsDisabledForAllServices,
  onlinePaymentIsEnabledForAllServices,
} from '../../catalogue/services/state';
import { Button } from '../../components/buttons/Button';
import { Checkbox } from '../../components/Checkbox';
import { useStoredFields } from '../../components/forms/useStoredFields';
import { ToggleSwitch } from '../../components/inputs/ToggleSwitch';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';
import { HeaderBanner } from '../../components/layout/HeaderBanner';
import { ErrorMessage } from '../../components/messages/ErrorMessage';
import { Message } from '../../components/messages/Message';
import { WithRelooking } from '../../components/relooking';
import { colors, UI } from '../../components/theme';
import { hideUserPaysFees } from '../../core/business/countryGates';
import { currentBusinessSettings, currentModuleTab } from '../../core/business/selectors';
import { env } from '../../core/environment';
import { isUpright, userNavigatedToModuleTab } from '../../core/globalUI/state';
import { ROUTES } from '../../core/routeNames';
import { useTranslate } from '../../i18n/translation';
import { userOpenedAccount } from '../account/actions';
import {
  type SelectedServices,
  updateServiceOnlinePayment,
  userChangedIsDeposit,
  userSavedConditions,
} from './actions';
import { depositRate, MINIMAL_DEPOSIT } from './conditions';
import { OnlinePaymentSelector } from './OnlinePaymentSelector';
import { NumberField, RateInputs, type Rates } from './RateInputs';
import { arePaidOnline, countSelected, hasSelectedAll } from './selection';

const TEXTS = 'onlinePayment/dashboard';

/** The two rates that are stored: with a deposit, they are one. */
const storedRates = ({ depositRate: deposit, lateCancellationRate, noShowRate }: Rates, isDeposit: boolean) =>
  isDeposit ? { lateCancellationRate: deposit, noShowRate: deposit } : { lateCancellationRate, noShowRate };

const isTooLow = (rates: Rates, isDeposit: boolean) => isDeposit && rates.depositRate < MINIMAL_DEPOSIT;

/** Under which conditions customers pay online, and for which services. */
export function OnlinePaymentDashboard() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const tab = useSelector(currentModuleTab);
  const settings = useSelector(currentBusinessSettings)?.onlinePayment;
  const { lateCancellationRate, noShowRate, lateCancellationDelay, prePayment = false } = settings ?? {};
  const isDeposit = prePayment && settings?.isDeposit === true;
  const form = useStoredFields({
    lateCancellationDelay: lateCancellationDelay ?? 0,
    lateCancellationRate: lateCancellationRate ?? 0,
    noShowRate: noShowRate ?? 0,
    depositRate: depositRate(lateCancellationRate, noShowRate),
  });
  const [selected, setSelected] = useState<SelectedServices>({});
  const [isRefused, setIsRefused] = useState(false);
  const [barRates, setBarRates] = useState<Partial<Rates>>({});
  const count = countSelected(selected);
  const rates = { ...form.values, ...barRates };
  const showPayouts = () =>
    dispatch(userNavigatedToModuleTab({ tab, navigateProps: { goToMenu: ROUTES.ONLINE_PAYMENT_PAYOUT } }));

  const save = () => {
    const { lateCancellationDelay: delay, ...typed } = form.values;
    const isLow = isTooLow(typed, isDeposit);
    setIsRefused(isLow);
    const { lateCancellationDelay: changedDelay, ...changedRates } = form.changed;
    // Services keep rates of their own where only the delay has changed.
    const keepsRates = isLow || (changedDelay !== undefined && Object.keys(changedRates).length === 0);
    const conditions = { lateCancellationDelay: delay, ...(!keepsRates && storedRates(typed, isDeposit)) };
    dispatch(userSavedConditions({ conditions, isQuiet: isLow }));
  };

  return (
    <WithRelooking>
      <View style={styles.page}>
        <HeaderBanner
          title={translate(`${TEXTS}/title`)}
          callToActions={[
            { text: `${TEXTS}/stripe/myTransfers`, onPress: showPayouts },
            { text: `${TEXTS}/stripe/myAccount`, onPress: () => dispatch(userOpenedAccount()) },
          ]}
        />
        <ErrorMessage
          error={(isRefused && isTooLow(form.values, isDeposit)) || (count > 0 && isTooLow(rates, isDeposit))}
          text="common/deposit/minimum"
          style={styles.error}
        />
        <ScrollView contentContainerStyle={styles.body}>
          <ContainerBoxShadow style={styles.box}>
            <LocalizedText role="heading" path={`${TEXTS}/activateTitle`} style={styles.title} />
            <FeesChoice userPaysFees={settings?.userPaysFees === true} />
            {prePayment && <DepositSwitch isDeposit={isDeposit} />}
            <NumberField
              title="common/freeCancelation/label"
              unit="common/hours"
              value={form.values.lateCancellationDelay}
              setValue={(typed) => form.change({ lateCancellationDelay: typed })}
            >
              <LocalizedText path="common/freeCancelation/endPhrase" style={styles.text} />
            </NumberField>
            <RateInputs rates={form.values} change={form.change} isDeposit={isDeposit} />
            <Button text="common/save" onPress={save} style={styles.button} />
          </ContainerBoxShadow>
          <AllServices />
          <Message
            localizedTitle="onlinePayment/availableServicesForOnlinePayment"
            localizedText="onlinePayment/onlyServicesWithFixedPrice"
          />
          <OnlinePaymentSelector selected={selected} setSelected={setSelected} isDeposit={isDeposit} />
        </ScrollView>
        {count > 0 && (
          <SelectedServicesBar
            {...{ selected, rates, isDeposit }}
            hasNewRates={Object.keys(barRates).length > 0}
            change={(typed) => setBarRates((former) => ({ ...former, ...typed }))}
            onApplied={() => {
              setSelected({});
              setBarRates({});
            }}
          />
        )}
      </View>
    </WithRelooking>
  );
}

function FeesChoice({ userPaysFees }: { userPaysFees: boolean }) {
  const dispatch = useDispatch();
  const isHidden = useSelector(hideUserPaysFees) || !env.enable_user_pays_fees;
  if (isHidden) return null;
  // Either option switches: also the one that is chosen.
  const toggle = () => dispatch(userSavedConditions({ conditions: { userPaysFees: !userPaysFees } }));
  return (
    <View role="radiogroup" style={styles.part}>
      <LocalizedText path={`${TEXTS}/assignFees/title`} style={styles.subtitle} />
      {(['clients', 'pro'] as const).map((payer) => (
        <Checkbox
          radio
          key={payer}
          checked={userPaysFees === (payer === 'clients')}
          localizedLabel={`onlinePayment/assignFees/${payer}`}
          onPress={toggle}
          style={styles.option}
        />
      ))}
    </View>
  );
}

function DepositSwitch({ isDeposit }: { isDeposit: boolean }) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  return (
    <View style={styles.part}>
      <View style={styles.switch}>
        <ToggleSwitch
          isChecked={isDeposit}
          onToggle={(isOn) => dispatch(userChangedIsDeposit({ isDeposit: isOn }))}
          label={translate(`${TEXTS}/deposit/title`)}
          labelPosition="right"
        />
      </View>
      <LocalizedText path={`${TEXTS}/deposit/text1`} style={styles.text} />
      <LocalizedText path={`${TEXTS}/deposit/text2`} style={styles.text} />
    </View>
  );
}

/** Switches all services at once. */
function AllServices() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const isOn = useSelector(onlinePaymentIsEnabledForAllServices);
  const isOff = useSelector(onlinePaymentIsDisabledForAllServices);
  return (
    <ContainerBoxShadow style={styles.box}>
      <LocalizedText role="heading" path={`${TEXTS}/prestationSettings/title`} style={styles.title} />
      <LocalizedText path={`${TEXTS}/prestationSettings/text`} style={styles.text} />
      {isOff && (
        <Message localizedTitle={`${TEXTS}/warning/title`} localizedText={`${TEXTS}/warning/noPrestation/text`} />
      )}
      <View style={styles.switch}>
        <ToggleSwitch
          isChecked={isOn}
          onToggle={() => dispatch(updateServiceOnlinePayment({ isOnlinePayment: !isOn }))}
          label={translate(`${TEXTS}/prestationSettings/allServicesText`)}
          labelPosition="right"
        />
      </View>
    </ContainerBoxShadow>
  );
}

interface SelectedServicesBarProps {
  selected: SelectedServices;
  rates: Rates;
  hasNewRates: boolean;
  change: (rates: Partial<Rates>) => void;
  isDeposit: boolean;
  onApplied: () => void;
}

/** Sets the services that are chosen in the list above. */
function SelectedServicesBar(props: SelectedServicesBarProps) {
  const { selected, rates, hasNewRates, change, isDeposit, onApplied } = props;
  const dispatch = useDispatch();
  const translate = useTranslate();
  const tree = useSelector(businessOrderedServicesTree);
  const settings = useSelector(currentBusinessSettings)?.onlinePayment;
  const isAll = hasSelectedAll(tree, selected);
  const [switched, setSwitched] = useState<boolean>();
  const isOn = switched ?? (isAll || arePaidOnline(tree, selected, settings));
  const apply = () => {
    if (isTooLow(rates, isDeposit)) return;
    const { lateCancellationRate: rateCancel, noShowRate: rateNoShow } = storedRates(rates, isDeposit);
    // Whoever only types rates leaves each of some services as it is.
    const isOnlinePayment = isAll || !hasNewRates ? isOn : switched;
    const chosen = isAll ? {} : { serviceIds: selected };
    dispatch(updateServiceOnlinePayment({ ...chosen, isOnlinePayment, rateCancel, rateNoShow }));
    onApplied();
  };
  const hasLittleRoom = useSelector(isUpright);
  const onOff = (
    <View style={styles.barSwitch}>
      <ToggleSwitch
        isChecked={isOn}
        onToggle={setSwitched}
        label={translate(`${TEXTS}/bottomNav/activateOnlinePayment`, {
          selectedPrestationsNumber: countSelected(selected),
          count: countSelected(selected),
        })}
      />
    </View>
  );
  return (
    <View role="region" style={styles.bar}>
      {hasLittleRoom && onOff}
      <View style={styles.barRow}>
        {!hasLittleRoom && onOff}
        <RateInputs rates={rates} change={change} isDeposit={isDeposit} />
        <Button text="common/apply" onPress={apply} style={styles.button} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey100 },
  error: { marginTop: 16, marginHorizontal: 24 },
  body: { gap: 16, padding: 24 },
  box: { gap: 16, padding: 20 },
  part: { gap: 4 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  subtitle: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.grey800 },
  option: { paddingHorizontal: 0 },
  switch: { flexDirection: 'row' },
  barSwitch: { flexShrink: 1, alignItems: 'flex-start' },
  button: { alignSelf: 'flex-end' },
  barRow: { flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'space-between', gap: 16 },
  bar: {
    gap: 16,
    paddingVertical: 12,
    paddingHorizontal: 24,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.grey300,
    backgroundColor: colors.white,
  },
});
