import { type ReactNode, useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../../components/buttons/Button';
import { Checkbox } from '../../../components/Checkbox';
import { useStoredFields } from '../../../components/forms/useStoredFields';
import { LocalizedText } from '../../../components/LocalizedText';
import { HeaderBanner } from '../../../components/layout/HeaderBanner';
import { colors, UI } from '../../../components/theme';
import { businessHasAcceptedCGS } from '../../../core/business/selectors';
import { ROUTES } from '../../../core/routeNames';
import { useTranslate } from '../../../i18n/translation';
import { userOpenedAccount } from '../../../onlinePayment/account/actions';
import { ConnectAccountGate } from '../../../onlinePayment/account/ConnectAccountGate';
import type { CurrentRoute } from '../../../shell/routes/currentRoute';
import { SaveSettings } from '../actions';
import { selectTPESettings } from '../state';
import { useTPE } from '../useTPE';
import { CGSComponent } from './CGSComponent';
import { chosenReader, isStored, shownSettings } from './terminalSettings';

interface SettingsProps {
  currentRoute: CurrentRoute;
  onRouteChanged: (setIndex: number, childIndex: number) => void;
}

/** The terms until the salon has accepted them, then the way to a payment account, then the terminal's settings. */
export const SettingsComponent = (place: SettingsProps) =>
  useSelector(businessHasAcceptedCGS) ? (
    <ConnectAccountGate hasPOS>
      <TerminalSettings {...place} />
    </ConnectAccountGate>
  ) : (
    <CGSComponent />
  );

const READERS = [
  ['stripe', 'stripeReader'],
  ['other', 'otherReader'],
  ['multi', 'stripeAndOtherReader'],
] as const;

function TerminalSettings({ currentRoute, onRouteChanged }: SettingsProps) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const { isWifiReader } = useTPE();
  const stored = useSelector(selectTPESettings);
  const { values, change } = useStoredFields(useMemo(() => shownSettings(stored), [stored]));
  const { readerUsed, printMerchantReceipt, hasTips } = values;
  const usesOurReaders = readerUsed !== 'other';
  const showPayouts = () => {
    const { setIndex, siblings = [] } = currentRoute;
    onRouteChanged(
      setIndex,
      siblings.findIndex(({ value }) => value === ROUTES.ONLINE_PAYMENT_PAYOUT),
    );
  };
  return (
    <View style={styles.page}>
      <HeaderBanner
        title={translate('tpe/pages/settings/pageTitle')}
        callToActions={[
          { text: 'tpe/pages/settings/actions/myTransfers', onPress: showPayouts },
          { text: 'tpe/pages/settings/actions/myPaymentAccount', onPress: () => dispatch(userOpenedAccount()) },
        ]}
      />
      <ScrollView contentContainerStyle={styles.body}>
        <Part title="choiceTitle" subtitle="choiceText">
          <View role="radiogroup">
            {READERS.map(([reader, label]) => (
              <Option
                key={reader}
                label={label}
                isChosen={readerUsed === reader}
                choose={() => change(chosenReader(reader, printMerchantReceipt))}
              />
            ))}
          </View>
        </Part>
        {usesOurReaders && (
          <Part title="merchantReceiptTitle" subtitle="merchantReceiptSubTitle" texts={['merchantReceiptText']}>
            <YesOrNo
              isYes={printMerchantReceipt === true}
              choose={(isYes) => change({ printMerchantReceipt: isYes })}
            />
          </Part>
        )}
        {usesOurReaders && isWifiReader && (
          <Part title="tipsTitle" subtitle="tipsSubTitle" texts={['tipsTiming', 'tipsText']}>
            <YesOrNo isYes={hasTips} choose={(isYes) => change({ hasTips: isYes })} />
          </Part>
        )}
        <Button
          noUpcase
          text="tpe/pages/settings/actions/save"
          disabled={isStored(values, stored)}
          onPress={() => dispatch(SaveSettings(values))}
        />
      </ScrollView>
    </View>
  );
}

interface PartProps {
  title: string;
  subtitle: string;
  texts?: readonly string[];
  children: ReactNode;
}

function Part({ title, subtitle, texts = [], children }: PartProps) {
  const translate = useTranslate();
  return (
    <View role="group" aria-label={translate(`tpe/pages/settings/${title}`)} style={styles.part}>
      <LocalizedText role="heading" path={`tpe/pages/settings/${title}`} style={styles.title} />
      <LocalizedText path={`tpe/pages/settings/${subtitle}`} style={styles.subtitle} />
      {texts.map((text) => (
        <LocalizedText key={text} path={`tpe/pages/settings/${text}`} style={styles.text} />
      ))}
      {children}
    </View>
  );
}

const Option = ({ label, isChosen, choose }: { label: string; isChosen: boolean; choose: () => void }) => (
  <Checkbox
    radio
    checked={isChosen}
    localizedLabel={`tpe/pages/settings/checkbox/${label}`}
    onPress={choose}
    style={styles.option}
  />
);

const YesOrNo = ({ isYes, choose }: { isYes: boolean; choose: (isYes: boolean) => void }) => (
  <View role="radiogroup">
    <Option label="yes" isChosen={isYes} choose={() => choose(true)} />
    <Option label="no" isChosen={!isYes} choose={() => choose(false)} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  body: { padding: 32, gap: 24 },
  part: { gap: 8, paddingBottom: 16, borderBottomWidth: UI.borderWidth, borderBottomColor: colors.grey200 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  subtitle: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { maxWidth: 720, fontSize: 14, lineHeight: 20, color: colors.grey800 },
  option: { paddingHorizontal: 0 },
});
