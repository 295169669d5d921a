import { StyleSheet } from 'react-native';
import { Link } from '../../../components/buttons/Link';
import { colors } from '../../../components/theme/colors';

export const ReaderLink = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Link text={text} onPress={onPress} style={styles.link} textStyle={styles.text} />
);

const styles = StyleSheet.create({
  link: { minHeight: 44, paddingVertical: 0, paddingHorizontal: 10, justifyContent: 'center' },
  text: { color: colors.grey800, fontSize: 13 },
});
