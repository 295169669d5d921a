import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { colors, globalStyles } from '../components/theme';
import { getLeftPanelWidth } from '../core/globalUI/state';
import type { State } from '../core/store/state';
import { NotificationsDropdown } from '../notifications/NotificationsDropdown';
import { POSUpsellContent } from '../onlinePayment/upsell/pages';
import { LeftPanelHeader } from './LeftPanelHeader';
import { Toolbar } from './Toolbar';

/** Stands in the register's place while the salon has none. */
export function POSUpsell() {
  const width = useSelector(getLeftPanelWidth);
  const isPanelShown = useSelector(({ globalUI }: State) => globalUI.showLeftPanel);
  return (
    <View style={styles.screen}>
      <View style={styles.top}>
        {isPanelShown && (
          <View style={{ width }}>
            <LeftPanelHeader />
          </View>
        )}
        <View style={styles.toolbar}>
          <Toolbar end={<NotificationsDropdown />} />
        </View>
      </View>
      <View role="main" style={globalStyles.wrapper}>
        <POSUpsellContent />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  top: { flexDirection: 'row' },
  toolbar: { flex: 1 },
});
