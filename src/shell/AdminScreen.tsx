import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { WithRelooking } from '../components/relooking';
import { globalStyles } from '../components/theme';
import { ModuleShell } from './ModuleShell';
import { RouteContent } from './RouteContent';
import { adminMenu, adminTree } from './routes/moduleTrees';
import { useModuleRoute } from './useModuleRoute';

/** Settings and administration. */
export function AdminScreen() {
  const menu = useSelector(adminMenu);
  const route = useModuleRoute(useSelector(adminTree), menu);
  return (
    <ModuleShell menu={menu} route={route}>
      <WithRelooking enabled={route.current?.withRelooking ?? false}>
        <View style={globalStyles.wrapper}>
          <RouteContent currentRoute={route.current} onRouteChanged={route.onRouteChanged} />
        </View>
      </WithRelooking>
    </ModuleShell>
  );
}
