import { mdiAccountPlusOutline, mdiCakeVariantOutline, mdiClockOutline, mdiReplay } from '@mdi/js';
import { StyleSheet, View } from 'react-native';
import { Glyph } from '../../components/Glyph';
import { LocalizedText } from '../../components/LocalizedText';
import type { DropdownContentProps } from '../../components/layers/DropdownWrapper';
import { Modal } from '../../components/layers/Modal';
import { Touchable } from '../../components/Touchable';
import { Tag } from '../../components/tables/Tag';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import type { StandingRule } from '../targets';

export type CampaignCard = 'punctual' | StandingRule;

/** The name under which the texts know a card, and its drawing. */
const CARDS: readonly { readonly card: CampaignCard; readonly name: string; readonly icon: string }[] = [
  { card: 'punctual', name: 'classic', icon: mdiClockOutline },
  { card: 'birthday', name: 'birthday', icon: mdiCakeVariantOutline },
  { card: 'new_client', name: 'newclients', icon: mdiAccountPlusOutline },
  { card: 'not_retake_rdv', name: 'inactive', icon: mdiReplay },
];

interface CampaignTypeCardsProps extends DropdownContentProps {
  goCreateCampaign: (card: CampaignCard) => void;
}

/** The kinds of campaigns, to begin one. */
export const CampaignTypeCards = ({ goCreateCampaign, dismiss }: CampaignTypeCardsProps) => (
  <Modal titlePath="admin/smsAndEmails/newCampaign/creation" dismiss={dismiss} childrenStyle={styles.cards}>
    {CARDS.map(({ card, name, icon }) => (
      <Touchable
        key={card}
        onPress={() => {
          dismiss();
          goCreateCampaign(card);
        }}
        style={styles.card}
      >
        <View style={styles.head}>
          <Glyph path={icon} size={24} color={colors.grey800} />
          <LocalizedText path={`admin/smsAndEmails/${name}/title`} style={styles.title} />
        </View>
        <LocalizedText path={`admin/smsAndEmails/${name}/textInfo`} style={styles.text} />
        {card === 'punctual' ? (
          <Tag type="blue" localizedText="admin/smsAndEmails/punctual/title" />
        ) : (
          <Tag type="green" localizedText="admin/smsAndEmails/automated/title" />
        )}
      </Touchable>
    ))}
  </Modal>
);

const styles = StyleSheet.create({
  cards: { width: 680, maxWidth: '100%', padding: 20, flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  card: {
    width: 312,
    flexGrow: 1,
    gap: 12,
    padding: 16,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    borderRadius: 6,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flexShrink: 1, color: colors.grey900, fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold },
  text: { flexGrow: 1, color: colors.grey800, fontSize: 14, lineHeight: 20 },
});
