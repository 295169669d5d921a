import { StyleSheet } from 'react-native';
import { LocalizedText } from '../../components/LocalizedText';
import { colors } from '../../components/theme/colors';

export const LONGEST_READER_NAME = 150;

/** Says why no further letter can be typed. */
export const TooLongName = ({ name }: { name: string }) =>
  name.length < LONGEST_READER_NAME ? null : (
    <LocalizedText path="tpe/pages/connect/name/length/error" style={styles.error} />
  );

const styles = StyleSheet.create({
  error: { color: colors.red600, fontSize: 13 },
});
