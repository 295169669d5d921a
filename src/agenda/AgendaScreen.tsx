import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { EmptyState } from '../components/layout/EmptyState';
import { colors, globalStyles } from '../components/theme';
import { businessName } from '../core/business/selectors';
import { LeftPanelHeader } from '../shell/LeftPanelHeader';
import { MenuWrapper } from '../shell/MenuWrapper';
import { Toolbar } from '../shell/Toolbar';

export function AgendaScreen() {
  const name = useSelector(businessName);
  return (
    <View style={styles.screen}>
      <MenuWrapper>
        <LeftPanelHeader />
      </MenuWrapper>
      <View style={globalStyles.wrapper}>
        <Toolbar />
        <View role="main" style={styles.content}>
          <EmptyState localizedText="agenda/welcome" args={{ name }} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, flexDirection: 'row', backgroundColor: colors.white },
  content: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
