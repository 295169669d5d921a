/*
 * Draws a small card with three centred lines and an arrow that points at the pressed place. The
 * texts come from the props, except the calendar's name, which is read from the store by its id.
 * By default the card stands above its arrow; `isBelow` turns the order round.
 */
import type { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { shadows } from '../../components/layers/shadows';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import { businessAllCalendars } from '../../core/business/calendars';
import { formatDate } from '../../helpers/dates';
import { formatTime } from '../../helpers/time';

interface PressTooltipProps {
  day: DateTime;
  startTime: number;
  calendarId: string;
  /**
   * The least width of the card; a longer line can widen it.
   */
  width: number;
  /** It stands below what it points to. */
  isBelow?: boolean;
}

/** Says what lifting the finger would begin: the day, the time and the calendar. */
export function PressTooltip({ day, startTime, calendarId, width, isBelow = false }: PressTooltipProps) {
  // Undefined for an id that isn't among the calendars; the third line is then empty.
  const name = useSelector(businessAllCalendars).get(calendarId)?.name;
  return (
    <View style={[styles.tooltip, isBelow && styles.below]}>
      <View style={[styles.card, shadows.panel, { minWidth: width }]}>
        {[formatDate(day, 'l'), formatTime(startTime), name].map((line, index) => (
          <Text key={index} numberOfLines={1} style={styles.line}>
            {line}
          </Text>
        ))}
      </View>
      <View style={[styles.arrow, isBelow && styles.arrowUp]} />
      <View style={[styles.cover, isBelow && styles.coverBelow]} />
    </View>
  );
}

/**
 * The arrow is a square of 20 turned by 45 degrees and pushed 11 under the card. The white cover,
 * drawn last, hides the half that lies on the card, so that only the tip keeps its border. Below
 * the pressed place the margins change sides, and `coverBelow` has to unset `bottom`, or the cover
 * would keep to the wrong edge.
 */
const styles = StyleSheet.create({
  tooltip: { alignItems: 'center' },
  below: { flexDirection: 'column-reverse' },
  card: {
    borderRadius: 8,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    backgroundColor: colors.white,
    paddingVertical: 16,
    paddingHorizontal: 12,
  },
  line: { fontSize: 12, lineHeight: 18, textAlign: 'center', color: colors.grey900 },
  arrow: {
    width: 20,
    height: 20,
    marginTop: -11,
    backgroundColor: colors.white,
    borderWidth: UI.borderWidth,
    borderColor: colors.grey300,
    transform: [{ rotate: '45deg' }],
  },
  arrowUp: { marginTop: 0, marginBottom: -11 },
  coverBelow: { bottom: undefined, top: 10 },
  cover: { position: 'absolute', bottom: 10, width: 40, height: 14, backgroundColor: colors.white },
});
