import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Button } from '../../../components/buttons/Button';
import { HeaderBanner } from '../../../components/layout/HeaderBanner';
import { Text } from '../../../components/Text';
import { colors, UI } from '../../../components/theme';
import { currentBusinessCountryCode, currentBusinessLanguage } from '../../../core/business/selectors';
import { addressIn } from '../../../i18n/addresses';
import { supportedLanguage } from '../../../i18n/locale';
import { type Translate, useTranslate } from '../../../i18n/translation';
import { DocumentFrame } from '../../../platform/documentFrame';
import { openAddress } from '../../../platform/links';
import { AcceptCGS } from '../actions';

/** What a salon accepts before it takes cards on a reader, in the language of the salon. */
export function CGSComponent() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const ofBusiness = useTranslate(supportedLanguage(useSelector(currentBusinessLanguage)));
  const isBelgian = useSelector(currentBusinessCountryCode) === 'BE';
  const address = addressIn(ofBusiness, isBelgian ? 'links/gtsBE' : 'links/gts');
  const title = translate('tpe/cgs/title');
  return (
    <View style={styles.page}>
      <HeaderBanner
        title={title}
        callToActions={address ? [{ text: 'tpe/cgs/open', onPress: () => openAddress(address) }] : []}
      />
      <View style={styles.panel}>
        {address ? <DocumentFrame address={address} title={title} /> : <DemoTerms translate={ofBusiness} />}
      </View>
      <View style={styles.foot}>
        <Button noUpcase text="common/accept" onPress={() => dispatch(AcceptCGS())} />
      </View>
    </View>
  );
}

/** Stands there until the installation names a document. */
const DemoTerms = ({ translate }: { translate: Translate }) => (
  <ScrollView contentContainerStyle={styles.terms}>
    <Text role="heading" style={styles.heading}>
      {translate('tpe/cgs/demo/title')}
    </Text>
    {['nothingMoves', 'contract'].map((part) => (
      <Text key={part} style={styles.text}>
        {translate(`tpe/cgs/demo/${part}`)}
      </Text>
    ))}
  </ScrollView>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey000 },
  panel: {
    flex: 1,
    margin: 16,
    overflow: 'hidden',
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 6,
    backgroundColor: colors.white,
  },
  terms: { gap: 12, padding: 32 },
  heading: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { maxWidth: 720, fontSize: 14, lineHeight: 20, color: colors.grey800 },
  foot: { paddingHorizontal: 16, paddingBottom: 16 },
});
