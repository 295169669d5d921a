import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Message } from '../../components/messages/Message';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme';
import { hasPOS } from '../../core/business/countryGates';
import { currentBusinessId } from '../../core/globalUI/state';
import { openProfessionalPage } from '../../core/publicPages';
import { useTranslate } from '../../i18n/translation';

/** Says where something is managed, and leads there. */
function Elsewhere({ text, link, path }: { text: string; link: string; path: string }) {
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId);
  return (
    <View style={styles.middle}>
      <Text style={styles.text}>
        {translate(text).trim()}{' '}
        <Text role="link" style={styles.link} onPress={() => openProfessionalPage(businessId, path)}>
          {translate(link)}
        </Text>
      </Text>
    </View>
  );
}

/** The pictures of the public page. */
export function BusinessPictures() {
  const hasRegister = useSelector(hasPOS);
  return (
    <View style={styles.page}>
      <Message localizedTitle="pictures/howToUseHeader" localizedText="pictures/howToUseTextTab" />
      <Elsewhere text="pictures/handle" link="pictures/here" path={`${hasRegister ? '/pos' : ''}/admin/pictures`} />
    </View>
  );
}

/** The salon's own website. */
export function WhiteLabelWebsite() {
  const hasRegister = useSelector(hasPOS);
  return (
    <View style={styles.page}>
      <Elsewhere
        text="whiteLabel/manageText1"
        link="whiteLabel/manageText2"
        path={`${hasRegister ? '' : '/admin'}/whiteLabelWebsite/domain`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, padding: 20 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: {
    maxWidth: 560,
    padding: 24,
    borderRadius: 6,
    backgroundColor: colors.grey200,
    textAlign: 'center',
    fontSize: 14,
    lineHeight: 22,
    color: colors.grey900,
  },
  link: { textDecorationLine: 'underline' },
});
