import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdminIndexItemsSet } from '../../../components/adminIndex/AdminIndexItemsSet';
import { LocalizedText } from '../../../components/LocalizedText';
import { colors, UI } from '../../../components/theme';
import { useTranslate } from '../../../i18n/translation';
import { useTPE } from '../useTPE';
import { DiscoveredReaderComponent } from './DiscoveredReaderComponent';
import { DiscoverFooterComponent } from './DiscoverFooterComponent';
import { ReaderLink } from './ReaderLink';

/** Searches for readers as long as it is in view. Within a window it only connects them. */
export function DiscoverReadersComponent({ isInWindow = false }: { isInWindow?: boolean }) {
  const tpe = useTPE();
  const { readers, hasDiscoveredNoReaders, readerIsConnected, readerIsConnecting, isWifiReader } = tpe;
  const { sdkHasBeenInit, discoverAvailableReaders, abortDiscoverReaders } = tpe;
  useEffect(() => {
    if (!sdkHasBeenInit) return undefined;
    discoverAvailableReaders();
    return () => {
      abortDiscoverReaders();
    };
  }, [sdkHasBeenInit, discoverAvailableReaders, abortDiscoverReaders]);

  const isBusy = readerIsConnecting || readerIsConnected;
  const showsReaders = !isBusy && !hasDiscoveredNoReaders;
  return (
    <View style={styles.box}>
      {!hasDiscoveredNoReaders && <DiscoverHeaderComponent />}
      {showsReaders &&
        readers.map((reader) => (
          <DiscoveredReaderComponent key={reader.serialNumber} reader={reader} isInWindow={isInWindow} />
        ))}
      {!(isWifiReader && tpe.discovering && readers.length > 0 && !readerIsConnecting) && <DiscoverFooterComponent />}
    </View>
  );
}

function DiscoverHeaderComponent() {
  const translate = useTranslate();
  const tpe = useTPE();
  const { discovering, updating, isWifiReader } = tpe;
  const canSearchAgain = isWifiReader && tpe.readers.length > 0 && !tpe.readerIsConnecting;
  const isSearching = isWifiReader ? !tpe.connectedReader && !tpe.readerIsConnected : !updating;
  const kind = isWifiReader ? 'pairedReader' : 'availableReaders';
  return (
    <AdminIndexItemsSet
      title={translate(`tpe/pages/connect/${kind}/title`)}
      additionnalContentsRightSide={[
        discovering &&
          (canSearchAgain ? (
            <ReaderLink text="tpe/pages/connect/availableReaders/relaunchSearch" onPress={tpe.relaunchDiscovering} />
          ) : (
            isSearching && <LocalizedText path="tpe/pages/connect/availableReaders/researching" style={styles.text} />
          )),
      ]}
    />
  );
}

const styles = StyleSheet.create({
  box: {
    overflow: 'hidden',
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 6,
    backgroundColor: colors.white,
  },
  text: { padding: 10, color: colors.grey800, fontSize: 13 },
});
