/*
 * Shows a banner whose button starts the registration for a payment account, and below it a
 * scrolling guide to what is needed for that. The guide is constant data made of translation keys:
 * sections contain parts, and parts contain a title, a paragraph and items. Onboarding goes
 * through sections and parts, GuidePart draws whatever a part has, and Bullets draws the items
 * and, by calling itself, their details. The button only dispatches an action with the business
 * and the hasPOS flag; the registration itself happens elsewhere.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { LocalizedText } from '../../components/LocalizedText';
import { HeaderBanner } from '../../components/layout/HeaderBanner';
import { Hr } from '../../components/layout/Hr';
import { WithRelooking } from '../../components/relooking';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { currentBusinessId } from '../../core/globalUI/state';
import { useTranslate } from '../../i18n/translation';
import { userBeganRegistration } from './actions';

/**
 * A string is the translation key of one bullet. The object form puts a second list beneath it,
 * and since its details are plain strings, the nesting ends there.
 */
type Item = string | { readonly item: string; readonly details: readonly string[] };

/**
 * Each field may be missing. The order on screen is title, paragraph, items, in whatever order
 * they are written in the data.
 */
interface Part {
  readonly paragraph?: string;
  readonly title?: string;
  readonly items?: readonly Item[];
}

interface Section {
  /**
   * Also the React key of the section, so two sections can't share a title. Parts are keyed by
   * their index, which is enough because the guide never changes.
   */
  readonly title: string;
  readonly parts: readonly Part[];
}

/**
 * Puts the common prefix before each name: info('cni', 'passeport') gives 'payment/info/cni' and
 * 'payment/info/passeport'. Keys from elsewhere, such as 'payment/register', have to be written
 * out.
 */
const info = (...names: readonly string[]): readonly string[] => names.map((name) => `payment/info/${name}`);

/** What the registration asks for. */
const GUIDE: readonly Section[] = [
  {
    title: 'payment/info/title',
    parts: [
      { paragraph: 'payment/info/registrationStripe' },
      {
        title: 'payment/info/elementDocument',
        items: info('numberIban', 'numberSiren', 'ProofOfAddress', 'documentAcceptCni'),
      },
    ],
  },
  {
    title: 'payment/info/prouveResidence',
    parts: [
      {
        title: 'payment/info/documentAccept',
        items: info('utilityBill', 'declarationOfAFinancialInstitution', 'institutionFederalSentLetter'),
      },
      {
        title: 'payment/info/clean',
        items: [
          'payment/info/dateDocument',
          { item: 'payment/info/downloadDocumentComplet', details: info('documentComplet', 'cleanNameAdress') },
          'payment/info/downloadFormat',
        ],
      },
      {
        title: 'payment/info/documentNoAccept',
        items: info(
          'documentNoAcceptLocation',
          'documentNoAcceptServiceEntreprise',
          'documentNoAcceptInsuranceBill',
          'documentNoAcceptPhoneBill',
        ),
      },
    ],
  },
  {
    title: 'payment/info/prouve',
    parts: [
      {
        title: 'payment/info/documentAccept',
        items: info('documentAcceptPasseport', 'documentAcceptDriveLicense', 'documentAcceptCni'),
      },
      {
        title: 'payment/info/clean',
        items: [
          ...info('color', 'clean', 'photocopy', 'validity'),
          { item: 'payment/info/document', details: info('cni', 'passeport') },
          'payment/info/download',
        ],
      },
    ],
  },
  { title: 'payment/register', parts: [{ title: 'payment/validate', paragraph: 'payment/kbis' }] },
];

/** What a salon sees that has no account with the payment platform yet: the way to one, and what to have at hand. */
export function Onboarding({ hasPOS = false }: { hasPOS?: boolean }) {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const businessId = useSelector(currentBusinessId) ?? '';
  // hasPOS is handed on unchanged from the gate; it is false where the gate is used without it, as
  // on the gift card page.
  const register = () => dispatch(userBeganRegistration({ businessId, hasPOS }));
  return (
    <WithRelooking>
      <View style={styles.page}>
        <HeaderBanner
          title={translate('onlinePayment/dashboard/title')}
          callToActions={[{ text: 'payment/connect_stripe', onPress: register }]}
        />
        <ScrollView contentContainerStyle={styles.guide}>
          {GUIDE.map(({ title, parts }) => (
            <View key={title} style={styles.section}>
              <LocalizedText role="heading" path={title} style={styles.heading} />
              {parts.map((part, index) => (
                <View key={index} style={styles.part}>
                  {index > 0 && <Hr />}
                  <GuidePart {...part} />
                </View>
              ))}
            </View>
          ))}
        </ScrollView>
      </View>
    </WithRelooking>
  );
}

/**
 * The empty default lets a part without items, such as the opening paragraph, pass the length
 * test. The comparison with 0 matters: a bare length of 0 would itself be rendered, and React
 * Native accepts text only inside a Text.
 */
const GuidePart = ({ title, paragraph, items = [] }: Part) => (
  <>
    {title && <LocalizedText path={title} style={styles.title} />}
    {paragraph && <LocalizedText path={paragraph} style={styles.text} />}
    {items.length > 0 && <Bullets items={items} />}
  </>
);

/**
 * The roles tell assistive technology that this is a list, so the drawn dot is hidden from it.
 * Every entry's key must be unique within its own list, but may return in another one.
 */
const Bullets = ({ items }: { items: readonly Item[] }) => (
  <View role="list" style={styles.bullets}>
    {items.map((entry) => {
      // Brings both forms of an item to one shape. 'payment/info/downloadDocumentComplet' has two
      // details and so gets an inner list of two bullets; these are strings, their details are
      // empty, and the recursion stops.
      const { item, details } = typeof entry === 'string' ? { item: entry, details: [] } : entry;
      return (
        <View key={item} role="listitem" style={styles.bullet}>
          <Text aria-hidden style={styles.text}>
            •
          </Text>
          <View style={styles.bulletText}>
            <LocalizedText path={item} style={styles.text} />
            {details.length > 0 && <Bullets items={details} />}
          </View>
        </View>
      );
    })}
  </View>
);

/**
 * In a bullet's row, bulletText takes the width that the dot leaves over, so long texts wrap
 * beside the dot and inner lists are indented by it.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.grey100 },
  guide: { gap: 16, padding: 24 },
  section: {
    gap: 12,
    padding: 20,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey200,
    borderRadius: 6,
    backgroundColor: colors.white,
  },
  heading: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  part: { gap: 8 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colors.grey800 },
  bullets: { gap: 4 },
  bullet: { flexDirection: 'row', gap: 8 },
  bulletText: { flex: 1, gap: 4 },
});
