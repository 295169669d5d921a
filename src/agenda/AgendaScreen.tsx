/*
 * Fills the screen with the agenda grid, on a grey ground that turns white when the calendar is
 * coloured.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { colors } from '../components/theme/colors';
import { useColoredCalendar } from './display/selectors';
import { AgendaGrid } from './grid/AgendaGrid';

export function AgendaScreen() {
  // In spite of its name this is a selector and no hook, so it is passed on and not called.
  const isColored = useSelector(useColoredCalendar);
  return (
    <View style={[styles.screen, isColored && styles.colored]}>
      <AgendaGrid />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.grey100 },
  colored: { backgroundColor: colors.white },
});
