import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { LocalizedText } from '../../../components/LocalizedText';
import { Text } from '../../../components/Text';
import { colors } from '../../../components/theme/colors';
import { selectUpdateProgress } from '../state';
import { useTPE } from '../useTPE';

/** How far the update of the connected reader is, and how long it takes in all. */
export function UpdateProgressComponent() {
  const percent = Math.round(100 * useSelector(selectUpdateProgress));
  const { update } = useTPE();
  return (
    <View style={styles.progress}>
      <View role="progressbar" aria-valuenow={percent} style={styles.track}>
        <View style={[styles.done, { width: `${percent}%` }]} />
      </View>
      <Text style={styles.text}>{`${percent} %`}</Text>
      {update && (
        <Text style={styles.text}>
          (<LocalizedText path={`tpe/updates/time/${update.estimatedUpdateTime}`} />)
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  progress: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: { width: 80, height: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: colors.grey200 },
  done: { height: 8, backgroundColor: colors.green500 },
  text: { color: colors.grey800, fontSize: 13 },
});
