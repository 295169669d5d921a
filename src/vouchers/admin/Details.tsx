import { StyleSheet } from 'react-native';
import { Text } from '../../components/Text';
import { colors } from '../../components/theme/colors';

/** What a row says beside its name. */
export const Details = ({ text }: { text: string }) => <Text style={styles.details}>{text}</Text>;

const styles = StyleSheet.create({ details: { color: colors.grey800, fontSize: 13 } });
