import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../../../components/LocalizedText';
import { colors } from '../../../components/theme/colors';
import { useTPE } from '../useTPE';
import { ReaderLink } from './ReaderLink';

interface Status {
  readonly text?: string;
  readonly link?: { readonly text: string; readonly onPress: () => void };
}

function statusOf(tpe: ReturnType<typeof useTPE>): Status {
  const { isWifiReader, discovering } = tpe;
  if (isWifiReader && tpe.hasDiscoveredNoReaders) return { text: 'noPairedReaders' };
  if (tpe.updating) return { text: 'currentlyUpdating' };
  if (tpe.connectedReader && tpe.readerIsConnected) {
    const link = { text: 'tpe/pages/connect/actions/disconnect', onPress: tpe.disconnectReader };
    return { text: 'disconnectBeforeDiscovering', link };
  }
  if (tpe.readerIsConnecting) return { text: 'currentlyConnecting' };
  if (isWifiReader && (discovering || tpe.relaunching || !tpe.sdkHasBeenInit)) return { text: 'currentlySearching' };
  if (discovering) {
    return { text: 'currentlyDiscovering', link: { text: 'actions/stop', onPress: tpe.abortDiscoverReaders } };
  }
  if (!tpe.readerIsntConnected) return {};
  return { text: 'fireDiscovering', link: { text: 'actions/search', onPress: tpe.discoverAvailableReaders } };
}

/** What goes on, and the one thing that can be done about it. */
export function DiscoverFooterComponent() {
  const { text, link } = statusOf(useTPE());
  return (
    <View style={styles.foot}>
      {text && <LocalizedText path={`tpe/pages/connect/${text}`} style={styles.text} />}
      {link && <ReaderLink {...link} />}
    </View>
  );
}

const styles = StyleSheet.create({
  foot: {
    minHeight: 52,
    paddingHorizontal: 16,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: 8,
  },
  text: { flexShrink: 1, color: colors.grey800, fontSize: 13 },
});
