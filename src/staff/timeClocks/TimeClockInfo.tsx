/*
 * Shows beside a person whether they are clocked in and, on request, the time worked against the
 * time planned. `TimeClockInfo` reads from the store whether there is a code and a running clock,
 * and from these renders nothing, the icon alone, or the icon with `Timer`. The values that change
 * with the time are read in `Timer`, so a new minute redraws the pill and not the whole badge.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getEstimatedWorkingTimeByPeople } from '../../agenda/attendance/workingTime';
import { periodTypeIsWeek } from '../../agenda/selectors';
import { Text } from '../../components/Text';
import { colors, UI } from '../../components/theme';
import type { State } from '../../core/store/state';
import { timeStringFromMinutes } from '../../helpers/time';
import { useTranslate } from '../../i18n/translation';
import { businessTimeClocksCodes, getCalendarIsClockedIn, getClockedMinutes } from './state';
import { TimeClockIcon } from './TimeClockIcon';

interface TimeClockInfoProps {
  calendarId: string;
  /** With what was worked today or this week, and what is to be worked. */
  displayTimer?: boolean;
}

/** Tells beside a name whether somebody is there. Who has no code has no badge. */
export const TimeClockInfo = memo(function TimeClockInfo({ calendarId, displayTimer }: TimeClockInfoProps) {
  const translate = useTranslate();
  // Selects a boolean and not the map, so a change to somebody else's code does not render this
  // badge again.
  const hasCode = useSelector((state: State) => businessTimeClocksCodes(state).has(calendarId));
  const isClockedIn = useSelector((state: State) => getCalendarIsClockedIn(state, { calendarId }));
  // Has to stand below the hooks, because React needs the same hooks in the same order on every
  // render.
  if (!hasCode) return null;
  const icon = isClockedIn && (
    <View role="img" aria-label={translate('timeClock/calendar/clockIn/isClockedIn')}>
      <TimeClockIcon />
    </View>
  );
  // For somebody who is not clocked in this is `false`, which React renders as nothing.
  if (!displayTimer) return icon;
  return (
    <View style={styles.badge}>
      <View style={styles.icon}>{icon}</View>
      <Timer calendarId={calendarId} isClockedIn={isClockedIn} />
    </View>
  );
});

/** All that follows the minute. */
function Timer({ calendarId, isClockedIn }: { calendarId: string; isClockedIn: boolean }) {
  // The period shown in the agenda picks the span: the week so far when it is a week, otherwise
  // today alone.
  const isWeek = useSelector(periodTypeIsWeek);
  const worked = useSelector((state: State) => getClockedMinutes(state, { calendarId, isWeek }));
  const planned = useSelector((state: State) => getEstimatedWorkingTimeByPeople(state).get(calendarId));
  const green = isClockedIn && styles.greenText;
  return (
    <View testID={`time-clock-${calendarId}`} style={[styles.pill, isClockedIn && styles.greenPill]}>
      <Text style={[styles.text, styles.worked, green]}>{timeStringFromMinutes(worked)}</Text>
      <Text style={[styles.text, green]}>{`/ ${timeStringFromMinutes(planned)}`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { flexGrow: 1 },
  pill: {
    flexDirection: 'row',
    gap: 4,
    paddingVertical: 2,
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: colors.grey200,
  },
  greenPill: { backgroundColor: colors.green200 },
  text: { fontSize: 11, lineHeight: 16, color: colors.grey800 },
  worked: { fontWeight: UI.fontWeights.semiBold },
  greenText: { color: colors.green800 },
});
