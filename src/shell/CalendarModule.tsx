import { StyleSheet, View } from 'react-native';
import { AgendaScreen } from '../agenda/AgendaScreen';
import { colors, globalStyles } from '../components/theme';
import { LeftPanelHeader } from './LeftPanelHeader';
import { MenuWrapper } from './MenuWrapper';
import { Toolbar } from './Toolbar';

/** The agenda in its frame. */
export const CalendarModule = () => (
  <View style={styles.screen}>
    <MenuWrapper>
      <LeftPanelHeader />
    </MenuWrapper>
    <View style={globalStyles.wrapper}>
      <Toolbar />
      <View role="main" style={globalStyles.wrapper}>
        <AgendaScreen />
      </View>
    </View>
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, flexDirection: 'row', backgroundColor: colors.white },
});
