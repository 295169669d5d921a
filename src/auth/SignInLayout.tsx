import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Link } from '../components/buttons/Link';
import { AppLogo } from '../components/indicators/AppLogo';
import { colors, UI } from '../components/theme';
import type { State } from '../core/store/state';
import { openStorePage, storePage } from '../core/storePage';
import { useTranslate } from '../i18n/translation';

const LOGO_RATIO = 11;
const LOGO_MARGIN = 24;

/** Two halves: on the left a card, on the right the logo with whatever a screen adds to it. */
export function SignInLayout({ children, aside }: { children: ReactNode; aside?: ReactNode }) {
  const translate = useTranslate();
  const { width } = useWindowDimensions();
  const logoWidth = Math.min(394, width / 2 - 2 * LOGO_MARGIN);
  const appVersion = useSelector(({ globalUI }: State) => globalUI.currentAppVersion);
  return (
    <View style={styles.screen}>
      <ScrollView
        role="main"
        keyboardShouldPersistTaps="handled"
        style={styles.scrolling}
        contentContainerStyle={styles.content}
      >
        {appVersion && (
          <Link
            rawText={translate('auth/appVersion', { appVersion })}
            disabled={!storePage()}
            onPress={openStorePage}
            style={styles.version}
            textStyle={[styles.versionText, !storePage() && styles.plain]}
          />
        )}
        <View style={styles.card}>{children}</View>
      </ScrollView>
      <View style={styles.aside}>
        {aside}
        <AppLogo width={logoWidth} height={logoWidth / LOGO_RATIO} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, flexDirection: 'row', backgroundColor: colors.white },
  scrolling: { flex: 1 },
  // The version stands above the card, however many salons that lists.
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: 68 },
  aside: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.grey100 },
  card: { width: '100%', maxWidth: 460, paddingHorizontal: 30 },
  version: { position: 'absolute', top: 18, left: 24 },
  versionText: { fontSize: 12, color: UI.textGreyColor },
  plain: { textDecorationLine: 'none' },
});
