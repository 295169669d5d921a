import { StyleSheet, View } from 'react-native';
import { Caret } from '../../components/buttons/Caret';
import { Icon } from '../../components/Icon';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { AppLoader } from '../../components/indicators/AppLoader';
import { AppLogo } from '../../components/indicators/AppLogo';
import { DelaySpinner } from '../../components/indicators/DelaySpinner';
import { InformationIcon } from '../../components/indicators/InformationIcon';
import { CloseIcon, CookieIcon, InfoCircleIcon, PrivacyShieldIcon } from '../../components/indicators/icons';
import { WarningIcon } from '../../components/indicators/WarningIcon';
import { MaterialIcons } from '../../components/MaterialIcons';
import { colors } from '../../components/theme';
import { CenteredFrame } from '../frames';
import type { StoryGroup } from '../story';

const GLYPHS = [
  'md-arrow-back',
  'md-checkmark',
  'md-close',
  'md-information-circle',
  'ellipsis-horizontal',
  'ios-arrow-back',
  'ios-arrow-forward',
  'ios-star',
  'ios-star-half',
  'ios-star-outline',
  'caret-up-outline',
  'caret-down-outline',
  'caret-forward-outline',
  'swap-horizontal-outline',
  'pencil',
  'open-outline',
  'user',
] as const;

const MATERIAL_GLYPHS = ['chevron-left', 'chevron-right', 'warning'] as const;

const DIRECTIONS = ['right', 'left', 'up', 'down'] as const;

export default {
  title: 'Indicators',
  frames: [CenteredFrame],
  stories: [
    {
      name: 'Icons',
      render: ({ knobs }) => {
        const look = { size: knobs.number('size', 24), color: knobs.text('color', colors.grey900) };
        return (
          <View style={styles.column}>
            <AppLogo width={394} height={36} secondaryColor={colors.green500} />
            <AppLogo />
            <View style={styles.row}>
              {GLYPHS.map((name) => (
                <Icon key={name} name={name} {...look} />
              ))}
            </View>
            <View style={styles.row}>
              {MATERIAL_GLYPHS.map((name) => (
                <MaterialIcons key={name} name={name} {...look} />
              ))}
              {DIRECTIONS.map((direction) => (
                <Caret key={direction} direction={direction} {...look} />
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
        );
      },
    },
    {
      name: 'Spinners',
      render: ({ knobs }) => (
        <View style={styles.row}>
          <ActivityIndicator inline />
          <ActivityIndicator inline discrete color={colors.green500} />
          <ActivityIndicator inline discrete size={knobs.number('size', 20)} color={colors.grey800} />
        </View>
      ),
    },
    {
      name: 'DelaySpinner',
      render: ({ knobs }) => (
        <DelaySpinner checksum={knobs.text('checksum', 'page 1')} delay={knobs.number('delay', 500)} />
      ),
    },
    { name: 'Start of the application', render: () => <AppLoader authIsDefined /> },
  ],
} satisfies StoryGroup;

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 32 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 20 },
});
