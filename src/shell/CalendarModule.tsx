/*
 * Lays out the agenda: the left panel in its wrapper, and beside it the toolbar above the agenda
 * itself. A single selector decides where the agenda's controls go, and the period type is handed
 * to the toolbar as its view. The notifications stay in the main toolbar in both layouts.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AgendaLeftPanel } from '../agenda/AgendaLeftPanel';
import { AgendaScreen } from '../agenda/AgendaScreen';
import { AgendaToolbar, TodayButton } from '../agenda/AgendaToolbar';
import { getHasToolbarRow, getPeriodType } from '../agenda/selectors';
import { SidewaysStrip } from '../components/layout/SidewaysStrip';
import { colors, globalStyles } from '../components/theme';
import { NotificationsDropdown } from '../notifications/NotificationsDropdown';
import { LeftPanelHeader } from './LeftPanelHeader';
import { MenuWrapper } from './MenuWrapper';
import { Toolbar } from './Toolbar';

/** The agenda in its frame. */
export function CalendarModule() {
  // Each control must appear exactly once, so the conditions below are opposites: true moves
  // AgendaToolbar and TodayButton to a strip of their own that scrolls sideways, false keeps them
  // in the main toolbar.
  const hasToolbarRow = useSelector(getHasToolbarRow);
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
              {!hasToolbarRow && <TodayButton />}
            </>
          }
        >
          {!hasToolbarRow && <AgendaToolbar />}
        </Toolbar>
        {hasToolbarRow && (
          <SidewaysStrip style={globalStyles.toolbar}>
            <AgendaToolbar />
            <TodayButton />
          </SidewaysStrip>
        )}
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
