/*
 * Draws at most one banner over the top of the screen and closes the explanation of an outage when
 * the connection returns. Selectors bring in the state, and presses go back to the store as
 * actions, which draw the banner anew. The order of the checks decides what is seen: nothing
 * before loading or during a customer search, then closed booking, then the connection warning
 * that fits the minutes offline.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Icon } from '../../components/Icon';
import { LocalizedText } from '../../components/LocalizedText';
import { shadows } from '../../components/layers/shadows';
import { Touchable } from '../../components/Touchable';
import { colors, UI } from '../../components/theme';
import { businessHasClosedOnlineAppointments } from '../../core/business/selectors';
import { minutesOffline } from '../../core/connection/minutesOffline';
import {
  appHasLoaded,
  currentPromptHasChanged,
  getIsLargeScreen,
  hideNoInternetWarning,
  isConnected,
  noInternetWarningIsHidden,
} from '../../core/globalUI/state';
import type { State } from '../../core/store/state';
import { useTranslate } from '../../i18n/translation';

/**
 * With no prompt open the comparison is with undefined and gives false.
 */
const isExplained = ({ globalUI }: State): boolean => globalUI.currentPrompt?.key === 'NO_CONNECTION';

/** The open customer search stands where the banner does, which would hide what is being typed. */
const isSearching = ({ globalUI }: State): boolean => globalUI.currentRoute?.name === 'AutocompleteHack';

/** The banner at the top of the screen: online booking is closed, or the connection is lost. */
export function Notifications() {
  const dispatch = useDispatch();
  const bookingIsClosed = useSelector(businessHasClosedOnlineAppointments);
  const minutes = useSelector(minutesOffline);
  const hasLoaded = useSelector(appHasLoaded);
  const connected = useSelector(isConnected);
  const explained = useSelector(isExplained);
  const searching = useSelector(isSearching);

  // Holds the connection as the last effect saw it. It starts with the present value, so mounting
  // with a connection does not count as getting it back, and writing to it causes no render.
  const wasConnected = useRef(connected);
  useEffect(() => {
    // Nothing is left to explain once the connection is back. The register opens the same prompt with a connection.
    if (connected && !wasConnected.current && explained) dispatch(currentPromptHasChanged(null));
    // Must follow the check above, which would otherwise compare the new value with itself. The
    // effect also runs when `explained` changes; by then this is true for a standing connection,
    // so a prompt opened online is left alone.
    wasConnected.current = connected;
  }, [connected, explained, dispatch]);

  // The early returns come after the hooks, which React needs in the same order on each render.
  // The effect above thus works even while no banner is drawn.
  if (!hasLoaded || searching) return null;
  // Returns even when that banner has been hidden, so closing it does not uncover a connection
  // warning.
  if (bookingIsClosed) return <ClosedBookingBanner />;
  // Covers a missing value as well as 0. Both limits belong to the stronger side: a value equal to
  // the first shows the small banner, one equal to the second the large one.
  if (!minutes || minutes < UI.showConnectionWarningAfter) return null;
  return minutes < UI.showFatConnectionWarningAfter ? (
    <Banner style={styles.small}>
      <LocalizedText path="ui/connectionLost" style={styles.text} />
    </Banner>
  ) : (
    <LongLostConnectionBanner />
  );
}

/**
 * The outer view spans the whole width to centre the banner, and lets touches beside it through.
 * The given style comes last, so it can override the shared ones.
 */
const Banner = ({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={styles.place}>
    <View role="status" style={[styles.banner, shadows.panel, style]}>
      {children}
    </View>
  </View>
);

function ClosedBookingBanner() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  // The flag lives in the store and not in this component, so a hidden banner stays hidden when a
  // customer search unmounts it and then ends.
  const isHidden = useSelector(noInternetWarningIsHidden);
  if (isHidden) return null;
  return (
    <Banner style={[styles.small, styles.closable]}>
      <LocalizedText path="openingHours/closedWarning" style={[styles.text, styles.closableText]} />
      <Icon
        name="md-close"
        size={20}
        aria-label={translate('actions/close')}
        onPress={() => dispatch(hideNoInternetWarning())}
      />
    </Banner>
  );
}

function LongLostConnectionBanner() {
  const dispatch = useDispatch();
  // While the explanation is open only the link goes; the warning itself stays.
  const explained = useSelector(isExplained);
  const isLargeScreen = useSelector(getIsLargeScreen);
  return (
    <Banner style={isLargeScreen ? styles.largest : styles.large}>
      <LocalizedText path="ui/connectionLostFat" style={styles.text} />
      {!explained && (
        <Touchable
          isSmall
          style={styles.details}
          onPress={() => dispatch(currentPromptHasChanged({ key: 'NO_CONNECTION' }))}
        >
          <LocalizedText path="ui/connectionLostDetailsLink" style={[styles.text, styles.link]} />
        </Touchable>
      )}
    </Banner>
  );
}

/**
 * Texts take no touches themselves: a press on the link's words reaches the `Touchable` around
 * them, and one on the plain warning passes to the screen beneath.
 */
const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    alignItems: 'center',
    zIndex: UI.layers.noInternet,
    pointerEvents: 'box-none',
  },
  banner: {
    // The customer search beneath stays in use: only what can be pressed takes touches.
    pointerEvents: 'box-none',
    padding: 10,
    backgroundColor: colors.yellow100,
    borderWidth: UI.borderWidth,
    borderTopWidth: 0,
    borderColor: colors.yellow400,
    borderBottomLeftRadius: 6,
    borderBottomRightRadius: 6,
  },
  small: { width: 200 },
  large: { width: 268 },
  largest: { width: 368 },
  closable: { flexDirection: 'row', alignItems: 'center' },
  closableText: { flex: 1 },
  text: { pointerEvents: 'none', fontSize: 14, lineHeight: 20, color: colors.grey900, textAlign: 'center' },
  details: { alignSelf: 'center' },
  link: { textDecorationLine: 'underline' },
});
