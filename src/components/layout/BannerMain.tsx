/*
 * Draws a white bar, 56 high, with a single title that is exposed as a heading.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '../Text';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

export const BannerMain = ({ title }: { title: string }) => (
  <View style={styles.bar}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
  </View>
);

/**
 * The height is fixed and the title is centred in it, so a title that wraps doesn't make the bar
 * grow.
 */
const styles = StyleSheet.create({
  bar: {
    height: 56,
    paddingHorizontal: 32,
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.borderGrey,
  },
  title: { color: colors.grey900, fontSize: 14, lineHeight: 20, fontWeight: UI.fontWeights.semiBold },
});
