import { StyleSheet, View } from 'react-native';
import { Link } from '../../components/buttons/Link';
import { ModalHeader } from '../../components/layers/ModalHeader';
import { OverlayCard } from '../../components/layers/OverlayCard';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { openAddress } from '../../platform/links';
import { registerCertificate } from './certificate';

/** The data of the register's certificate, in the language of the authority that asks for it. */
export function NF525Certificate({ dismiss }: { dismiss?: () => void }) {
  const certificate = registerCertificate();
  if (!certificate) return null;
  const { environment, version, number, issueDate, validUntil, url } = certificate;
  const rows: readonly (readonly [string, string | number | undefined])[] = [
    ['Éditeur', 'BRIVANE'],
    ['Produit', 'BRIVANE'],
    ['Environnement', environment],
    ['Catégorie', 'B'],
    ['Version', version],
    ['Numéro', number],
    ["Date d'émission", issueDate],
    ["Valable jusqu'au", validUntil],
  ];
  return (
    <OverlayCard
      layer={UI.layers.certificateModal}
      onDismiss={dismiss}
      onPressOutside={dismiss}
      aria-label="Certificat NF525"
      style={styles.card}
    >
      <ModalHeader dismiss={dismiss} />
      <View style={styles.content}>
        <Text role="heading" style={styles.title}>
          Le logiciel d'encaissement BRIVANE est certifié NF525
        </Text>
        {rows.map(([label, value]) => (
          <View key={label} style={styles.row}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.value}>{value}</Text>
          </View>
        ))}
        {url !== '' && <Link rawText="Voir le certificat" onPress={() => openAddress(url)} style={styles.link} />}
      </View>
    </OverlayCard>
  );
}

const styles = StyleSheet.create({
  card: { width: 600 },
  content: { paddingHorizontal: 32, paddingBottom: 32, paddingTop: 16 },
  title: {
    fontSize: 18,
    lineHeight: 26,
    fontWeight: UI.fontWeights.bold,
    color: colors.grey900,
    textAlign: 'center',
    marginBottom: 20,
  },
  row: {
    flexDirection: 'row',
    paddingVertical: 8,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.borderGrey,
  },
  label: { width: 200, fontSize: 15, lineHeight: 22, color: colors.grey500 },
  value: { flex: 1, fontSize: 15, lineHeight: 22, color: colors.grey900 },
  link: { marginTop: 20, alignSelf: 'center' },
});
