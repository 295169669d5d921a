import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NestedNav } from '../components/navigation/NestedNav';
import { colors, globalStyles } from '../components/theme';
import { NotificationsDropdown } from '../notifications/NotificationsDropdown';
import { LeftPanelHeader } from './LeftPanelHeader';
import { MenuWrapper } from './MenuWrapper';
import type { RouteEntry } from './routes/routeEntry';
import { Toolbar } from './Toolbar';
import type { useModuleRoute } from './useModuleRoute';

interface ModuleShellProps {
  menu: readonly RouteEntry[];
  route: ReturnType<typeof useModuleRoute>;
  /** Below the menu. */
  footer?: ReactNode;
  children: ReactNode;
}

/** A module whose left menu chooses what stands beside it. */
export function ModuleShell({ menu, route, footer, children }: ModuleShellProps) {
  return (
    <View style={styles.shell}>
      <MenuWrapper>
        <LeftPanelHeader />
        <ScrollView>
          <NestedNav<RouteEntry>
            tree={menu}
            currentItem={route.current}
            setCurrent={({ setIndex, childIndex }) => route.onRouteChanged(setIndex, childIndex)}
          />
        </ScrollView>
        {footer}
      </MenuWrapper>
      <View style={globalStyles.wrapper}>
        <Toolbar end={<NotificationsDropdown />} />
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  shell: { flex: 1, flexDirection: 'row', backgroundColor: colors.white },
});
