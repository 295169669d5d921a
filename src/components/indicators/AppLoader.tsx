import { StyleSheet, View } from 'react-native';
import { LocalizedText } from '../LocalizedText';
import { colors } from '../theme/colors';
import { UI } from '../theme/ui';
import { ActivityIndicator } from './ActivityIndicator';

/** The white screen of the start; until it is known whether someone is signed in, it stays empty. */
export function AppLoader({ authIsDefined }: { authIsDefined?: boolean }) {
  return (
    <View style={styles.screen}>
      {authIsDefined ? (
        <>
          <ActivityIndicator discrete inline size="small" color={colors.green500} />
          <LocalizedText path="common/loading" style={styles.text} />
        </>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.white },
  text: { marginTop: 13, color: colors.grey900, fontSize: 14, fontWeight: UI.fontWeights.semiBold },
});
