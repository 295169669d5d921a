import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AgendaLeftPanel } from '../agenda/AgendaLeftPanel';
import { AgendaScreen } from '../agenda/AgendaScreen';
import { AgendaToolbar, TodayButton } from '../agenda/AgendaToolbar';
import { getCalendarWidth, getPeriodType } from '../agenda/selectors';
import { colors, globalStyles } from '../components/theme';
import { NotificationsDropdown } from '../notifications/NotificationsDropdown';
import { LeftPanelHeader } from './LeftPanelHeader';
import { MenuWrapper } from './MenuWrapper';
import { Toolbar } from './Toolbar';

/** Where the panel leaves the agenda less, as on upright tablets, the way to today scrolls with the other buttons. */
const NARROW_BELOW = 600;

/** The agenda in its frame. */
export function CalendarModule() {
  const isNarrow = useSelector(getCalendarWidth) < NARROW_BELOW;
  return (
    <View style={styles.screen}>
      <MenuWrapper>
        <LeftPanelHeader />
        <AgendaLeftPanel />
      </MenuWrapper>
      <View style={globalStyles.wrapper}>
        <Toolbar
          view={useSelector(getPeriodType)}
          end={
            <>
              <NotificationsDropdown />
              {!isNarrow && <TodayButton />}
            </>
          }
        >
          {isNarrow && <TodayButton />}
          <AgendaToolbar />
        </Toolbar>
        <View role="main" style={globalStyles.wrapper}>
          <AgendaScreen />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, flexDirection: 'row', backgroundColor: colors.white },
});
