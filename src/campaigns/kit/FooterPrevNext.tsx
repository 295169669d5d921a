import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/buttons/Button';
import { Icon } from '../../components/Icon';
import { LocalizedText } from '../../components/LocalizedText';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../components/theme/colors';

export interface FooterPrevNextProps {
  prev?: () => void;
  next?: () => void;
  isNextDisable?: boolean;
  /** Translation keys. */
  textPrev?: string;
  textNext?: string;
  isLoading?: boolean;
}

/** The ways back and on, below a step of the wizard. */
export const FooterPrevNext = ({ prev, next, isNextDisable, isLoading = false, ...texts }: FooterPrevNextProps) => (
  <View style={styles.row}>
    {prev ? (
      <Touchable onPress={prev} style={styles.previous}>
        <Icon name="ios-arrow-back" color={colors.grey900} />
        <LocalizedText path={texts.textPrev ?? 'actions/previousLastStep'} style={styles.previousText} />
      </Touchable>
    ) : (
      <View />
    )}
    {next && (
      <Button
        text={isLoading ? 'punctuation/threeDots' : (texts.textNext ?? 'actions/next')}
        onPress={next}
        disabled={isNextDisable || isLoading}
        style={styles.next}
      />
    )}
  </View>
);

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 16 },
  previous: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  previousText: { color: colors.grey900, textDecorationLine: 'underline' },
  next: { height: 44, minWidth: 120 },
});
