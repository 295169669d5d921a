import { StyleSheet, View } from 'react-native';
import { Icon } from '../../components/Icon';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { AppLoader } from '../../components/indicators/AppLoader';
import { AppLogo } from '../../components/indicators/AppLogo';
import { InformationIcon } from '../../components/indicators/InformationIcon';
import { CloseIcon, CookieIcon, InfoCircleIcon, PrivacyShieldIcon } from '../../components/indicators/icons';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { colors } from '../../components/theme';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

const GLYPHS = [
  'md-arrow-back',
  'md-checkmark',
  'md-close',
  'md-information-circle',
  'ios-arrow-back',
  'ios-arrow-forward',
  'caret-up-outline',
  'caret-down-outline',
  'caret-forward-outline',
  'swap-horizontal-outline',
  'pencil',
];

export default {
  title: 'Indicators',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Icons',
      render: () => (
        <View style={styles.column}>
          <AppLogo width={394} height={36} secondaryColor={colors.green500} />
          <AppLogo />
          <View style={styles.row}>
            {GLYPHS.map((name) => (
              <Icon key={name} name={name} />
            ))}
          </View>
          <View style={styles.row}>
            <CloseIcon />
            <InfoCircleIcon />
            <CookieIcon />
            <PrivacyShieldIcon />
            <InformationIcon />
            <WarningIcon />
          </View>
        </View>
      ),
    },
    {
      name: 'Spinners',
      render: () => (
        <View style={styles.row}>
          <ActivityIndicator inline />
          <ActivityIndicator inline discrete color={colors.green500} />
          <ActivityIndicator inline discrete size="small" color={colors.grey800} />
        </View>
      ),
    },
    { name: 'Start of the application', render: () => <AppLoader authIsDefined /> },
  ],
} satisfies StoryGroup;

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 32 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 20 },
});
