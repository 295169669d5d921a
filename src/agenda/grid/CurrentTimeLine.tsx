/*
 * Draws a line with a dot at the present minute, across the part of the grid that belongs to
 * today. The time comes from the store, so the line moves when that value changes; no timer runs
 * here.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { colors } from '../../components/theme/colors';
import { UI } from '../../components/theme/ui';
import { currentTimeSelector } from '../../core/globalUI/state';
import { formatDate } from '../../helpers/dates';
import { getDayColumnWidth, getPeriodDescription, getTimeRatio } from '../selectors';

/** Crosses today's columns where the day has got to. */
export function CurrentTimeLine({ isDimmed }: { isDimmed: boolean }) {
  // The zone is set outside the selector, since a new DateTime made inside it would count as a
  // change each time.
  const now = useSelector(currentTimeSelector).setZone('default');
  const { refs } = useSelector(getPeriodDescription);
  const width = useSelector(getDayColumnWidth);
  const ratio = useSelector(getTimeRatio);
  // -1 when the shown period doesn't hold today; then nothing is drawn.
  const index = refs.indexOf(formatDate(now, 'isoDay'));
  if (index < 0) return null;
  // Half past ten is minute 630. With days 100 wide, the third one (index 2) begins 200 right of
  // the timeline.
  const place = { top: ratio(now.hour * 60 + now.minute), left: UI.timelineWidth + width * index, width };
  return (
    <View testID="current-time" pointerEvents="none" style={[styles.line, place, isDimmed && styles.dimmed]}>
      <View style={styles.dot} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { position: 'absolute', height: 2, backgroundColor: colors.grey800 },
  dimmed: { height: 4, opacity: 0.5 },
  dot: {
    position: 'absolute',
    left: -4,
    top: -2,
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: colors.grey800,
  },
});
