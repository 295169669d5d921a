import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { businessProductsNotDeleted } from '../catalogue/products/state';
import { Button } from '../components/buttons/Button';
import { Link } from '../components/buttons/Link';
import { Checkbox } from '../components/Checkbox';
import { useStoredFields } from '../components/forms/useStoredFields';
import { IntegerInput } from '../components/inputs/IntegerInput';
import { PriceInput } from '../components/inputs/PriceInput';
import { TextInput } from '../components/inputs/TextInput';
import { LocalizedText } from '../components/LocalizedText';
import { ContainerBoxShadow } from '../components/layout/ContainerBoxShadow';
import { HeaderBanner } from '../components/layout/HeaderBanner';
import { ErrorMessage } from '../components/messages/ErrorMessage';
import { WithRelooking } from '../components/relooking';
import { Table } from '../components/tables/Table';
import { colors, UI } from '../components/theme';
import { currentBusinessSettings, isClickAndCollectEnabled } from '../core/business/selectors';
import { env } from '../core/environment';
import { openModal } from '../core/modals';
import type { State } from '../core/store/state';
import { useTranslate } from '../i18n/translation';
import { userOpenedAccount } from '../onlinePayment/account/actions';
import {
  clickAndCollectToggle,
  clickAndShopToggle,
  updateClickAndShopDeliveryFees,
  updateClickAndShopDeliverySentence,
  userRemovedNotifiedAddress,
} from './actions';
import { notifiedAddresses } from './orders/notifiedAddresses';
import { ShopLink, ShopNotice } from './ShopNotice';
import { clickAndCollectMails } from './state';

const SHIPPING = 'onlineShop/clickAndShop';

/** Which of both shops is open though it has nothing to offer. */
function emptyShop(state: State): string | undefined {
  const isCollecting = Boolean(isClickAndCollectEnabled(state));
  const isSending = Boolean(currentBusinessSettings(state)?.clickAndShop?.status);
  const products = businessProductsNotDeleted(state);
  const isOffered = (shop: 'clickAndCollect' | 'clickAndShop') => products.some((product) => Boolean(product[shop]));
  if (isCollecting && isSending) {
    return isOffered('clickAndCollect') || isOffered('clickAndShop') ? undefined : 'noProduct';
  }
  if (isCollecting && !isOffered('clickAndCollect')) return 'noCacProduct';
  return isSending && !isOffered('clickAndShop') ? 'noCasProduct' : undefined;
}

/** How customers can buy online, what a delivery costs, and who hears of their orders. */
export function OnlineShopSettings() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const notice = useSelector(emptyShop);
  const isCollecting = Boolean(useSelector(isClickAndCollectEnabled));
  return (
    <WithRelooking>
      <View style={styles.page}>
        <HeaderBanner
          title={translate('onlineShop/settings/title')}
          callToActions={[
            {
              text: 'paiement/dashboard_stripe_virement',
              onPress: () => dispatch(userOpenedAccount({ showsPayouts: true })),
            },
            { text: 'paiement/dashboard_stripe_account', onPress: () => dispatch(userOpenedAccount({})) },
          ]}
        />
        <ScrollView contentContainerStyle={styles.body}>
          {notice && <ShopNotice name={notice} to="products" />}
          <ContainerBoxShadow style={styles.box}>
            <LocalizedText role="heading" path="onlineShop/settings/howItWorks" style={styles.title} />
            <LocalizedText path="onlineShop/settings/activateLabel" style={styles.text} />
            {env.enable_click_and_shop && <Delivery />}
            <Checkbox
              localizedLabel="clickAndCollect/activate_click_and_collect"
              checked={isCollecting}
              onPress={() => dispatch(clickAndCollectToggle({ toggle: !isCollecting }))}
              style={styles.switch}
            />
          </ContainerBoxShadow>
          <ContainerBoxShadow style={styles.box}>
            <LocalizedText role="heading" path={`${SHIPPING}/dashboard_title`} style={styles.title} />
            <View style={styles.sentence}>
              <LocalizedText path="onlineShop/settings/activatePerProduct" style={styles.text} />
              <LocalizedText path="clickAndCollect/settings/leftSideMenu" style={styles.text} />
              <ShopLink to="products" />
            </View>
            <LocalizedText path="onlineShop/settings/onlineShopBankTransfer" style={styles.text} />
          </ContainerBoxShadow>
          <NotifiedAddresses />
        </ScrollView>
      </View>
    </WithRelooking>
  );
}

type Missing = 'missingFields' | 'missingFees';

/** Whether orders are sent, in how many days, and for how much. */
function Delivery() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const settings = useSelector(currentBusinessSettings)?.clickAndShop;
  const isSending = Boolean(settings?.status);
  const { values, change } = useStoredFields<{
    first: number | null;
    last: number | null;
    carrier: string;
    fees: number | null;
  }>({
    first: settings?.firstDayDeliveryEstimation ?? 3,
    last: settings?.lastDayDeliveryEstimation ?? 5,
    carrier: settings?.parcelCarrier ?? 'La Poste',
    fees: settings?.deliveryFees ?? 0,
  });
  const [error, setError] = useState<Missing>();
  const { first, last, fees } = values;
  const carrier = values.carrier.trim();

  const saveSentence = (displayToast: boolean) => {
    if (!first || !last || !carrier) return false;
    const days = { firstDayDeliveryEstimation: first, lastDayDeliveryEstimation: last };
    dispatch(updateClickAndShopDeliverySentence({ ...days, parcelCarrier: carrier, displayToast }));
    return true;
  };
  const saveFees = (displayToast: boolean) => {
    if (fees === null) return false;
    dispatch(updateClickAndShopDeliveryFees({ deliveryFees: fees, displayToast }));
    return true;
  };
  const toggle = () => {
    dispatch(clickAndShopToggle({ toggle: !isSending }));
    saveSentence(false);
    saveFees(false);
  };

  return (
    <>
      <ErrorMessage error={error} text={`onlineShop/errors/${error}`} />
      <Checkbox
        localizedLabel={`${SHIPPING}/activate_click_and_shop`}
        checked={isSending}
        onPress={toggle}
        style={styles.switch}
      />
      <View style={styles.indented}>
        <LocalizedText path={`${SHIPPING}/explanation_sentence_label`} style={styles.text} />
        <View style={styles.row}>
          <LocalizedText path={`${SHIPPING}/explanation_sentence_1`} style={styles.text} />
          <Days name="firstDay" value={first} setValue={(typed) => change({ first: typed })} />
          <LocalizedText path={`${SHIPPING}/explanation_sentence_2`} style={styles.text} />
          <Days name="lastDay" value={last} setValue={(typed) => change({ last: typed })} />
          <LocalizedText path={`${SHIPPING}/explanation_sentence_3`} style={styles.text} />
          <TextInput
            aria-label={translate(`${SHIPPING}/carrier`)}
            width={180}
            placeholder="La Poste"
            value={values.carrier}
            onChangeText={(typed) => change({ carrier: typed })}
          />
          <Button text="actions/submit" onPress={() => setError(saveSentence(true) ? undefined : 'missingFields')} />
        </View>
        <LocalizedText path={`${SHIPPING}/delivery_fees_label`} style={styles.text} />
        <View style={styles.row}>
          <PriceInput
            aria-label={translate(`${SHIPPING}/delivery_fees_label`)}
            nullify
            noNegativeValue
            value={fees}
            setValue={(typed) => change({ fees: typed })}
          />
          <LocalizedText path={`${SHIPPING}/fee_devise`} style={styles.text} />
          <Button text="actions/submit" onPress={() => setError(saveFees(true) ? undefined : 'missingFees')} />
        </View>
      </View>
    </>
  );
}

interface DaysProps {
  name: string;
  value: number | null;
  setValue: (value: number | null) => void;
}

const Days = ({ name, ...input }: DaysProps) => (
  <IntegerInput
    {...input}
    aria-label={useTranslate()(`${SHIPPING}/${name}`)}
    width={64}
    nullify
    onlyNumerical
    maxValue={100}
  />
);

/** The addresses to which new orders are told. */
function NotifiedAddresses() {
  const dispatch = useDispatch();
  const addresses = notifiedAddresses(useSelector(clickAndCollectMails));
  return (
    <ContainerBoxShadow style={styles.box}>
      <LocalizedText role="heading" path="clickAndCollect/settings/notifyByMail" style={styles.title} />
      <LocalizedText path="clickAndCollect/settings/saveMailAddresses" style={styles.text} />
      <Link
        text="clickAndCollect/add_mail_notification"
        onPress={() => dispatch(openModal('ClickAndCollectNotificationsMails', {}))}
        style={styles.add}
      />
      {addresses.length > 0 && (
        <Table
          scrollEnabled={false}
          header={['clickAndCollect/list_mail', 'clickAndCollect/action']}
          data={addresses}
          formatRow={({ key, email }) => [
            { text: email },
            { text: 'clickAndCollect/supprimer', onPress: () => dispatch(userRemovedNotifiedAddress({ key })) },
          ]}
        />
      )}
    </ContainerBoxShadow>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey100 },
  body: { gap: 16, padding: 24 },
  box: { gap: 12, padding: 20 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.grey800 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  sentence: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  indented: { gap: 12, marginLeft: 34 },
  switch: { paddingHorizontal: 0 },
  add: { alignSelf: 'flex-start', paddingHorizontal: 0 },
});
