/*
 * Draws the account menu over the left panel: links and status of the salon, its documents, the
 * language, a change of salon and the way out. The groups of rows read the store for themselves,
 * and their entries end up as MenuRow, those with a translated address by way of LinkRow. Leaving
 * goes through a prompt, whose callback dispatches the real action. The certificate and the
 * language picker first dispatch a change of the dropdown and then open a modal. LeftPanelHeader
 * recognises the open menu by this very component, so toggling has to pass the same reference.
 */
import {
  mdiCertificateOutline,
  mdiHelpCircleOutline,
  mdiInformationOutline,
  mdiLogout,
  mdiPhoneOutline,
  mdiSwapHorizontal,
  mdiTranslate,
  mdiWeb,
  mdiWifi,
  mdiWifiOff,
} from '@mdi/js';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { changeBusinessPrompt, signOutPrompt } from '../auth/leavingPrompts';
import { userRequestedUnauth } from '../auth/state';
import { Glyph } from '../components/Glyph';
import { CookieIcon, InfoCircleIcon, PrivacyShieldIcon } from '../components/indicators/icons';
import { colors, UI } from '../components/theme';
import { changeBusiness } from '../core/business/actions';
import { hideNF525, hidePolicies, hideStripeTPE } from '../core/business/countryGates';
import { useCustomerCarePhone } from '../core/business/customerCare';
import {
  businessHasStripeTPEModuleEnabledSelector,
  currentBusiness,
  currentBusinessCountryCode,
  currentBusinessLanguage,
} from '../core/business/selectors';
import type { PromptRecord } from '../core/globalUI/records';
import {
  currentDropdownChanged,
  currentDropdownWasToggled,
  currentPromptHasChanged,
  getLeftPanelWidth,
  isConnected,
  isOnline,
} from '../core/globalUI/state';
import { openModal } from '../core/modals';
import { publicPageOfBusiness } from '../core/publicPages';
import type { State } from '../core/store/state';
import { openStorePage, storePage } from '../core/storePage';
import { addressIn } from '../i18n/addresses';
import { getLanguage, supportedLanguage } from '../i18n/locale';
import { type Translate, useTranslate } from '../i18n/translation';
import { openAddress } from '../platform/links';
import { registerCertificate } from '../pos/certificate/certificate';
import { MenuRow } from './MenuRow';
import { PanelHeader } from './PanelHeader';

/** The salon takes cards with a terminal of ours, whose terms then apply. */
const usesCardTerminal = (state: State): boolean =>
  !hideStripeTPE(state) &&
  businessHasStripeTPEModuleEnabledSelector(state) &&
  currentBusiness(state)?.settings.tpe?.readerUsed !== 'other';

/** The salon's links, documents and settings of the account, over the left panel. */
export function AccountMenu() {
  const dispatch = useDispatch();
  const width = useSelector(getLeftPanelWidth);
  // Only beside a docked panel does this layer bring its own dark overlay; a floating panel
  // already has the backdrop that MenuWrapper draws.
  const isDocked = useSelector(({ globalUI }: State) => !globalUI.leftPanelShouldFloat);
  // The name is used as a flag here: if it is absent or empty, the row for changing the salon is
  // left out.
  const hasSeveralBusinesses = useSelector(({ auth }: State) => Boolean(auth.availableBusinessName));
  const online = useSelector(isOnline);
  // Nothing is left at the tap itself: the prompt goes into the store, and changeBusiness or
  // userRequestedUnauth is dispatched only from the callback handed to it. The prompts also
  // receive whether the device is online.
  const ask = (prompt: PromptRecord) => dispatch(currentPromptHasChanged(prompt));
  const translate = useTranslate();
  return (
    <View style={[styles.layer, isDocked && styles.dimmed]}>
      <View role="menu" style={[styles.panel, { width }]}>
        <PanelHeader accountIsOpen onAccount={() => dispatch(currentDropdownChanged())} />
        <ScrollView>
          <SalonRows />
          <DocumentRows />
          <LanguageRow />
          {hasSeveralBusinesses && (
            <MenuRow
              icon={<Sign path={mdiSwapHorizontal} />}
              text={translate('auth/button/changeBusiness')}
              onPress={() => ask(changeBusinessPrompt(online, () => dispatch(changeBusiness())))}
            />
          )}
        </ScrollView>
        <View style={styles.lastRow}>
          <MenuRow
            testID="logout-btn"
            icon={<Sign path={mdiLogout} />}
            text={translate('auth/button/logout')}
            onPress={() => ask(signOutPrompt(online, () => dispatch(userRequestedUnauth())))}
          />
        </View>
      </View>
    </View>
  );
}

interface LinkRowProps {
  icon: ReactNode;
  /**
   * A translation key like the link, not the finished text: LinkRow translates it.
   */
  text: string;
  /** Key of the text that holds the address. Without an address there is no row. */
  link: string;
  /** In whose language the document is. */
  inLanguage?: Translate;
}

function LinkRow({ icon, text, link, inLanguage }: LinkRowProps) {
  const translate = useTranslate();
  // The label follows the reader and the address follows the document. For a French salon read in
  // English, the row is labelled in English while the terms open from the address in the French
  // texts. Without inLanguage both use the reader's language.
  const address = addressIn(inLanguage ?? translate, link);
  return address ? <MenuRow icon={icon} text={translate(text)} onPress={() => openAddress(address)} /> : null;
}

/**
 * Rows without a press handler, such as the connection and the telephone number, are there to be
 * read only. The version can be tapped only if there is a store page to open.
 */
function SalonRows() {
  const translate = useTranslate();
  const publicPage = useSelector(publicPageOfBusiness);
  // The salon's language decides about the help center, not the one the reader has chosen: for
  // 'nl' the row is dropped before its address is even looked up.
  const language = useSelector(currentBusinessLanguage);
  const connected = useSelector(isConnected);
  const appVersion = useSelector(({ globalUI }: State) => globalUI.currentAppVersion);
  const phone = useCustomerCarePhone();
  return (
    <>
      {publicPage && (
        <MenuRow
          icon={<Sign path={mdiWeb} />}
          text={translate('accMenu/seeMyPage')}
          onPress={() => openAddress(publicPage)}
        />
      )}
      {language !== 'nl' && (
        <LinkRow icon={<Sign path={mdiHelpCircleOutline} />} text="accMenu/helpCenter" link="link/helpCenter" />
      )}
      <MenuRow
        icon={<Sign path={connected ? mdiWifi : mdiWifiOff} color={connected ? colors.green500 : colors.red600} />}
        text={translate(connected ? 'accMenu/connected' : 'accMenu/deconnected')}
        color={connected ? undefined : colors.red600}
      />
      <MenuRow
        icon={<Sign path={mdiInformationOutline} />}
        text={translate('accMenu/version', { appVersion })}
        onPress={storePage() ? openStorePage : undefined}
      />
      {phone && (
        <MenuRow
          icon={<Sign path={mdiPhoneOutline} />}
          text={translate('auth/accMenu/customerContact', { tel: phone })}
        />
      )}
    </>
  );
}

/**
 * Which documents appear depends on the salon: the country picks the Belgian or the general key,
 * and the selectors that hide things can take out the certificate and both policies. The
 * certificate also needs registerCertificate() to return something.
 */
function DocumentRows() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const certificateIsHidden = useSelector(hideNF525);
  const isBelgian = useSelector(currentBusinessCountryCode) === 'BE';
  // A second translator, bound to the salon's language, for the terms alone. The policies further
  // down are given none and so open in the reader's language.
  const ofBusiness = useTranslate(supportedLanguage(useSelector(currentBusinessLanguage)));
  // Missing terminal settings count as a terminal of ours, since undefined differs from 'other'.
  // With the module enabled and not hidden, a salon without tpe settings gets the row, and one
  // with readerUsed 'other' does not.
  const hasTerminal = useSelector(usesCardTerminal);
  const policiesAreHidden = useSelector(hidePolicies);
  return (
    <>
      <LinkRow
        icon={<InfoCircleIcon />}
        text="accMenu/seeTCU"
        link={isBelgian ? 'links/tcuBE' : 'links/tcu'}
        inLanguage={ofBusiness}
      />
      {hasTerminal && (
        <LinkRow
          icon={<InfoCircleIcon />}
          text="accMenu/seeGTS"
          link={isBelgian ? 'links/gtsBE' : 'links/gts'}
          inLanguage={ofBusiness}
        />
      )}
      {!certificateIsHidden && registerCertificate() && (
        <MenuRow
          icon={<Sign path={mdiCertificateOutline} />}
          text={translate('auth/button/nf525')}
          onPress={() => {
            // The dropdown is changed before the modal is opened, so that the menu does not stay
            // in the store as the open dropdown behind it.
            dispatch(currentDropdownChanged());
            dispatch(openModal('NF525Certificate'));
          }}
        />
      )}
      {!policiesAreHidden && (
        <>
          <LinkRow icon={<CookieIcon />} text="accMenu/cookiePolicy" link="links/cookiePolicy" />
          <LinkRow icon={<PrivacyShieldIcon />} text="accMenu/privacyPolicy" link="links/privacyPolicy" />
        </>
      )}
    </>
  );
}

function LanguageRow() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  // May be undefined, hence the optional call below; a language such as 'fr' is shown as 'FR'.
  const language = useSelector(getLanguage);
  return (
    <MenuRow
      icon={<Sign path={mdiTranslate} />}
      text={translate('accMenu/language', { language: language?.toUpperCase() })}
      onPress={() => {
        // A toggle closes the menu here because this row is drawn only while the menu is open.
        // AccountMenu is read at the tap, so using it inside its own child makes no trouble.
        dispatch(currentDropdownWasToggled({ component: AccountMenu }));
        dispatch(openModal('LanguageSelector'));
      }}
    />
  );
}

/**
 * A constant, unlike the hoisted functions above that use it: this works because they run only at
 * drawing, after the whole module has been evaluated.
 */
const Sign = ({ path, color = colors.green800 }: { path: string; color?: string }) => (
  <Glyph path={path} size={20} color={color} />
);

const styles = StyleSheet.create({
  layer: { flex: 1, alignItems: 'flex-start' },
  dimmed: { backgroundColor: colors.overlay },
  panel: {
    flex: 1,
    backgroundColor: colors.white,
    borderRightWidth: UI.borderWidth,
    borderRightColor: colors.borderGrey,
  },
  lastRow: { borderTopWidth: UI.borderWidth, borderTopColor: colors.grey200 },
});
