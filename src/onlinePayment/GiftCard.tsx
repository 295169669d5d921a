/*
 * Lays out the page on gift cards: a form with a back arrow, and in it headings, the field for the
 * validity and a run of explanatory texts. All of that stands inside the gate, so a salon without
 * a payment account gets the onboarding instead. The page keeps no state; the validity field reads
 * and changes the store itself.
 */
import { StyleSheet, View } from 'react-native';
import { Form } from '../components/forms/Form';
import { LocalizedText } from '../components/LocalizedText';
import { WithRelooking } from '../components/relooking';
import { colors, UI } from '../components/theme';
import { ConnectAccountGate } from './account/ConnectAccountGate';
import { GiftCardValidity } from './GiftCardValidity';

/**
 * Names below giftCard/, shown in this order. Each is also the React key of its text, so none may
 * occur twice.
 */
const TEXTS = ['canActivate', 'explanation', 'case1', 'case2', 'case3', 'weeklyPayments'];

/** How gift cards are sold online, and for how long they last. */
export const GiftCard = ({ dismiss }: { dismiss?: () => void }) => (
  <WithRelooking>
    <Form headerActions={[{ icon: 'md-arrow-back', onPress: dismiss }]}>
      <ConnectAccountGate>
        <View style={styles.page}>
          <LocalizedText role="heading" path="giftCard/functioning" style={styles.title} />
          <LocalizedText role="heading" path="giftCard/conditions" style={styles.subtitle} />
          <GiftCardValidity label="giftCard/validityPeriod" unit="giftCard/month" />
          {TEXTS.map((text) => (
            <LocalizedText key={text} path={`giftCard/${text}`} style={styles.text} />
          ))}
        </View>
      </ConnectAccountGate>
    </Form>
  </WithRelooking>
);

const styles = StyleSheet.create({
  page: { gap: 12 },
  title: { fontSize: 18, lineHeight: 24, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  subtitle: { fontSize: 16, lineHeight: 22, fontWeight: UI.fontWeights.semiBold, color: colors.grey900 },
  text: { fontSize: 14, lineHeight: 20, color: colors.grey800 },
});
