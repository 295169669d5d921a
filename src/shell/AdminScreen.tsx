/*
 * Joins the menu and the tree of the administration, both read from the store, into one route,
 * which the shell and the content share so that they agree on the place.
 */
import { useSelector } from 'react-redux';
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
      <RouteContent currentRoute={route.current} onRouteChanged={route.onRouteChanged} />
    </ModuleShell>
  );
}
