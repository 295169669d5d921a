import { StyleSheet, View } from 'react-native';
import { MaterialIcons } from '../MaterialIcons';
import { colors } from '../theme/colors';

export function WarningIcon() {
  return (
    <View style={styles.circle}>
      <MaterialIcons name="warning" size={24} color={colors.red600} />
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    width: 52,
    height: 52,
    borderRadius: 26,
    marginBottom: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.red100,
  },
});
