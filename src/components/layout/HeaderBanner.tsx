import { StyleSheet, View } from 'react-native';
import { Button } from '../buttons/Button';
import { Text } from '../Text';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';

interface CallToAction {
  readonly text: string;
  readonly onPress?: () => void;
  readonly disabled?: boolean;
}

export function HeaderBanner({
  title,
  callToActions = [],
}: {
  title: string;
  callToActions?: readonly CallToAction[];
}) {
  return (
    <View style={styles.bar}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <View style={styles.actions}>
        {callToActions.map(({ text, onPress, disabled = false }, index) => (
          <Button key={index} text={text} onPress={onPress} disabled={disabled} style={styles.button} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 16,
    paddingVertical: 12,
    paddingHorizontal: 32,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: colors.grey200,
  },
  title: { flexShrink: 1, color: colors.grey900, fontSize: 16, fontWeight: UI.fontWeights.semiBold },
  actions: { flexDirection: 'row', gap: 12, minHeight: 44 },
  button: { height: 44 },
});
