/*
 * Lays out the full page for card readers: a banner, the current reader if there is one, and below
 * it the list for discovering others. Reader state and the pairing request come from useTPE, while
 * the discovery list gets no props here.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { HeaderBanner } from '../../../components/layout/HeaderBanner';
import { colors } from '../../../components/theme';
import { useTranslate } from '../../../i18n/translation';
import { useTPE } from '../useTPE';
import { ConnectedReaderComponent } from './ConnectedReaderComponent';
import { DiscoverReadersComponent } from './DiscoverReadersComponent';

/** The reader of this tablet, and those that it could have. */
export function ConnectReaderComponent() {
  const translate = useTranslate();
  const { connectedReader, isWifiReader, pairReader } = useTPE();
  // Goes into the banner only while isWifiReader holds; otherwise the banner gets an empty list
  // and shows no action.
  const pairing = { text: 'tpe/pages/connect/actions/pair', onPress: pairReader };
  return (
    <View style={styles.page}>
      <HeaderBanner title={translate('tpe/pages/connect/pageTitle')} callToActions={isWifiReader ? [pairing] : []} />
      <ScrollView contentContainerStyle={styles.body}>
        {connectedReader && <ConnectedReaderComponent reader={connectedReader} />}
        <DiscoverReadersComponent />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey000 },
  body: { padding: 16, gap: 8 },
});
