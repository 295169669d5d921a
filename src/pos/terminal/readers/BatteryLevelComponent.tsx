/*
 * Draws the connected reader's charge as a small battery with a coloured fill and a percentage
 * beside it. Fill, colour and text all derive from one fraction in the terminal state, so they
 * cannot disagree.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Text } from '../../../components/Text';
import { colors } from '../../../components/theme/colors';
import { Path, Svg } from '../../../platform/drawing';
import { selectBatteryLevel } from '../state';

/**
 * Fill width at level 1, in viewBox units: 0.5 draws 5 units and reads "50 %".
 */
const WIDTH = 10;

/** How full the battery of the connected reader is. */
export function BatteryLevelComponent() {
  // Without a known level the battery shows empty, at "0 %".
  const level = useSelector(selectBatteryLevel) ?? 0;
  // Exactly 0.2 is already red.
  const color = level > 0.2 ? colors.green500 : colors.red600;
  return (
    <View style={styles.battery}>
      <Svg viewBox="0 0 17 10" width={17} height={10} aria-hidden>
        <Path d="M.5.5h14.5v9H.5zM15.500 3h1.500v4h-1.500z" fill="none" stroke={colors.grey800} />
        <Path d={`M3 3h${WIDTH * level}v4H3z`} fill={color} />
      </Svg>
      <Text style={styles.percent}>{`${Math.round(100 * level)} %`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  battery: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  percent: { color: colors.grey800, fontSize: 13 },
});
