/*
 * Draws the application and, over it, at most one card chosen from the remote control's state in
 * the store. `useOrderedCard` picks the card's component from the order's status, and the gate
 * renders it after its children, which stay mounted beneath. The cards read the message and its
 * options from the same state and share `CardLayer` for their place on the screen. Their buttons
 * mostly dispatch actions, so a card goes away when the state no longer selects it, not by closing
 * itself.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Link } from '../../components/buttons/Link';
import { InformationIcon } from '../../components/indicators/InformationIcon';
import { InfoCircleIcon } from '../../components/indicators/icons';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { LocalizedText } from '../../components/LocalizedText';
import { Layer } from '../../components/layers/Layer';
import { Toasts } from '../../components/layers/Toasts';
import { WarningMessage } from '../../components/layers/WarningMessage';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors, globalStyles, UI } from '../../components/theme';
import { openStorePage, storePage } from '../../core/storePage';
import { appShouldReload, currentDatabaseIsNotInSync } from '../../data/currentDatabase';
import { useTranslate } from '../../i18n/translation';
import { bundle } from '../../platform/bundle';
import { openAddress } from '../../platform/links';
import { hasSaleAtTill } from '../updates/saleAtTill';
import {
  getRemoteControlState,
  type RemoteControlAnswer,
  userConsentedToTerms,
  userDismissedConsentedToTerms,
  userDismissedRemoteControlUpdate,
  userSubmitRemoteControlToUpdate,
} from './state';

/** Which card, if any, the operator's order puts over the application. */
function useOrderedCard() {
  const order = useSelector(getRemoteControlState);
  const isOutOfSync = useSelector(currentDatabaseIsNotInSync);
  const isSelling = useSelector(hasSaleAtTill);
  switch (order.status) {
    case 'idle':
      // Being out of sync counts only while there is no order: an update, a maintenance or new
      // terms take the place of the reload card.
      return isOutOfSync ? ReloadCard : null;
    case 'update':
      // An optional update stays away once dismissed, and also during a sale; since the sale is
      // read from the store, the card can appear when it ends. A required update ignores both:
      // with `updateIsRequired` true, the card shows even in the middle of a sale.
      return !order.updateIsRequired && (order.updateWasDismissed || isSelling) ? null : UpdateCard;
    case 'maintenance':
      return MaintenanceCard;
    case 'consentToTerms':
      // Unlike an optional update, terms do not wait for the end of a sale: only a dismissal hides
      // them, and only if consent is not required.
      return !order.consentIsRequired && order.consentWasDismissed ? null : TermsCard;
    default:
      return null;
  }
}

/** The application, under the card that the operator ordered. */
export function RemoteControlGate({ children }: { children: ReactNode }) {
  // This is a component, not an element. The cards are defined at module level, so the same order
  // gives the same component at each render and a card keeps its state, such as the pending
  // consent.
  const Card = useOrderedCard();
  return (
    <View style={globalStyles.wrapper}>
      {children}
      {Card && <Card />}
    </View>
  );
}

interface CardLayerProps {
  title: string | undefined;
  /**
   * Drawn after the scrolling part and outside it, so it does not move with the text.
   */
  notices?: ReactNode;
  children: ReactNode;
}

const CardLayer = ({ title, notices, children }: CardLayerProps) => (
  <WithRelooking>
    <Layer role="alertdialog" aria-label={title} layer={UI.layers.remoteControl} style={styles.overlay}>
      {/* However much the operator writes, the buttons can be reached. */}
      <ScrollView contentContainerStyle={styles.place}>{children}</ScrollView>
      {notices}
    </Layer>
  </WithRelooking>
);

/**
 * The operator's message may be a plain text, an object with lines, or missing. 'Hello' gives one
 * line; an empty text, no message or an object without lines gives an empty list, which
 * `MaintenanceCard` uses to fall back on its own description.
 */
const linesOf = (message: RemoteControlAnswer['message']): readonly string[] => {
  if (typeof message === 'string') return message ? [message] : [];
  return message?.lines ?? [];
};

const Paragraphs = ({ lines }: { lines: readonly string[] }) =>
  lines.map((line, index) => (
    <Text key={index} style={styles.text}>
      {line}
    </Text>
  ));

/**
 * Offers no way to dismiss it: the card stays until the application reloads or the state changes.
 */
function ReloadCard() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  return (
    <CardLayer title={translate('misc/reloadApp/title')}>
      <WarningMessage
        icon={WarningIcon}
        localizedTitle="misc/reloadApp/title"
        submitButtonText="misc/reloadApp/reload"
        onSubmit={() => dispatch(appShouldReload())}
      >
        <LocalizedText path="misc/reloadApp/description" style={styles.text} />
      </WarningMessage>
    </CardLayer>
  );
}

/**
 * Leads to the store page where there is one, and otherwise restarts the bundle. A required update
 * passes no `onDismiss`, so the card has no handler for putting it off.
 */
function UpdateCard() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const { message, updateIsRequired } = useSelector(getRemoteControlState);
  return (
    <CardLayer title={translate('appUpdate/newVersion')}>
      <WarningMessage
        icon={WarningIcon}
        localizedTitle="appUpdate/newVersion"
        wrapperStyle={styles.wide}
        submitButtonText="appUpdate/update"
        onSubmit={storePage() ? openStorePage : () => bundle.restart()}
        cancelButtonText="appUpdate/later"
        onDismiss={updateIsRequired ? undefined : () => dispatch(userDismissedRemoteControlUpdate())}
      >
        <Paragraphs lines={linesOf(message)} />
      </WarningMessage>
    </CardLayer>
  );
}

function MaintenanceCard() {
  const translate = useTranslate();
  // The translation is shared with the maintenance screen and may end with a full stop, which a
  // card's title drops: 'Maintenance.' becomes 'Maintenance'. Stops elsewhere in the text stay.
  const title = translate('misc/maintenance/title').replace(/\.$/, '');
  const lines = linesOf(useSelector(getRemoteControlState).message);
  return (
    <CardLayer title={title}>
      <WarningMessage icon={WarningIcon} title={title}>
        {lines.length > 0 ? (
          <Paragraphs lines={lines} />
        ) : (
          <LocalizedText path="misc/maintenance/description" style={styles.text} />
        )}
      </WarningMessage>
    </CardLayer>
  );
}

const OptionalTermsIcon = () => (
  <InformationIcon color={colors.yellow500} backgroundColor={colors.yellow100} borderColor={colors.yellow200} />
);

function TermsCard() {
  const dispatch = useDispatch();
  const terms = useSelector(getRemoteControlState);
  const [isPending, setIsPending] = useState(false);
  // Held in a constant so that TypeScript still knows, inside the press handler below, that the
  // link is there.
  const { link } = terms;
  // The button turns to pending first, then the terms' id goes out to `submitConsent`, which sends
  // it to the server and reports the outcome as a toast. The second action tells the store of the
  // consent without waiting for that outcome.
  const consent = () => {
    setIsPending(true);
    dispatch(userSubmitRemoteControlToUpdate({ termsId: terms.termsId }));
    dispatch(userConsentedToTerms());
  };
  return (
    <CardLayer title={terms.title} notices={<Toasts />}>
      <WarningMessage
        icon={terms.consentIsRequired ? WarningIcon : OptionalTermsIcon}
        title={terms.title}
        submitButtonText={terms.consentText}
        submitIsPending={isPending}
        onSubmit={consent}
        cancelButtonText={terms.dismissText}
        onDismiss={terms.consentIsRequired ? undefined : () => dispatch(userDismissedConsentedToTerms())}
      >
        <Paragraphs lines={linesOf(terms.message)} />
        {link && (
          <View style={styles.link}>
            <InfoCircleIcon color={colors.grey800} />
            <Link rawText={terms.linkText || link} onPress={() => openAddress(link)} />
          </View>
        )}
      </WarningMessage>
    </CardLayer>
  );
}

/**
 * With `flexGrow`, a short card is centred in the full height, while a long one makes the content
 * taller than the screen and scrolls.
 */
const styles = StyleSheet.create({
  overlay: { backgroundColor: colors.overlay },
  place: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  wide: { width: 600 },
  text: { color: colors.grey900, fontSize: 14, lineHeight: 20, textAlign: 'center', marginBottom: 12 },
  link: { flexDirection: 'row', alignItems: 'center' },
});
