import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Link } from '../../components/buttons/Link';
import { LocalizedText } from '../../components/LocalizedText';
import { ContainerBoxShadow } from '../../components/layout/ContainerBoxShadow';

const KEPT = [
  { title: 'customers/duplicate/apt', text: 'customers/duplicate/bothAppointments' },
  { title: 'customers/duplicate/loyaltyCard', text: 'customers/duplicate/bothLoyaltyCards' },
  { title: 'customers/duplicate/cures', text: 'customers/duplicate/curesPreserved' },
  { title: 'customers/duplicate/customerInfos', text: 'customers/duplicate/infosConcatened' },
] as const;

/** What the pairs below are, and what is kept of them. */
export function DuplicatesExplanation() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <ContainerBoxShadow style={styles.box}>
      <View style={styles.head}>
        <LocalizedText path="customers/duplicate/duplicatesDetected" style={styles.text} />
        <Link
          text={isOpen ? 'customers/duplicate/mask' : 'customers/duplicate/knowMore'}
          onPress={() => setIsOpen(!isOpen)}
          style={styles.link}
        />
      </View>
      {isOpen && (
        <View style={styles.details}>
          <LocalizedText path="customers/duplicate/ifTooManyDuplicates" />
          <LocalizedText path="customers/duplicate/forInfo" />
          <LocalizedText path="customers/duplicate/moreInfo" />
          {KEPT.map(({ title, text }) => (
            <View key={title} style={styles.point}>
              <LocalizedText path="punctuation/rightSpaceMiddlePoint" />
              <LocalizedText path={title} style={styles.title} />
              <LocalizedText path={text} style={styles.text} />
            </View>
          ))}
        </View>
      )}
    </ContainerBoxShadow>
  );
}

const styles = StyleSheet.create({
  box: { marginBottom: 16, padding: 16 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flexShrink: 1 },
  link: { padding: 8 },
  details: { gap: 8, marginTop: 8 },
  point: { flexDirection: 'row' },
  title: { textDecorationLine: 'underline', marginRight: 6 },
});
